// What Android's WebView lacks, from the app around it (android/). In a browser there is no such app.
export const phone = globalThis.phone || null;
const files = globalThis.phoneFiles;

const asBase64 = (bytes) => new Promise((resolve, reject) => {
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
    if (!shown) throw new DOMException('', 'AbortError');
  };
}

// He chooses the place. True when the file lies there.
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
  wholes = 0;  // parts of files that came at once have numbers below zero

  constructor() {
    super();
    globalThis.phoneStored = (number, made) => this.answer(number < 0 ? { closed: true } : { number, stored: made });
  }
  answer(data) { this.dispatchEvent(new MessageEvent('message', { data })); }
  postMessage(message) { this.busy = this.busy.then(() => this.handle(message)).catch((error) => console.warn('[Storage]', error)); }

  async handle({ open, copies, part, of, drop, to, from, time, parts, bytes, length = bytes?.length, keepAs = [], gone, close, number }) {
    const name = (path) => encodeURIComponent(path).replaceAll('%', '=');
    if (open) this.answer({ files: await this.read().catch((error) => { console.warn('[Storage]', error); return null; }) });
    else if (copies) this.answer({ copies: [] });  // they came with the others
    else if (part) {
      files.add(of, await asBase64(new Uint8Array(part, 0, length)));
      this.answer({ spare: part });
    }
    else if (drop) files.delete(0, `part-${drop}`);
    else if (to) {
      if (bytes) files.add(parts = --this.wholes, await asBase64(bytes));
      // Where only names change, what lay there needs no room for a copy.
      const last = from && keepAs.pop() || { path: '', time: 0 };
      for (const one of keepAs) files.copy(0, name(to), name(one.path), one.time);
      from ? files.move(number, name(from), name(to), time, name(last.path), last.time) : files.write(number, name(to), time, parts, length);
    } else if (gone) files.delete(number, name(gone));
    else if (close) files.delete(-1, 'part-0');  // nothing; its answer comes after all others
  }

  // One that can't be read must not hide the others: the game gets a text that tells it so.
  async read() {
    const words = files.open().split(' '), all = [];
    for (let i = 0; i + 1 < words.length; i += 2) all.push({ name: words[i], time: Number(words[i + 1]) });
    return Promise.all(all.map(async ({ name, time }) => {
      const path = decodeURIComponent(name.replaceAll('=', '%')), answer = await fetch(`files/${name}`).catch(() => null);
      return { path, time, bytes: answer?.ok ? new Uint8Array(await answer.arrayBuffer()) : Uint8Array.of(0) };
    }));
  }
}
