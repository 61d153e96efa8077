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
  parts = 0;
  has = new Map();  // the content of each file there

  constructor() {
    super();
    globalThis.phoneStored = (number, stored) => this.heard(stored);
  }
  answer(data) { this.dispatchEvent(new MessageEvent('message', { data })); }
  postMessage(message) {
    this.busy = this.busy.then(() => (message.open ? this.open() : this.store(message))).catch((error) => {
      console.warn('[Storage]', error);
      if (message.open) this.answer({ files: null });
    });
  }

  // All of it is made first, and then takes the places of what was there.
  async store({ number, changes }) {
    const nameOf = (path) => encodeURIComponent(path).replaceAll('%', '='), made = changes.filter(({ content }) => content);
    const placeOf = (content) => [...this.has.keys()].find((path) => this.has.get(path) === content) || '';
    for (const file of made) {
      const twin = made.find(({ part, content }) => part && content === file.content);  // comes with it
      file.part = ++this.parts;
      if (!file.bytes) files.copy(number, twin ? `part-${twin.part}` : nameOf(placeOf(file.content)), file.part);
      for (const some of file.bytes || []) files.add(number, file.part, await asBase64(new Uint8Array(some)));
    }
    for (const { path, time, part } of made) files.write(number, nameOf(path), time, part);
    for (const { path, content } of changes) if (!content) files.delete(number, nameOf(path));
    const stored = await new Promise((resolve) => { this.heard = resolve; files.end(number); });
    if (stored) for (const { path, content } of changes) this.has.set(path, content);
    this.answer({ number, stored, spares: changes.flatMap(({ bytes }) => bytes || []) });
  }

  // One that can't be read must not hide the others: the game gets a text that tells it so.
  async open() {
    const words = files.open().split(' '), all = [];
    for (let i = 0; i + 1 < words.length; i += 2) all.push({ name: words[i], time: Number(words[i + 1]) });
    this.answer({ files: await Promise.all(all.map(async ({ name, time }, i) => {
      const path = decodeURIComponent(name.replaceAll('=', '%')), answer = await fetch(`files/${name}`).catch(() => null);
      this.has.set(path, -i - 1);
      return { path, time, content: -i - 1, isUnread: !answer?.ok, bytes: answer?.ok ? new Uint8Array(await answer.arrayBuffer()) : Uint8Array.of(0) };
    })) });
  }
}
