// A browser that is acted, as far as the storage (web/store.js, web/store-worker.js) asks one: its database, its tabs
// and its time. One seeded generator decides what goes wrong, so that all of it comes again.
import { readFileSync } from 'node:fs';
import { readFirst } from '../../web/copies.js';
import { oldFiles, oldFolder } from '../../web/old-files.js';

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

// ---- The database ----

export class Disk {
  stores = new Map();
  queue = [];      // of transactions: they all change the same
  age = 0;         // how often the browser has forgotten it
  room = Infinity;
  isFull = false;  // so that not even a name finds room
  unreadable = new Set();  // numbers of contents
  pace = 1;        // ms for each request
  constructor(random) { this.random = random; }
  sizeOf(stores = this.stores) {
    return [...stores.get('contents')?.values() || []].reduce((sum, { byteLength }) => sum + byteLength, 0);
  }
  forget() {
    ++this.age;
    this.stores = new Map();
    for (const one of [...this.queue]) one.end('onabort');
  }
  // What is on its way when a page goes comes to it or not.
  leave(tab) {
    tab.gone = true;
    for (const one of this.queue.filter((transaction) => transaction.tab === tab))
      one.isCommitted && one.stores && this.random.chance(0.5) ? one.finish() : one.end();
  }
  turn() {
    const [first, next] = this.queue;
    // The browser halts no page that others wait for without taking its connection.
    if (next && first.tab.haltedUntil > time.now) return first.connection.lose();
    if (!first || first.stores) return;
    first.stores = new Map([...this.stores].map(([name, records]) => [name, new Map(records)]));
    first.run();
  }
}

class Transaction {
  requests = [];
  error = null;
  constructor(connection, { tab } = connection) {
    Object.assign(this, { connection, tab, disk: tab.disk });
    this.disk.queue.push(this);
    after(1, () => this.disk.turn(), null);
  }
  objectStore(name) {
    const ask = (work) => {
      this.mustGoOn();
      const request = { transaction: this };
      this.requests.push({ request, work: () => work(this.stores.get(name)) });
      return request;
    };
    return {
      get: (key) => ask((records) => {
        if (this.disk.unreadable.has(key)) throw new Error('it can not be read');
        return structuredClone(records.get(key));
      }),
      getAll: () => ask((records) => [...records.values()]),
      getAllKeys: () => ask((records) => [...records.keys()]),
      put: (value, key) => { const copy = structuredClone(value); return ask((records) => { this.disk.isFull ? refuse('QuotaExceededError') : records.set(key, copy); }); },
      delete: (key) => ask((records) => { records.delete(key); }),
    };
  }
  // One request after the other, until the page has no more.
  run() {
    if (this.isOver) return;
    const { tab } = this;
    if (!tab.callsLeft--) return tab.end();
    const [one] = this.requests;
    if (!one) return this.finish();
    const trouble = tab.trouble();
    if (trouble === 'is silent') return this.end();
    if (trouble === 'loses the connection') return this.connection.lose();
    try {
      if (trouble) throw new Error(trouble);
      one.request.result = one.work();
    } catch (error) {
      one.request.error = this.error = error;  // though the page may go on, Chromium gives up the whole at its end
      return after(0, () => {
        if (this.isOver) return;
        this.requests.shift();
        let isPrevented = false;
        one.request.onerror?.({ preventDefault() { isPrevented = true; } });
        if (isPrevented) return after(0, () => this.run(), null);
        this.end('onabort');
      }, tab);
    }
    after(this.disk.pace, () => {
      if (this.isOver) return;
      this.requests.shift();
      one.request.onsuccess?.({ target: one.request });
      after(0, () => this.run(), null);
    }, tab);
  }
  commit() {
    this.mustGoOn();
    this.isCommitted = true;
  }
  mustGoOn() { if (this.isOver || this.isCommitted) throw new Error('the transaction is over'); }
  finish() {
    while (this.requests.length) this.requests.shift().work();
    const { disk, stores } = this;
    if (disk.sizeOf(stores) > Math.max(disk.room, disk.sizeOf())) this.error = Object.assign(new Error('there is no room'), { name: 'QuotaExceededError' });
    if (!this.error) disk.stores = stores;
    this.end(this.error ? 'onabort' : 'oncomplete');
  }
  abort() {
    this.mustGoOn();
    this.end('onabort');
  }
  end(event) {
    if (this.isOver) return;
    this.isOver = true;
    this.disk.queue = this.disk.queue.filter((one) => one !== this);
    after(0, () => this.disk.turn(), null);
    if (event) after(1, () => {
      for (const { request } of this.requests) {
        request.error = new Error('the transaction was given up');
        request.onerror?.({ preventDefault() {} });
      }
      this[event]?.();
    }, this.tab);
  }
}

