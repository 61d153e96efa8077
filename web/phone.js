// What Android's WebView lacks, from the app around it (android/). In a browser there is no such app.
import { readFirst } from './copies.js';

export const phone = globalThis.phone || null;
const files = globalThis.phoneFiles;

export const asBase64 = (bytes) => new Promise((resolve, reject) => {
  const reader = new FileReader();
  reader.onload = () => resolve(reader.result.split(',')[1] || '');  // of nothing, old WebViews make "data:"
  reader.onerror = () => reject(reader.error);
  reader.readAsDataURL(new Blob([bytes]));
});

if (phone) {
  // The app asks the game itself about the back key.
  globalThis.phoneBack = () => Boolean(document.getElementById('game').game?.back?.());
  navigator.canShare = ({ files: shared = [] }) => shared.length < 2;
  navigator.share = async ({ title = '', text = '', files: [file] = [] }) => {
    const shown = phone.share(title, text, file?.name || '', file?.type || '', file ? await asBase64(file) : '');
    if (!shown) throw new Error('nothing could be shared');
  };
}

// He chooses the place. The app answers as outside.js does.
export async function keepOnPhone(file) {
  const bytes = await asBase64(file);
  return new Promise((resolve) => {
    globalThis.phoneKept = resolve;
    phone.keep(file.name, bytes);
  });
}

// Keeps the game's files in the app's own folder. It understands what store-worker.js does.
export class PhoneStore extends EventTarget {
  busy = Promise.resolve();
  has = new Map();  // time and content of each file there

  constructor() {
    super();
    globalThis.phoneStored = (number, stored) => this.heard(stored);
  }
  answer(data) { this.dispatchEvent(new MessageEvent('message', { data })); }
  postMessage(message) {
    this.busy = this.busy.then(() => (message.open ? this.open(message) : this.store(message))).catch((error) => {
      console.warn('[Storage]', error);
      if (message.open) this.answer({ files: null });
    });
  }

  // New bytes come first, and then the list of all files.
  async store({ number, changes }) {
    const after = new Map(this.has), known = new Set([...this.has.values()].map(({ content }) => content));
    for (const { path, time, content, bytes } of changes) {
      content ? after.set(path, { time, content }) : after.delete(path);
      if (!bytes || known.has(content)) continue;
      for (const some of bytes) files.add(number, String(content), await asBase64(new Uint8Array(some)));
      files.finish(number, String(content));
    }
    const list = [...after].map(([path, { time, content }]) => `${encodeURIComponent(path).replaceAll('%', '=')} ${time} ${content}`);
    const stored = await new Promise((resolve) => { this.heard = resolve; files.end(number, list.join(' ')); });
    if (stored) this.has = after;
    this.answer({ number, stored, spares: changes.flatMap(({ bytes }) => bytes || []) });
  }

  // One that can't be read must not hide the others: the game gets a text that tells it so.
  async open({ unwanted }) {
    const words = files.open().split(' '), all = [];
    for (let i = 0; i + 2 < words.length; i += 3) all.push({ path: decodeURIComponent(words[i].replaceAll('=', '%')), time: Number(words[i + 1]), content: words[i + 2] });
    this.has = new Map(all.map(({ path, time, content }) => [path, { time, content }]));
    const read = (isWanted) => Promise.all(all.filter(isWanted).map(async (file) => {
      const bytes = unwanted?.test(file.path) ? null
        : await fetch(`files/${file.content}`).then((answer) => answer.ok && answer.arrayBuffer()).catch(() => null);
      return { ...file, isUnread: !bytes, bytes: new Uint8Array(bytes || 1) };
    }));
    const [first, canWait] = await readFirst(read);
    this.answer({ files: first });
    this.answer({ copies: await read(canWait) });
  }
}
