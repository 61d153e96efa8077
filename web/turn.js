// The game is played in one tab at a time: two would write over each other's careers.
const NAME = 'brisola';
const WHO = 'who plays?', I_DO = 'I do', NOT_SAVED = 'I do, and could not save', LET_ME = 'let me play';
const tabs = new BroadcastChannel(NAME);
const hear = (wanted, then) => tabs.addEventListener('message', ({ data }) => { if (data === wanted) then(); });
let giveUp = null;  // while this page has the turn
let isRefused = () => false;

hear(WHO, () => { if (giveUp) tabs.postMessage(isRefused() ? NOT_SAVED : I_DO); });

// Whether the page that plays has something that the storage refuses: it goes when another takes the turn.
export let wouldLose = false;

// True when this page may play now. `lost` is called when another page took the turn away.
export async function takeTurn(lost) {
  const patience = new AbortController(), end = () => patience.abort();
  // A page that is just being left takes a moment to go, on a slow phone several seconds: it keeps the turn
  // that long, but no longer answers.
  const asking = setInterval(() => tabs.postMessage(WHO), 1500), longest = setTimeout(end, 15_000);
  hear(I_DO, end);
  hear(NOT_SAVED, () => { wouldLose = true; end(); });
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
  return mayPlay;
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
export function onAskedForTurn(stop, refused) {
  isRefused = refused;
  hear(LET_ME, async () => {
    if (!giveUp) return;
    await stop();
    giveUp?.();
    giveUp = null;
  });
}
