// Keeps the game's files. The game works on files in memory; every change is handed to a worker, which
// writes it to the browser's private storage and says when it is there (Platform/Files.h, StateOf).
import { phone, PhoneStore } from './phone.js';

const HOME = '/data';
const STORED = 0, WAITING = 1, REFUSED = 2;
const NEW_FILE = 0o1000;  // what opens a file emptied
const SILENCE = 15_000;  // ms without an answer, counted while the game runs

// A file whose place another took is still found by its name once that other is deleted: a deleted
// career would be back, as it once was.
function mendRename(FS) {
  const nodeOf = (path) => { const { exists, object } = FS.analyzePath(path); return exists ? object : null; };
  const { rename } = FS;
  FS.rename = (from, to) => {
    const replaced = nodeOf(to);
    rename(from, to);
    if (replaced && replaced !== nodeOf(to)) FS.hashRemoveNode(replaced);
  };
}

// Reads what was kept. `keeps` is false where the browser keeps nothing; the game goes on without.
export async function openStore() {
  const worker = phone ? new PhoneStore() : new Worker(new URL('./store-worker.js', import.meta.url), { type: 'module' });
  const answer = () => new Promise((resolve) => {
    worker.addEventListener('message', function hear({ data }) {
      if (data.spare) return;
      worker.removeEventListener('message', hear);
      resolve(data);
    });
    worker.addEventListener('error', () => resolve({ files: null }), { once: true });
  });
  worker.postMessage({ open: true });
  worker.postMessage({ copies: true });
  const { files } = await answer();
  const keeps = files !== null;
  const states = new Map();  // of files that are not safe yet
  let changes = [], copies = [], number = 0, idle = () => {};

  worker.addEventListener('message', ({ data }) => {
    if (data.spare) return data.spare.byteLength === PART && spares.push(data.spare);
    if (data.lost) return writeAll();
    if (data.copies) {
      copies = data.copies;
      return bring();
    }
    let room = 0;
    for (const [path, state] of states) {
      if (state.number !== data.number) continue;
      if (!data.stored) state.refused = true;
      else if (states.delete(path)) room = sizeOf(path);
    }
    // Where one has found room, others that were refused are tried again.
    for (const [path, state] of states) if (state.refused && sizeOf(path) <= room) wrote(path);
    if ([...states.values()].every((state) => state.refused)) idle();
  });

  function expect(path) {
    states.set(path, { number: ++number, waited: 0, asked: performance.now(), refused: !keeps });
    return number;
  }

  // In order, but of what is written several times within one call of the game only the last.
  function add(change) {
    if (!changes.length) queueMicrotask(send);
    changes.push(change);
  }
  let FS;
  const sizeOf = (path) => (FS.analyzePath(path).exists ? FS.stat(path).size : Infinity);
  const writeOf = (path) => changes.find((change) => change.write === path);
  const forget = (path) => {
    const change = writeOf(path);
    if (change?.parts) worker.postMessage({ drop: change.parts });
    changes = changes.filter((one) => one !== change && !(one.copy && one.to === path));
  };
  // The version before goes over to the copies that were asked for. Like this the new one is the first
  // to be written: a page that is being left may not come to the next.
  const wrote = (path, parts) => {
    forget(path);
    const copies = changes.filter((one) => one.copy === path).map(({ to }) => to), number = expect(path);
    changes = changes.filter((one) => one.copy !== path);
    for (const copy of copies) states.get(copy).number = number;
    add({ write: path, parts, number, keepAs: copies });
  };
  const filesIn = (folder) => FS.readdir(folder).filter((name) => !/^\.\.?$/.test(name)).map((name) => `${folder}/${name}`)
    .flatMap((path) => (FS.isDir(FS.stat(path).mode) ? filesIn(path) : [path]));
  // The browser has forgotten the site: everything goes there again.
  const writeAll = () => { for (const path of filesIn(HOME)) wrote(path); };
  const moved = (from, to) => {
    if (FS.isDir(FS.stat(to).mode)) {
      for (const path of filesIn(to)) moved(from + path.slice(to.length), path);
      return;
    }
    states.delete(from);
    const written = writeOf(from);
    if (!written) return add({ move: from, to, number: expect(to) });
    changes = changes.filter((one) => one !== written);
    wrote(to, written.parts);
    add({ gone: from, number: ++number });
  };
  const deleted = new Set();
  const gone = (path) => { forget(path); states.delete(path); deleted.add(path); add({ gone: path, number: ++number }); };

  // Copies of saves come one in a frame, so that nothing halts. What the game has written meanwhile is
  // newer, and what it has deleted takes its copies along.
  let quiet = false;  // what comes from the storage need not go there
  let brought = () => {};
  function bring() {
    const copy = FS && copies.shift();
    if (!copy) return;
    if (!copies.length) setTimeout(brought, 0);
    if (deleted.has(copy.of)) gone(copy.path);
    else if (!FS.analyzePath(copy.path).exists) keep(copy);
    setTimeout(bring, 16);
  }
  function keep({ path, time, bytes }) {
    quiet = true;
    FS.mkdirTree(path.slice(0, path.lastIndexOf('/')));
    FS.writeFile(path, bytes, { canOwn: true });
    FS.utime(path, time, time);
    quiet = false;
  }

  const timeOf = (path) => (FS.analyzePath(path).exists ? FS.stat(path).mtime.getTime() : Date.now());
  function send() {
    const sent = changes;
    changes = [];
    if (!keeps) return;
    for (const change of sent) {
      if (change.copy) change.time = timeOf(change.to);
      if (!change.write) { worker.postMessage(change); continue; }
      change.time = timeOf(change.write);
      change.keepAs = change.keepAs.map((path) => ({ path, time: timeOf(path) }));
      if (change.parts) { worker.postMessage({ ...change, length: FS.stat(change.write).size }); continue; }
      const bytes = FS.readFile(change.write);
      worker.postMessage({ ...change, bytes }, [bytes.buffer]);
    }
  }

  // A large file is written over many frames. Each part is handed over with its frame: all of them at
  // the end would hold the game up.
  let lastParts = 0;
  // The worker gives their memory back. What it keeps is collected so late that the saves of a season
  // were 140 MB there.
  const PART = 65536, spares = [];
  const partOf = (bytes) => {
    const part = bytes.length <= PART && spares.pop() || new ArrayBuffer(Math.max(bytes.length, PART));
    new Uint8Array(part).set(bytes);
    return part;
  };
  const begun = (stream) => { stream.parts = { number: ++lastParts, length: 0 }; };
  const grew = (stream, buffer, offset, length, position = stream.position - length) => {
    const { parts } = stream;
    if (!parts || !keeps) return;
    if (position !== parts.length) {  // not one after the other
      worker.postMessage({ drop: parts.number });
      stream.parts = null;
      return;
    }
    parts.length += length;
    const part = partOf(new Uint8Array(buffer.buffer, buffer.byteOffset + offset, length));
    worker.postMessage({ part, length, of: parts.number }, [part]);
  };

  return {
    keeps,
    // Puts the kept files into the game's memory and watches them from then on. `whenBrought` hears
    // that copies have come, too.
    attach(fileSystem, whenBrought) {
      FS = fileSystem;
      brought = whenBrought;
      FS.mkdirTree(HOME);
      (files || []).forEach(keep);
      mendRename(FS);
      setTimeout(bring, 0);
      const isOurs = (path) => !quiet && typeof path === 'string' && path.startsWith(HOME + '/');
      const watch = (name, after) => {
        const original = FS[name];
        FS[name] = (...values) => {
          const result = original.apply(FS, values);
          after(result, ...values);
          return result;
        };
      };
      watch('open', (stream, _, flags) => { if (flags & NEW_FILE && isOurs(stream.path)) begun(stream); });
      watch('write', (written, stream, ...where) => { if (isOurs(stream.path)) grew(stream, ...where); });
      watch('close', (_, stream) => { if (stream.flags & 3 && isOurs(stream.path)) wrote(stream.path, stream.parts?.number); });
      watch('utime', (_, path) => { if (isOurs(path) && !writeOf(path)) wrote(path); });
      watch('rename', (_, from, to) => { if (isOurs(to)) moved(from, to); });
      watch('unlink', (_, path) => { if (isOurs(path)) gone(path); });
    },
    // Both names stand for the same bytes until one of them is written: no file is ever changed in place.
    copy(from, to) {
      const { node } = FS.lookupPath(from);
      quiet = true;
      FS.writeFile(to, (node.contents || new Uint8Array()).subarray(0, node.usedBytes), { canOwn: true });
      quiet = false;
      forget(to);
      add({ copy: from, to, number: expect(to) });
      return true;
    },
    state(path) {
      const state = states.get(path);
      if (!state) return STORED;
      const now = performance.now();
      state.waited += Math.min(now - state.asked, 100);  // a phone that slept has not waited
      state.asked = now;
      return state.refused || state.waited > SILENCE ? REFUSED : WAITING;
    },
    // Everything is written, and another page may open the files.
    async close() {
      if (states.size) await Promise.race([new Promise((resolve) => { idle = resolve; }), new Promise((resolve) => setTimeout(resolve, 3000))]);
      worker.postMessage({ close: true });
      await answer();
    },
  };
}