class Connection {
  constructor(tab) { Object.assign(this, { tab, age: tab.disk.age }); }
  createObjectStore(name) { this.tab.disk.stores.set(name, new Map()); }
  transaction() {
    if (this.isClosed || this.age !== this.tab.disk.age) throw new Error('the connection is closed');
    return new Transaction(this);
  }
  close() { this.isClosed = true; }
  lose() {
    this.close();
    for (const one of this.tab.disk.queue.filter(({ connection }) => connection === this)) one.end('onabort');
  }
}

// ---- The folders of the game's first weeks ----

const refuse = (name) => { throw Object.assign(new Error(name), { name }); };

export class Folder {
  entries = new Map();
  isHeld = false;  // by another tab, which has its files open
  async getDirectoryHandle(name) { return this.entries.get(name) || refuse(this.isHeld ? 'UnknownError' : 'NotFoundError'); }
  async* keys() { yield* [...this.entries.keys()]; }
  async* values() {
    for (const [name, bytes] of [...this.entries])
      yield { name, getFile: async () => ({ size: bytes.length, slice: (from, to) => ({ arrayBuffer: async () => bytes.slice(from, to).buffer }) }) };
  }
  async removeEntry(name) { this.isHeld || this.entries.get(name).entries?.size ? refuse('NoModificationAllowedError') : this.entries.delete(name); }
}
Object.defineProperty(globalThis, 'navigator', { value: { userAgent: 'Chrome/', storage: { async getDirectory() { return this.root; } } } });

// ---- A tab ----

const startWorker = new Function('indexedDB', 'postMessage', 'setTimeout', 'console', 'readFirst', 'oldFiles', 'oldFolder', 'onmessage',
  `${readFileSync(new URL('../../web/store-worker.js', import.meta.url), 'utf8').replace(/^import .*/gm, '')}\nreturn (data) => onmessage({ data });`);

export function beginAnew() {
  Object.assign(time, { now: 0, events: [], tab: null });
  navigator.storage.root = new Folder();
}

// One page with its worker.
export class Tab {
  gone = false;
  haltedUntil = 0;       // by the phone, with all that it asked for under way
  faults = 0;            // the share of calls that fail
  callsLeft = Infinity;  // then the page is killed
  workers = 0;
  dead = 0;              // so many of them, from the first on, reach the database no more
  constructor(disk, tell = () => {}) { Object.assign(this, { disk, tell, random: disk.random }); }

  end() {
    this.tell('the page goes');
    this.disk.leave(this);
  }
  trouble() {
    const trouble = this.random.chance(this.faults) && this.random.of(['fails', 'is silent', 'loses the connection']);
    if (trouble) this.tell(`the database ${trouble}`);
    return trouble;
  }
  open(worker) {
    const request = {};
    after(1, () => {
      request.error = (worker <= this.dead || this.trouble()) && new Error('it does not open');
      if (request.error) return request.onerror({ preventDefault() {} });
      request.result = new Connection(this);
      if (!this.disk.stores.size) request.onupgradeneeded();
      request.onsuccess();
    }, this);
    return request;
  }

  // What the page knows as a Worker.
  worker() {
    const tab = this, heard = new Map(), number = ++this.workers;
    // Messages keep their order, also when the page is halted.
    const way = (arrive) => {
      const line = [];
      let last = 0;
      return (data, handed) => {
        line.push(structuredClone(data, { transfer: handed }));
        last = Math.max(last, time.now + tab.random.below(2));
        after(last - time.now, () => arrive(line.shift()), tab);
      };
    };
    const answer = way((data) => [...heard].forEach(([hear, once]) => {
      if (once) heard.delete(hear);
      hear({ data });
    }));
    const hear = startWorker({ open: () => tab.open(number) }, answer, (run, wait) => setClock(run, wait, tab),
      { warn: (...words) => tab.tell(`  worker: ${words.join(' ')}`) }, readFirst, oldFiles, oldFolder);
    return {
      addEventListener(type, then, options) { if (type === 'message') heard.set(then, options?.once); },
      postMessage: way(hear),
      terminate: () => heard.clear(),
    };
  }
}

// What store.js finds around it.
globalThis.setTimeout = (run, wait) => setClock(run, wait);
Object.defineProperty(globalThis, 'performance', { value: { now: () => time.now } });
globalThis.Worker = function () { return time.tab.worker(); };
globalThis.document = { createElement: () => ({ contentWindow: globalThis, remove() {} }), body: { append(frame) { frame.onload(); } } };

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
    const old = node.contents, bytes = node.contents = new Uint8Array(Math.max(old.length, position + length));
    bytes.set(old);
    bytes.set(buffer.subarray(offset, offset + length), position);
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
