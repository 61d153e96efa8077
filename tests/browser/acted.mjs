// A browser that is acted, as far as the storage (web/store.js, web/store-worker.js) asks one: its private
// files, its tabs and its time. One seeded generator decides what goes wrong, so that all of it comes again.
import { readFileSync } from 'node:fs';

export class Random {
  constructor(seed) { this.state = Math.imul(seed, 0x9e3779b1) | 0; }
  next() {  // mulberry32
    this.state = this.state + 0x6d2b79f5 | 0;
    let t = Math.imul(this.state ^ this.state >>> 15, this.state | 1);
    t ^= t + Math.imul(t ^ t >>> 7, t | 61);
    return ((t ^ t >>> 14) >>> 0) / 2 ** 32;
  }
  below(count) { return Math.floor(this.next() * count); }
  chance(part) { return this.next() < part; }
  of(list) { return list[this.below(list.length)]; }
}

// ---- Time ----

// Events of all tabs, one after the other. What belongs to a tab that is gone never happens.
export const time = { now: 0, events: [], tab: null };
const settle = () => new Promise((resolve) => setImmediate(resolve));  // all promises that wait for nothing

export function after(wait, run, tab = time.tab) {
  const at = time.now + wait;
  let place = time.events.length;
  while (place && time.events[place - 1].at > at) --place;
  time.events.splice(place, 0, { at, run, tab });
}
// A page that was halted hears its clocks first, and only then what it was answered meanwhile.
const setClock = (run, wait, tab = time.tab) => after(wait, Object.assign(() => run(), { isClock: true }), tab);

// Lets `wait` ms go by, or less if `done` says so.
export async function pass(wait, done = () => false) {
  const end = time.now + wait, { tab } = time;
  for (await settle(); !done() && time.events[0]?.at <= end; await settle()) {
    const event = time.events.shift();
    time.now = event.at;
    if (event.tab?.gone || event.tab?.sleeps) continue;
    if (event.tab?.haltedUntil > time.now) {
      after(event.tab.haltedUntil - time.now + (event.run.isClock ? 0 : 1), event.run, event.tab);
      continue;
    }
    time.tab = event.tab;
    event.run();
  }
  if (!done()) time.now = end;
  time.tab = tab;
}

// ---- The disk ----

const grown = (bytes, size) => {
  const next = new Uint8Array(size);
  next.set(bytes.subarray(0, size));
  return next;
};
const put = (bytes, at, what) => {
  const next = grown(bytes, Math.max(bytes.length, at + what.length));
  next.set(what, at);
  return next;
};

class DiskFile {
  bytes = new Uint8Array();
  safe = this.bytes;  // as the disk itself has it
  changes = [];       // since then
  holder = null;      // the tab that has it open, or another program
  late = 0;           // so many ms it takes to open
  isUnreadable = false;
  change(make) {
    this.bytes = make(this.bytes, 1);
    this.changes.push(make);
  }
  flush() {
    this.safe = this.bytes;
    this.changes = [];
  }
}

export class Disk {
  files = new Map();
  beside = new Set();  // names of empty files
  room = Infinity;
  constructor(random) { this.random = random; }
  get used() { return [...this.files?.values() || []].reduce((sum, { bytes }) => sum + bytes.length, 0); }

  add(name, bytes) {
    const file = new DiskFile();
    file.bytes = bytes;
    file.flush();
    this.files.set(name, file);
  }

  // Those that hold something of this path.
  filesOf(path) {
    return [...this.files?.values() || []].filter(({ bytes }) => new TextDecoder().decode(bytes.subarray(0, 1024)).includes(`"path":"${path}"`));
  }

  // Of what was not flushed, anything may be there, or a part of it.
  powerGoes() {
    for (const file of this.files?.values() || []) {
      if (!file.changes.length) continue;
      const wasEmpty = !file.safe.length;
      const parts = this.random.of([() => 0, () => 1, () => this.random.of([0, 0.05, 0.5, 1])]);
      file.bytes = file.changes.reduce((bytes, make) => make(bytes, parts()), file.safe);
      if (wasEmpty && this.random.chance(0.2)) file.bytes = new Uint8Array(file.bytes.length);
      file.flush();
    }
  }

  // Something happens to one file while nobody looks.
  breakOne() {
    const names = [...this.files].filter(([, { bytes }]) => bytes.length).map(([name]) => name);
    if (!names.length) return '';
    const name = this.random.of(names), file = this.files.get(name), { bytes } = file, size = bytes.length;
    const flip = (from, to, step) => {
      const next = bytes.slice();
      for (let i = from; i < Math.min(to, size); i += step) next[i] ^= 1 + this.random.below(255);
      return next;
    };
    const how = {
      'is missing': () => { this.files.delete(name); return bytes; },
      'is empty': () => new Uint8Array(),
      'is all zeros': () => new Uint8Array(size),
      'is cut in half': () => bytes.slice(0, size >> 1),
      'lacks its last byte': () => bytes.slice(0, -1),
      'has only its first page': () => bytes.slice(0, 1024),
      'has a broken first page': () => flip(0, 1024, 10),
      'has one wrong bit': () => { const at = this.random.below(size); return flip(at, at + 1, 1); },
      'is longer': () => grown(bytes, size + 700),
    };
    const what = this.random.of(Object.keys(how));
    file.bytes = how[what]();
    file.flush();
    return `${name} ${what}`;
  }
}

