// The game is played in one tab at a time: two would write over each other's careers.
const NAME = 'brisola';
const WHO = 'who plays?', NOT_SAVED = 'what I have is not saved', I_DO = 'I do', LET_ME = 'let me play';
// Where nothing may be kept, Firefox refuses this, too.
const tabs = (() => { try { return new BroadcastChannel(NAME); } catch { return Object.assign(new EventTarget(), { postMessage() {} }); } })();
const hear = (wanted, then) => tabs.addEventListener('message', ({ data }) => { if (data === wanted) then(); });
let giveUp = null;  // while this page has the turn

// Null when this page may play now, or else a name of `words.js` that says why not. `lost` is called when
// another page took the turn away; before, that one hears from `cannotSave` whether something would go with it.
export async function takeTurn(lost, cannotSave) {
  let why = 'openElsewhere';
  const patience = new AbortController(), end = () => patience.abort();
  // A page that is just being left takes a moment to go, on a slow phone several seconds: it keeps the turn
  // that long, but no longer answers.
  const asking = setInterval(() => tabs.postMessage(WHO), 1500), longest = setTimeout(end, 15_000);
  hear(WHO, () => {
    if (giveUp && cannotSave()) tabs.postMessage(NOT_SAVED);
    if (giveUp) tabs.postMessage(I_DO);
  });
  hear(NOT_SAVED, () => { why = 'notSavedElsewhere'; });
  hear(I_DO, end);
  const mayPlay = await new Promise((resolve) => {
    navigator.locks.request(NAME, { signal: patience.signal }, () => {
      resolve(true);
      return new Promise((done) => { giveUp = done; });
    }).catch(({ name }) => {
      // Refused outright: where nothing may be kept, no other tab can spoil it.
      if (!giveUp) return resolve(name !== 'AbortError');
      giveUp = null;
      lost();
    });
  });
  clearInterval(asking);
  clearTimeout(longest);
  return mayPlay ? null : why;
}

// Asks the page that plays to stop, and comes back when it has. One that hangs is not waited for.
export async function askForTurn() {
  tabs.postMessage(LET_ME);
  const patience = new AbortController();
  setTimeout(() => patience.abort(), 6000);
  await navigator.locks.request(NAME, { signal: patience.signal }, () => {})
    .catch(() => navigator.locks.request(NAME, { steal: true }, () => {}));
}

// `stop` ends the game here and saves it.
export function onAskedForTurn(stop) {
  hear(LET_ME, async () => {
    if (!giveUp) return;
    await stop();
    giveUp?.();
    giveUp = null;
  });
}
