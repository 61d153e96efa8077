// The game is played in one tab at a time: two would write over each other's careers.
const NAME = 'brisola';
let giveUp = () => {};

// True when this page may play now. `lost` is called when another page took the turn away.
export function takeTurn(lost) {
  return new Promise((resolve) => {
    // A page that is just being left takes a moment to go.
    const patience = new AbortController(), end = setTimeout(() => patience.abort(), 1500);
    let plays = false;
    navigator.locks.request(NAME, { signal: patience.signal }, () => {
      clearTimeout(end);
      plays = true;
      resolve(true);
      return new Promise((done) => { giveUp = done; });
    }).catch(() => (plays ? lost() : resolve(false)));
  });
}

// Asks the page that plays to stop, and comes back when it has. One that hangs is not waited for.
export async function askForTurn() {
  new BroadcastChannel(NAME).postMessage('let me play');
  const patience = new AbortController();
  setTimeout(() => patience.abort(), 6000);
  await navigator.locks.request(NAME, { signal: patience.signal }, () => {})
    .catch(() => navigator.locks.request(NAME, { steal: true }, () => {}));
}

// `stop` ends the game here and saves it.
export function onAskedForTurn(stop) {
  new BroadcastChannel(NAME).addEventListener('message', async () => {
    await stop();
    giveUp();
  });
}