// ---- A tab ----

const startWorker = new Function('navigator', 'BroadcastChannel', 'postMessage', 'setTimeout', 'Date', 'console', 'onmessage',
  `${readFileSync(new URL('../../web/store-worker.js', import.meta.url), 'utf8')}\nreturn (data) => onmessage({ data });`);

let channels = [];
export const tellTabs = (data) => { for (const { tab, hear } of channels) after(1, () => hear({ data }), tab); };
export function beginAnew() {
  Object.assign(time, { now: 0, events: [], tab: null });
  channels = [];
}

// One page with its worker.
export class Tab {
  gone = false;
  haltedUntil = 0;       // by the phone, with all that it asked for under way
  faults = 0;            // the share of calls that fail
  failed = 0;            // so many did
  callsLeft = Infinity;  // then comes the `end`
  refusal = 'throws';    // what a full disk does
  constructor(disk, tell) { Object.assign(this, { disk, tell, random: disk.random }); }

  // Each call may be the last, or fail.
  call(name, work, failures = ['throws']) {
    if (this.gone) throw new Error('this tab is gone');
    if (this.callsLeft-- <= 0) {
      this.end();
      throw new Error('this tab is gone');
    }
    if (!this.random.chance(this.faults)) return work();
    ++this.failed;
    const failure = this.random.of(failures);
    this.tell(`${name} ${failure}`);
    if (failure === 'throws') throw new Error(`${name} fails`);
    return work(failure);
  }
  partOf(length) { return Math.floor(length * this.random.of([0, 0.05, 0.5])); }
  later(name, work, late = 0) {
    return new Promise((resolve, reject) => after(late + this.random.below(3), () => {
      const answer = (failure) => (failure ? null : () => resolve(work()));
      try { this.call(name, answer, ['throws', 'never answers'])?.(); } catch (error) { if (!this.gone) reject(error); }
    }, this));
  }

  storage() {
    const { disk } = this;
    const missing = (name) => { throw Object.assign(new Error(`${name} is missing`), { name: 'NotFoundError' }); };
    const handle = (name, file) => ({
      name,
      createSyncAccessHandle: () => this.later('opening a file', () => this.open(file), file.late),
      getFile: () => this.later('asking for a file', () => ({ arrayBuffer: () => this.later('reading a file', () => this.bytesOf(file).slice().buffer) })),
    });
    const listing = () => this.later('listing the files', () => {});
    const folder = (files) => ({
      async *values() {
        await listing();
        for (const [name, file] of [...files]) yield handle(name, file);
      },
      getFileHandle: (name, { create } = {}) => this.later('finding a file', () => {
        if (!files.has(name)) create ? files.set(name, new DiskFile()) : missing(name);
        return handle(name, files.get(name));
      }),
    });
    return {
      getDirectory: async () => ({
        async *keys() {
          await listing();
          yield* ['files', ...disk.beside];
        },
        getFileHandle: (name) => this.later('leaving a file', () => { disk.beside.add(name); }),
        removeEntry: (name) => this.later('removing a file', () => { disk.beside.delete(name) || missing(name); }),
        getDirectoryHandle: async (_, { create } = {}) => folder(disk.files || (create ? disk.files = new Map() : missing('the folder'))),
      }),
    };
  }

  bytesOf(file) {
    if (!file.isUnreadable) return file.bytes;
    ++this.failed;
    throw new Error('it can not be read');
  }
  open(file) {
    if (file.holder && !file.holder.gone) throw new Error('another tab has it');
    file.holder = this;
    const { disk } = this;
    const isOurs = () => { if (file.holder !== this) throw Object.assign(new Error('it is closed'), { name: 'InvalidStateError' }); };
    const hasRoom = (size) => size <= file.bytes.length || disk.used + size - file.bytes.length <= disk.room;
    return this.inTime(file, {
      getSize: () => { isOurs(); return this.call('asking for a size', () => file.bytes.length); },
      read: (into, { at }) => this.call('reading', (short) => {
        isOurs();
        const found = this.bytesOf(file).subarray(at, at + into.length), part = short ? found.subarray(0, this.partOf(found.length)) : found;
        into.set(part);
        return part.length;
      }, ['throws', 'answers short']),
      write: (from, { at }) => this.call('writing', (short) => {
        isOurs();
        const bytes = from.slice(), fits = hasRoom(at + bytes.length);
        if (!fits && this.refusal === 'throws') throw new Error('no room');
        if (!fits && this.refusal === 'answers too much') return 4294967288;
        const part = short || !fits ? bytes.subarray(0, this.partOf(bytes.length)) : bytes;
        file.change((old, share) => (share ? put(old, at, part.subarray(0, Math.ceil(part.length * share))) : old));
        return part.length;
      }, ['throws', 'answers short']),
      truncate: (size) => this.call('cutting', () => { isOurs(); file.change((old, share) => (share ? grown(old, size) : old)); }),
      flush: () => this.call('flushing', () => { isOurs(); file.flush(); }),
      close: () => { if (!this.gone && file.holder === this) file.holder = null; },
    });
  }
  // In an old browser some calls take their time, and nothing else may be asked of the file meanwhile.
  inTime(file, handle) {
    if (!this.isOld) return handle;
    let busy = false;
    const calls = Object.entries(handle).map(([name, call]) => [name, (...values) => {
      if (busy && name !== 'close') throw new Error('the file is busy');
      if (name === 'read' || name === 'write') return call(...values);
      busy = true;
      return new Promise((resolve, reject) => after(this.random.below(2), () => {
        busy = false;
        try { resolve(call(...values)); } catch (error) { if (!this.gone) reject(error); }
      }, this));
    }]);
    return Object.fromEntries(calls);
  }

