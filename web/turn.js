// The game is played in one tab at a time: two would write over each other's careers.
const NAME = 'brisola';
let giveUp = () => {};

// True when this page may play now.
export function takeTurn() {
  return new Promise((resolve) => {
    // A page that is just being left takes a moment to go.
    const patience = new AbortController(), end = setTimeout(() => patience.abort(), 1500);
    navigator.locks.request(NAME, { signal: patience.signal }, () => {
      clearTimeout(end);
      resolve(true);
      return new Promise((done) => { giveUp = done; });
    }).catch(() => resolve(false));
  });
}

// Asks the page that plays to stop, and comes back when it has.
export function askForTurn() {
  new BroadcastChannel(NAME).postMessage('let me play');
  return navigator.locks.request(NAME, () => {});
}

// `stop` ends the game here and saves it.
export function onAskedForTurn(stop) {
  new BroadcastChannel(NAME).addEventListener('message', async () => {
    await stop();
    giveUp();
  });
}
