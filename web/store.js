// Keeps the game's files. The game works on files in memory; every change is handed to a worker, which writes it to the
// browser's database and says when it is there (Platform/Files.h, StateOf).
//
// What changes within one call of the game goes there as one step: then the storage has the files as they were at that
// moment. Their bytes go there once, under a number, and files that share them name it.
import { phone, PhoneStore } from './phone.js';
import { inSafeMode } from './starts.js';

const HOME = '/data', PACKS = /^\/data\/(crest|name)packs\//;
const STORED = 0, WAITING = 1, REFUSED = 2;
const NEW_FILE = 0o1000;  // what opens a file emptied
const KEPT = 0, FORBIDDEN = 1, NOWHERE = 2;  // how the browser keeps files, as in Platform/Files.h
const SILENCE = 15_000;  // ms without an answer, counted while the game runs
const PART = 65536;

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

// Then it doesn't even let anybody ask.
const isForbidden = () => { try { return !localStorage; } catch { return true; } };

const beginWorker = ({ Worker }) => new Worker(new URL('./store-worker.js', import.meta.url), { type: 'module' });

// Reads what was kept. Where the browser keeps nothing, the game goes on without. Where another tab has had the files
// since, this page can store no more: `isTaken` hears it. What the browser has forgotten comes again from the page that
// plays, which `hasTurn` tells. Its worker begins at once, but touches nothing before the page has the `turn` (turn.js).
export async function openStore(turn, isTaken, hasTurn) {
  const me = Math.random();  // lies beside the files of whoever opened them last: an earlier page can change nothing more
  let worker = phone ? new PhoneStore() : beginWorker(globalThis);
  const { files } = await new Promise((resolve, reject) => {
    worker.addEventListener('message', ({ data }) => resolve(data), { once: true });
    // Without a message it was not fetched: that may go better next time.
    worker.addEventListener('error', ({ message }) => (message ? resolve({ files: null }) : reject(new Error('no store-worker.js'))), { once: true });
    turn.then((why) => { if (!why) worker.postMessage({ page: me, open: true, unwanted: inSafeMode() ? PACKS : null }); });
  });
  const keeps = files !== null;
  const states = new Map();  // of files that are not safe yet
  const changed = new Set(), deleted = [];
  let FS, number = 1, isAll = false, copies = null, idle = () => {}, brought = () => {};
  let quiet = false;  // what comes from the storage need not go there

  const nodeOf = (path) => { const { exists, object } = FS.analyzePath(path); return exists ? object : null; };
  const sizeOf = (path) => (nodeOf(path) ? FS.stat(path).size : 0);
  const filesAt = (path) => (FS.isDir(FS.stat(path).mode)
    ? FS.readdir(path).filter((name) => !/^\.\.?$/.test(name)).flatMap((name) => filesAt(`${path}/${name}`)) : [path]);

  // ---- What the storage says ----

  worker.addEventListener('message', hear);
  function hear({ data }) {
    if (data.isDead) return beginAnew();
    if (data.copies) {
      copies = data.copies;
      return bring();
    }
    spares.push(...data.spares.filter(({ byteLength }) => byteLength === PART));
    if (data.closed) isTaken();
    if (data.lost) return hasTurn() && sendAgain([...states.keys(), ...filesAt(HOME)], true);
    let room = -1;
    for (const [path, state] of states) {
      if (state.number !== data.number) continue;
      const content = nodeOf(path)?.content;
      if (content && !data.stored) content.isSent = content.isUnread;
      state.refused = !data.stored;
      if (data.stored && states.delete(path)) room = nodeOf(path) ? Math.max(room, sizeOf(path)) : Infinity;
    }
    // Where one has found room, what was refused is tried again.
    const refused = [...states.keys()].filter((path) => states.get(path).refused);
    if (refused.every((path) => sizeOf(path) <= room)) refused.forEach(change);
    if ([...states.values()].every((state) => state.refused)) idle();
  }

  // With their bytes, but for those that only the storage has: unless it has lost everything.
  function sendAgain(paths, isLost = false) {
    isAll ||= isLost;
    for (const path of new Set(paths)) {
      const content = nodeOf(path)?.content, { waited = 0 } = states.get(path) || {};
      if (content) content.isSent = !isLost && content.isUnread;
      change(path);
      states.get(path).waited = waited;  // for the player it is one wait
    }
  }

  // A page in the background can lose the database for good: until 2026 Safari gave it to a new document only. An empty
  // frame is one.
  let frame;
  function beginAnew() {
    worker.terminate();
    frame?.remove();
    frame = document.createElement('iframe');
    frame.hidden = true;
    frame.onload = () => {
      worker = beginWorker(frame.contentWindow);
      worker.addEventListener('message', hear);
      sendAgain(states.keys());
    };
    document.body.append(frame);
  }

  function stateOf(path) {
    const state = states.get(path);
    if (!state) return STORED;
    const now = performance.now();
    state.waited += Math.min(now - state.asked, 100);  // a phone that slept has not waited
    state.asked = now;
    return state.refused || state.waited > SILENCE ? REFUSED : WAITING;
  }

  // ---- What the game does ----

  function change(path) {
    if (!changed.size) queueMicrotask(send);
    changed.add(path);
    states.set(path, { number, waited: 0, asked: performance.now(), refused: !keeps });
  }
  function send() {
    if (!keeps) return changed.clear();
    // A file that is still being written comes once it is closed: half of it would be taken for the whole.
    const changes = [...changed].filter((path) => !nodeOf(path)?.isUnfinished).map(changeOf);
    changed.clear();
    worker.postMessage({ page: me, number, changes, isAll }, changes.flatMap(({ bytes }) => bytes || []));
    isAll = false;
    ++number;
  }
  function changeOf(path) {
    const content = nodeOf(path)?.content;
    if (!content) return { path };
    const bytes = content.isSent ? null : content.parts || [FS.readFile(path).buffer];
    content.isSent = true;
    content.parts = null;
    return { path, time: FS.stat(path).mtime.getTime(), content: content.number, bytes };
  }

  // Bytes are taken as they are written: all of them at the end would hold the game up.
  const spares = [];
  function begun(stream) {
    Object.assign(stream, { parts: keeps ? [] : null, length: 0 });
    stream.node.isUnfinished = true;
  }
  function grew(stream, buffer, offset, length, at = stream.position - length) {
    if (at !== stream.length) stream.parts = null;  // not one after the other: it is read at the end
    let bytes = new Uint8Array(buffer.buffer, buffer.byteOffset + offset, length);
    while (stream.parts && bytes.length) {
      const place = stream.length % PART, some = bytes.subarray(0, PART - place);
      if (!place) stream.parts.push(new Uint8Array(spares.pop() || PART));
      stream.parts[stream.parts.length - 1].set(some, place);
      stream.length += some.length;
      bytes = bytes.subarray(some.length);
    }
  }
  function wrote({ path, node, parts, length }) {
    if (length % PART && parts) {
      const last = parts.pop();
      parts.push(last.slice(0, length % PART));
      spares.push(last.buffer);
    }
    node.isUnfinished = false;
    node.content = { number: Math.random(), parts: parts?.map(({ buffer }) => buffer) };
    change(path);
  }

  // Copies of saves come one in a frame, so that nothing halts. What the game has written meanwhile is
  // newer, and what it has deleted takes its copies along.
  function bring() {
    const copy = FS && copies?.shift();
    if (!copy) return;
    if (!copies.length) setTimeout(brought, 0);
    if (!nodeOf(copy.path)) deleted.some((path) => copy.path.startsWith(path)) ? change(copy.path) : keep(copy);
    setTimeout(bring, 16);
  }
  function keep({ path, time, content, bytes, isUnread, isOld }) {
    quiet = true;
    FS.mkdirTree(path.slice(0, path.lastIndexOf('/')));
    FS.writeFile(path, bytes, { canOwn: true });
    FS.utime(path, time, time);
    nodeOf(path).content = { number: content, isSent: !isOld, isUnread };
    quiet = false;
  }

  return {
    keeping: keeps ? KEPT : isForbidden() ? FORBIDDEN : NOWHERE,
    isEmpty: files?.length === 0,
    // All that can be read, when there is no game that they could be attached to.
    async all() {
      for (const end = performance.now() + SILENCE; keeps && !copies && performance.now() < end;) await new Promise((done) => { setTimeout(done, 50); });
      return [...files || [], ...copies || []].filter(({ isUnread }) => !isUnread);
    },
    // Puts the kept files into the game's memory and watches them from then on. `whenBrought` hears
    // that copies have come, too.
    attach(fileSystem, whenBrought) {
      FS = fileSystem;
      brought = whenBrought;
      FS.mkdirTree(HOME);
      files?.splice(0).forEach(keep);  // or their bytes would stay here, too, once he has saved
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
      watch('write', (_, stream, ...where) => { if (stream.parts) grew(stream, ...where); });
      watch('close', (_, stream) => { if (stream.flags & 3 && isOurs(stream.path)) wrote(stream); });
      watch('utime', (_, path) => { if (isOurs(path)) change(path); });
      watch('rename', (_, from, to) => {
        if (isOurs(to)) for (const path of filesAt(to)) [from + path.slice(to.length), path].forEach(change);
      });
      watch('unlink', (_, path) => {
        if (!isOurs(path)) return;
        deleted.push(path);
        change(path);
      });
    },
    // Both names stand for the same bytes until one of them is written: no file is ever changed in place.
    copy(from, to) {
      const { node } = FS.lookupPath(from);
      quiet = true;
      FS.writeFile(to, (node.contents || new Uint8Array()).subarray(0, node.usedBytes), { canOwn: true });
      quiet = false;
      nodeOf(to).content = node.content;
      change(to);
      return true;
    },
    state: stateOf,
    isSafe: () => !states.size,
    // Whether there is something that only this page has. A copy isn't missed.
    isRefused: () => [...states.keys()].some((path) => !path.endsWith('.bak') && stateOf(path) === REFUSED),
    // Whether the storage has it, once that is known. What it has refused before is tried again.
    async takes(path) {
      if (stateOf(path) === REFUSED) change(path);
      while (stateOf(path) === WAITING) await new Promise((done) => { setTimeout(done, 50); });
      return stateOf(path) === STORED;
    },
    // Everything is written, and another page may open the files.
    async close() {
      if (states.size) await Promise.race([new Promise((resolve) => { idle = resolve; }), new Promise((resolve) => setTimeout(resolve, 3000))]);
    },
  };
}
