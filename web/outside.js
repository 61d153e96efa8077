// Files that the player takes from the game and gives to it, and a folder of his that it may use.
import { keepOnPhone, phone } from './phone.js';
import { inSafeMode } from './starts.js';

const DONE = '', DECLINED = 'declined';  // without either it has failed
const MOST = 20 << 20;  // bytes that are read of a file in his folder

// A folder can't be kept as a text: the browser's database holds it from one visit to the next. Null forgets it.
function keptFolder(change) {
  return new Promise((resolve, reject) => {
    const opening = indexedDB.open('brisola');
    opening.onupgradeneeded = () => opening.result.createObjectStore('outside');
    opening.onerror = () => reject(opening.error);
    opening.onsuccess = () => {
      const isAsked = change === undefined;
      const store = opening.result.transaction('outside', isAsked ? 'readonly' : 'readwrite').objectStore('outside');
      const asked = isAsked ? store.get('folder') : store.put(change, 'folder');
      asked.onsuccess = () => { opening.result.close(); resolve(change || asked.result); };
      asked.onerror = () => reject(asked.error);
    };
  });
}

function download(file) {
  const link = document.createElement('a');
  link.href = URL.createObjectURL(file);
  link.download = file.name;
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
}

export function openOutside() {
  let folder = null;
  // Neither deleted nor read-only: the album can be written there.
  const isUsable = async (one) => {
    try {
      const out = await (await one.getFileHandle('brisola-album.txt', { create: true })).createWritable({ keepExistingData: true });
      await out.abort();
      return true;
    } catch { return false; }
  };
  const mayUse = async (one, ask) => {
    const wanted = { mode: 'readwrite' };
    return await one.queryPermission(wanted) === 'granted' || (ask && await one.requestPermission(wanted) === 'granted');
  };
  return {
    // A text: browsers share nothing else of the kind.
    async give(name, bytes) {
      const file = new File([bytes], name, { type: 'text/plain' });
      if (navigator.canShare?.({ files: [file] })) {
        try {
          await navigator.share({ files: [file] });
          return DONE;
        } catch (error) {
          if (error.name === 'AbortError') return DECLINED;  // he closed the sheet
          if (phone) throw error;  // a WebView downloads nothing
        }
      }
      download(file);
      return DONE;
    },
    keep: async (name, bytes) => {
      const file = new File([bytes], name, { type: 'text/plain' });
      if (phone) return keepOnPhone(file);
      download(file);
      return DONE;
    },
    take: (endings, most) => new Promise((done) => {
      const field = document.createElement('input');
      const resolve = (answer) => { field.remove(); done(answer); };
      field.type = 'file';
      field.accept = endings;
      field.oncancel = () => resolve(null);
      field.onchange = async () => {
        const [file] = field.files;
        if (!file) return resolve(null);
        const name = file.name.replaceAll('\n', ' ');
        if (file.size > most) return resolve(name);
        resolve(await new Blob([name, '\n', file]).arrayBuffer().then((bytes) => new Uint8Array(bytes), () => `\n${name}`));
      };
      // On the page: Safari forgets one that nobody holds, and what it was to tell, while he looks for his file.
      field.hidden = true;
      document.body.append(field);
      field.click();
    }),

    hasFolders: () => !phone && 'showDirectoryPicker' in window,
    async openFolder(ask) {
      let one = await keptFolder().catch(() => null);
      // Who taps a folder that is open wants another.
      const another = ask && folder;
      if (another || !one || (!ask && inSafeMode()) || !await mayUse(one, ask) || !await isUsable(one)) {
        if (!ask) return one && `\n${one.name}`;
        one = await window.showDirectoryPicker({ id: 'brisola', mode: 'readwrite' }).catch(() => null);
        if (!one && another) return folder.name;
        await keptFolder(one);  // who opens it no more and chooses no other isn't reminded of it
        if (!one) return null;
      }
      folder = one;
      return one.name;
    },
    forgetFolder: () => keptFolder(null),
    async list() {
      const files = [];
      for await (const one of folder.values()) {
        if (one.kind !== 'file' || !one.name.endsWith('.txt')) continue;
        const file = await one.getFile();
        files.push({ name: one.name, beginning: await file.slice(0, 1000).text(), changedAt: Math.floor(file.lastModified / 1000) });
      }
      return JSON.stringify({ files });
    },
    async read(name) {
      const file = await (await folder.getFileHandle(name)).getFile();
      if (file.size > MOST) throw new Error(`${name} is too big for a career`);
      return new Uint8Array(await file.arrayBuffer());
    },
    // It has the name only once it is whole.
    async write(name, bytes) {
      const out = await (await folder.getFileHandle(name, { create: true })).createWritable();
      await out.write(bytes);
      await out.close();
      return DONE;
    },
    async remove(name) {
      await folder.removeEntry(name);
      return DONE;
    },
  };
}
