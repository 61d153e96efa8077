// Keeps the game's files. The game works on files in memory; every change is handed to a worker, which
// writes it to the browser's private storage and says when it is there (Platform/Files.h, StateOf).
import { phone, PhoneStore } from './phone.js';

const HOME = '/data';
const STORED = 0, WAITING = 1, REFUSED = 2;
const NEW_FILE = 0o1000;  // what opens a file emptied
// How the browser keeps files, as in Platform/Files.h; by what it says when it doesn't.
const KEPT = 0, REFUSALS = { SecurityError: 1, TypeError: 2 }, NOWHERE = 3;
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

// Reads what was kept. Where the browser keeps nothing, the game goes on without. Where another tab has had the files
// since, this page can store no more: `isTaken` hears it.
export async function openStore(isTaken) {
  const worker = phone ? new PhoneStore() : new Worker(new URL('./store-worker.js', import.meta.url), { type: 'module' });
  const answer = () => new Promise((resolve, reject) => {
    worker.addEventListener('message', function hear({ data }) {
      if (data.spare) return;
      worker.removeEventListener('message', hear);
      resolve(data);
    });
    // Without a message it was not fetched: that may go better next time.
    worker.addEventListener('error', ({ message }) => (message ? resolve({ files: null }) : reject(new Error('no store-worker.js'))), { once: true });
  });
  worker.postMessage({ open: true });
  worker.postMessage({ copies: true });
  const { files, why } = await answer();
  const keeps = files !== null;
  const states = new Map();  // of files that are not safe yet
  let changes = [], copies = [], number = 0, idle = () => {};

  worker.addEventListener('message', ({ data }) => {
    if (data.spare) return data.spare.byteLength === PART && spares.push(data.spare);
    if (data.lost) return writeAgain(data.lost === 'all');
    if (data.copies) {
      copies = data.copies;
      return bring();
    }
    if (data.closed) isTaken();
    let room = -1;
    for (const [path, state] of states) {
      if (state.number !== data.number) continue;
      if (!data.stored || data.lacks?.includes(path)) state.refused = true;
      else if (states.delete(path)) room = exists(path) ? sizeOf(path) : Infinity;
    }
    // Where one has found room, others that were refused are tried again.
    for (const [path, state] of states) if (state.refused && sizeOf(path) <= room) bringUpToDate(path);
    if ([...states.values()].every((state) => state.refused)) idle();
  });

  function stateOf(path) {
    const state = states.get(path);
    if (!state) return STORED;
    const now = performance.now();
    state.waited += Math.min(now - state.asked, 100);  // a phone that slept has not waited
    state.asked = now;
    return state.refused || state.waited > SILENCE ? REFUSED : WAITING;
  }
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
  const exists = (path) => FS.analyzePath(path).exists;
  const sizeOf = (path) => (exists(path) ? FS.stat(path).size : 0);
  const writeOf = (path) => changes.find(({ to, from }) => to === path && !from);
  // Takes back a write that was not sent yet. The copies that it was to leave are wanted all the same.
  const takeBack = (path) => {
    const change = writeOf(path);
    changes = changes.filter((one) => one !== change);
    for (const copy of change?.keepAs || [])
      if (states.get(copy).number === change.number) add({ to: copy, copyOf: path, number: expect(copy), keepAs: [] });
    return change?.parts;
  };
  const forget = (path) => {
    const parts = takeBack(path);
    if (parts) worker.postMessage({ drop: parts });
  };
  // The version before goes over to the copies that were asked for. Like this the new one is the first
  // to be written: a page that is being left may not come to the next.
  const replace = (path, what) => {
    forget(path);
    const copies = changes.filter((one) => one.copyOf === path).map(({ to }) => to), number = expect(path);
    changes = changes.filter((one) => one.copyOf !== path);
    for (const copy of copies) states.get(copy).number = number;
    add({ to: path, ...what, number, keepAs: copies });
  };
  const wrote = (path, parts) => replace(path, { parts });
  const filesIn = (folder) => FS.readdir(folder).filter((name) => !/^\.\.?$/.test(name)).map((name) => `${folder}/${name}`)
    .flatMap((path) => (FS.isDir(FS.stat(path).mode) ? filesIn(path) : [path]));
  const erase = (path) => { forget(path); add({ gone: path, number: expect(path) }); };
  // A file that is still being written comes once it is closed: half of it would be taken for the whole.
  const unfinished = new Map();
  const bringUpToDate = (path) => {
    const state = states.get(path);
    if (unfinished.has(path)) return;
    if (exists(path)) return wrote(path);
    // The storage may still have only under this name what now has another one.
    if (states.has(state.movedTo)) state.refused = true;
    else erase(path);
  };
  // Where the browser has forgotten the site, everything goes there again, or else what was not safe yet.
  const writeAgain = (all) => {
    unfinished.forEach(dropParts);
    new Set([...states.keys(), ...(all ? filesIn(HOME) : [])]).forEach(bringUpToDate);
  };
  const moved = (from, to) => {
    if (FS.isDir(FS.stat(to).mode)) {
      for (const path of filesIn(to)) moved(from + path.slice(to.length), path);
      return;
    }
    if (!states.has(from)) {
      replace(to, { from });
      return states.set(from, { ...states.get(to), movedTo: to });
    }
    // It isn't safe yet: it goes there under its new name.
    wrote(to, takeBack(from));
    erase(from);
  };
  const retimed = (path) => (states.has(path) || changes.some(({ copyOf }) => copyOf === path) ? wrote(path) : replace(path, { from: path }));
  const deleted = [];
  const gone = (path) => { deleted.push(path); erase(path); };

  // Copies of saves come one in a frame, so that nothing halts. What the game has written meanwhile is
  // newer, and what it has deleted takes its copies along.
  let quiet = false;  // what comes from the storage need not go there
  let brought = () => {};
  function bring() {
    const copy = FS && copies.shift();
    if (!copy) return;
    if (!copies.length) setTimeout(brought, 0);
    if (!exists(copy.path)) deleted.some((path) => copy.path.startsWith(path)) ? erase(copy.path) : keep(copy);
    setTimeout(bring, 16);
  }
  function keep({ path, time, bytes }) {
    quiet = true;
    FS.mkdirTree(path.slice(0, path.lastIndexOf('/')));
    FS.writeFile(path, bytes, { canOwn: true });
    FS.utime(path, time, time);
    quiet = false;
  }

  const timeOf = (path) => (exists(path) ? FS.stat(path).mtime.getTime() : Date.now());
  function send() {
    const sent = changes;
    changes = [];
    if (!keeps) return;
    for (const change of sent) {
      const { gone, to, from, parts } = change;
      if (gone) { worker.postMessage(change); continue; }
      change.time = timeOf(to);
      change.keepAs = change.keepAs.map((path) => ({ path, time: timeOf(path) }));
      if (parts) change.length = sizeOf(to);
      if (parts || from) { worker.postMessage(change); continue; }
      const bytes = FS.readFile(to);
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
  const begun = (stream) => {
    stream.parts = { number: ++lastParts, length: 0 };
    unfinished.set(stream.path, stream);
  };
  // The file goes there whole once it is closed.
  const dropParts = (stream) => {
    if (stream.parts) worker.postMessage({ drop: stream.parts.number });
    stream.parts = null;
  };
  const grew = (stream, buffer, offset, length, position = stream.position - length) => {
    const { parts } = stream;
    if (!parts || !keeps) return;
    if (position !== parts.length) return dropParts(stream);  // not one after the other
    parts.length += length;
    const part = partOf(new Uint8Array(buffer.buffer, buffer.byteOffset + offset, length));
    worker.postMessage({ part, length, of: parts.number }, [part]);
  };

  return {
    keeping: keeps ? KEPT : REFUSALS[why] || NOWHERE,
    isHeld: why === 'held',  // by another tab that does not let go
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
      watch('close', (_, stream) => {
        if (!(stream.flags & 3) || !isOurs(stream.path)) return;
        unfinished.delete(stream.path);
        wrote(stream.path, stream.parts?.number);
      });
      watch('utime', (_, path) => { if (isOurs(path) && !changes.some(({ to }) => to === path)) retimed(path); });
      watch('rename', (_, from, to) => { if (isOurs(to)) moved(from, to); });
      watch('unlink', (_, path) => { if (isOurs(path)) gone(path); });
    },
    // Both names stand for the same bytes until one of them is written: no file is ever changed in place.
    copy(from, to) {
      const { node } = FS.lookupPath(from);
      quiet = true;
      FS.writeFile(to, (node.contents || new Uint8Array()).subarray(0, node.usedBytes), { canOwn: true });
      quiet = false;
      const isSafe = !states.has(from);  // or the storage has another version
      forget(to);
      add({ to, copyOf: isSafe && from, number: expect(to), keepAs: [] });
      return true;
    },
    state: stateOf,
    isSafe: () => !states.size,
    // Whether there is something that only this page has. A copy isn't missed.
    isRefused: () => [...states.keys()].some((path) => !path.endsWith('.bak') && stateOf(path) === REFUSED),
    // Whether the storage has it, once that is known. What it has refused before is tried again.
    async takes(path) {
      if (stateOf(path) === REFUSED) bringUpToDate(path);
      while (stateOf(path) === WAITING) await new Promise((done) => { setTimeout(done, 50); });
      return stateOf(path) === STORED;
    },
    // Everything is written, and another page may open the files.
    async close() {
      if (states.size) await Promise.race([new Promise((resolve) => { idle = resolve; }), new Promise((resolve) => setTimeout(resolve, 3000))]);
      worker.postMessage({ close: true });
      await answer();
    },
  };
}