  // What the page knows as a Worker.
  worker() {
    const tab = this, heard = new Set();
    // Messages keep their order.
    const way = (arrive) => {
      let last = 0;
      return (data) => {
        last = Math.max(last, time.now + tab.random.below(2));
        after(last - time.now, () => arrive(data), tab);
      };
    };
    const answer = way((data) => [...heard].forEach((hear) => hear({ data })));
    class Channel {
      set onmessage(hear) { channels.push({ tab, hear }); }
    }
    const hear = startWorker({ storage: this.storage() }, Channel, answer, (run, wait) => setClock(run, wait, tab), { now: () => 1.7e12 + time.now },
      { warn: (...words) => tab.tell(`  worker: ${words.join(' ')}`) });
    return {
      addEventListener(type, then) { if (type === 'message') heard.add(then); },
      removeEventListener(_, then) { heard.delete(then); },
      postMessage: way(hear),
    };
  }
}

// What store.js finds around it.
globalThis.setTimeout = (run, wait) => setClock(run, wait);
Object.defineProperty(globalThis, 'performance', { value: { now: () => time.now } });
globalThis.Worker = function () { return time.tab.worker(); };
globalThis.FileSystemFileHandle = class { createSyncAccessHandle() {} };

// ---- The game's files in memory, as the compiler's library has them ----

export class MemoryFiles {
  nodes = new Map([['/data', { folder: true }]]);
  constructor() {  // some are called without their object
    for (const name of Object.getOwnPropertyNames(MemoryFiles.prototype)) if (name !== 'constructor') this[name] = this[name].bind(this);
  }
  at(path) { return this.nodes.get(path) || (() => { throw new Error(`no such file: ${path}`); })(); }
  analyzePath(path) { return { exists: this.nodes.has(path), object: this.nodes.get(path) }; }
  lookupPath(path) { return { node: this.at(path) }; }
  hashRemoveNode() {}
  isDir(mode) { return mode === 'folder'; }
  stat(path) {
    const { folder, usedBytes, time } = this.at(path);
    return { mode: folder ? 'folder' : 'file', size: usedBytes, mtime: new Date(time) };
  }
  mkdirTree(path) { if (path) { this.mkdirTree(path.slice(0, path.lastIndexOf('/'))); this.nodes.set(path, { folder: true }); } }
  readdir(folder) {
    return ['.', '..', ...[...this.nodes.keys()].filter((path) => path.slice(0, path.lastIndexOf('/')) === folder).map((path) => path.slice(folder.length + 1))];
  }
  open(path, flags) {
    if (flags & 0o1000 || !this.nodes.has(path)) this.nodes.set(path, { contents: new Uint8Array(), usedBytes: 0, time: time.now });
    return { path, flags, position: 0, node: this.at(path) };
  }
  write(stream, buffer, offset, length, position = stream.position) {
    const { node } = stream;
    node.contents = put(node.contents, position, buffer.subarray(offset, offset + length));
    node.usedBytes = node.contents.length;
    node.time = 1.7e12 + time.now;
    stream.position = position + length;
    return length;
  }
  close() {}
  writeFile(path, what) {
    const stream = this.open(path, 0o1101), bytes = typeof what === 'string' ? new TextEncoder().encode(what) : what;
    this.write(stream, bytes, 0, bytes.length);
    this.close(stream);
  }
  readFile(path) { const { contents, usedBytes } = this.at(path); return contents.slice(0, usedBytes); }
  utime(path, _, time) { this.at(path).time = time; }
  rename(from, to) {
    for (const path of [...this.nodes.keys()]) {
      if (path !== from && !path.startsWith(from + '/')) continue;
      this.nodes.set(to + path.slice(from.length), this.nodes.get(path));
      this.nodes.delete(path);
    }
  }
  unlink(path) { this.at(path); this.nodes.delete(path); }
}
