// Fetches the game and says how far it is. It begins when the page has this script, before all others.
export const language = document.documentElement.lang;  // at the start: index.html
const isKept = Boolean(navigator.serviceWorker?.controller);  // the browser has all of it already

// On a first visit index.html has begun it.
const worker = globalThis.downloading || new Worker(new URL('./download-worker.js', import.meta.url), { name: isKept || globalThis.phone ? `${language} unpacked` : language });
const arrived = new Promise((resolve) => {
  worker.onerror = worker.onmessageerror = (event) => {
    event.preventDefault();  // as in index.html
    resolve({ failed: 'it could not be fetched' });
  };
  worker.onmessage = ({ data }) => {
    showPart(data.part ?? 1);
    if ('part' in data) return;
    if (!isKept) worker.terminate();  // else the browser still writes down through it what it compiles
    resolve(data);
  };
  worker.postMessage('I listen');
});

function showPart(part) {
  const bar = document.querySelector('.loading__bar i');
  if (bar) bar.style.width = `${100 * Math.min(1, part)}%`;
}

// The program, the content, and the sizes of all files.
export async function download() {
  const game = await arrived;
  if (game.failed) throw new Error(game.failed);
  return game;
}
