// Keeps files in the browser's private storage, through some that are held open: opening one for each save
// would take several times as long. What the files are for is the game's business.
//
// Each slot holds one version of one file, between two headers that say the same. A new version goes into a
// free slot and counts once its first header is whole, which is written last; only then are older versions
// given up. So a file is always either as it was or as it is.
const HEADER = 1024, SPARE = 4;
const slots = [];  // `file` is what the headers say: null in a free slot, undefined where they can't be read now
let last = 0, closed = false, waiting = [];

// The sum of a file that comes in parts. Word by word: byte by byte takes four times as long.
class Checksum {
  sum = 0x811c9dc5;
  rest = new Uint8Array();
  add(bytes) {
    if (this.rest.length) {
      const joined = new Uint8Array(this.rest.length + bytes.length);
      joined.set(this.rest);
      joined.set(bytes, this.rest.length);
      bytes = joined;
    }
    const whole = bytes.length >> 2;
    const words = bytes.byteOffset % 4 ? new Uint32Array(bytes.slice(0, whole * 4).buffer) : new Uint32Array(bytes.buffer, bytes.byteOffset, whole);
    let { sum } = this;
    for (let i = 0; i < whole; ++i) sum = Math.imul(sum ^ words[i], 0x01000193);
    this.sum = sum;
    this.rest = bytes.slice(whole * 4);
    return this;
  }
  end() {
    for (const byte of this.rest) this.sum = Math.imul(this.sum ^ byte, 0x01000193);
    return this.sum >>> 0;
  }
}
const checksum = (bytes) => new Checksum().add(bytes).end();

const warn = (error) => { console.warn('[Storage]', error.message); };
// What may fail without harm: the next change or the next start does it again.
const attempt = async (action) => { try { return await action(); } catch (error) { warn(error); } };
const sleep = (milliseconds) => new Promise((resolve) => { setTimeout(resolve, milliseconds); });
// The browser may never answer. A phone that slept has not waited: its sleep is one late tick.
async function inTime(answer) {
  let left = 100;
  const end = () => { left = 0; }, silence = async () => {
    while (--left >= 0) await sleep(100);
    throw new Error('the storage does not answer');
  };
  answer.then(end, end);
  return Promise.race([answer, silence()]);
}
const askTwice = (ask) => inTime(ask()).catch(() => inTime(ask()));

// ---- Slots ----
// Asking for a size, cutting and flushing took their time in Chromium before 108, which old phones still have.

function read({ handle }, at, length) {
  const bytes = new Uint8Array(length);
  if (handle.read(bytes, { at }) !== length) throw new Error('the storage answers short');
  return bytes;
}
function put({ handle }, at, bytes) {
  if (handle.write(bytes, { at }) !== bytes.length) throw new Error('the storage is full');
}

function headerAt(slot, size, at) {
  if (at < 0 || size < at + HEADER) return null;
  const header = read(slot, at, HEADER), end = header.indexOf(0, 4), text = header.subarray(4, end < 0 ? HEADER : end);
  if (new DataView(header.buffer).getUint32(0) !== checksum(text)) return null;
  const file = JSON.parse(new TextDecoder().decode(text));
  return file.length < 0 ? null : file;  // an older version of the game wrote such ones
}
async function putHeader(slot, file, at) {
  const header = new Uint8Array(HEADER), text = new TextEncoder().encode(JSON.stringify(file));
  if (text.length > HEADER - 5) throw new Error('the name is too long');
  new DataView(header.buffer).setUint32(0, checksum(text));
  header.set(text, 4);
  put(slot, at, header);
  await slot.handle.flush();
}

// Null when they are not whole. Without a sum an older version of the game has guessed what they are: the
// game sees for itself.
function bytesOf(slot, { length, sum } = slot.file) {
  if (slot.size < HEADER + length) return null;
  const bytes = read(slot, HEADER, length);
  return sum < 0 || checksum(bytes) === sum ? bytes : null;
}

// Without its first header a file may never have been finished: its bytes tell.
async function look(slot) {
  const size = slot.size = await slot.handle.getSize(), first = headerAt(slot, size, 0);
  const second = headerAt(slot, size, first ? HEADER + first.length : size - HEADER);
  slot.file = first || (second && bytesOf(slot, second) ? second : null);
  if (!slot.file && size) return free(slot);
  if (slot.file) last = Math.max(last, slot.file.number);
  if (first?.number !== second?.number) slot.lacks = first ? HEADER + first.length : 0;
  await slot.handle.flush();  // a page that was killed may not have come to it, also when it deleted
}

// Gives bytes their name, or another one: then one of the two headers is whole at any moment. The number
// is above all others, also of what can't be read now.
async function seal(slot, file) {
  file.number = last = Math.max(last + 1, Date.now());
  await putHeader(slot, file, HEADER + file.length);
  await putHeader(slot, file, 0);
  slot.file = file;
  slot.lacks = slot.size = undefined;
}

async function free(slot) {
  if (slot.unopened) return Object.assign(slot, { file: undefined, isGivenUp: true });  // it goes once it opens
  await slot.handle.truncate(0);
  await slot.handle.flush();
  slot.file = null;
  slot.lacks = slot.size = undefined;
}

const openFolder = async () => (await navigator.storage.getDirectory()).getDirectoryHandle('files', { create: true });

const slotOf = ({ name }) => slots.find((slot) => slot.name === name);

async function openSlot(file, tries = 0) {
  let handle;
  for (let left = tries, known = slots.length; !handle; --left) {
    try { handle = await file.createSyncAccessHandle(); } catch (error) {
      // A page that has just been left lets go of its files a moment later, one after the other.
      if (slots.length > known) [left, known] = [tries, slots.length];
      if (!left) throw error;
      await sleep(50);
    }
  }
  // What opens after the others were shut may have become another tab's meanwhile.
  if (areShut()) {
    await handle.close();
    throw new Error('the others are shut');
  }
  const read = slotOf(file);
  if (read) {
    Object.assign(read, { handle, unopened: null });
    return read.isGivenUp && free(read);
  }
  const slot = { name: file.name, handle };
  slots.push(slot);
  closed ? await letGo() : await attempt(() => look(slot));
  return slot;
}

// Another program may hold a file, or the storage be slow to open it. It is read all the same: a career that lies
// there is not gone. Until it opens it stays as it is, and what takes its place goes into another slot.
async function readSlot(file) {
  const bytes = new Uint8Array(await (await file.getFile()).arrayBuffer());
  const slot = { name: file.name, unopened: file, handle: {
    getSize: () => bytes.length,
    read(into, { at }) {
      const part = bytes.subarray(at, at + into.length);
      into.set(part);
      return part.length;
    },
    flush() {},
    close() {},
  } };
  await look(slot);
  if (slot.file && !slotOf(file)) slots.push(slot);
}

const makeSlot = async () => openSlot(await (await openFolder()).getFileHandle(`${slots.length}-${Date.now()}`, { create: true }));

async function letGo() {
  begun.clear();
  for (const { handle } of slots.splice(0)) await handle.close();
}

// ---- Files ----

// The newest first.
const versions = (path) => slots.filter(({ file }) => file?.path === path).sort((a, b) => b.file.number - a.file.number);
const giveUp = async (old) => { for (const slot of old) await free(slot); };

// The newest whole version. All others go, but for newer ones that only can't be read now. Of a file that has
// no whole one the bytes stay, and the game gets a text that it can't read: so it tells the player.
async function newest(path) {
  const all = versions(path), { time } = all[0].file, unread = [];
  for (const slot of all) {
    const bytes = await attempt(() => bytesOf(slot));
    if (bytes === undefined) unread.push(slot);
    if (!bytes) continue;
    for (const newer of unread) newer.file = undefined;
    await attempt(() => giveUp(all.filter((one) => one !== slot && one.file)));
    return { path, time: slot.file.time, bytes };
  }
  return { path, time, bytes: Uint8Array.of(0), broken: true };
}

async function list() {
  const found = [];
  for await (const file of (await openFolder()).values()) found.push(file);
  return found;
}

async function openSlots() {
  const found = await askTwice(list);  // without an answer all careers would be hidden
  // One that can't be opened must not hide the others.
  await Promise.all(found.map((file) => attempt(() => inTime(openSlot(file, 60)))));
  // Another tab has all but those that it could not open itself. Spare ones alone don't tell that there was nothing.
  const isHeld = slots.length <= found.length / 2 || !slots.some(({ file }) => file);
  if (isHeld && spare().length < found.length) throw Object.assign(new Error('another tab has the files'), { name: 'held' });
  await Promise.all(found.filter((file) => !slotOf(file)).map((file) => attempt(() => inTime(readSlot(file)))));
}

async function open() {
  if (!globalThis.FileSystemFileHandle?.prototype.createSyncAccessHandle) throw new TypeError('the browser is too old');
  await attempt(takeOver);
  await openSlots();
  const whatIsThere = () => slots.map(({ file }) => file).filter((file) => file?.number);
  for (const { path, before } of whatIsThere()) {
    const slot = before && versions(path).find(({ file }) => file.number === before.number);
    if (slot) await attempt(() => becomeCopy(slot, before));
  }
  const paths = [...new Set(whatIsThere().map(({ path }) => path))], isCopy = (path) => path.endsWith('.bak');
  const first = await Promise.all(paths.filter((path) => !isCopy(path)).map(newest));
  // A copy of a whole file can come later: the game starts without it.
  const canWait = (copy) => first.some(({ path, broken }) => !broken && copy.startsWith(path));
  waiting = paths.filter((path) => isCopy(path) && canWait(path));
  return { files: [...first, ...await Promise.all(paths.filter((path) => isCopy(path) && !canWait(path)).map(newest))] };
}

// ---- Changes ----

// Files that are still being written, by their number. Each part goes into their slot as it comes: a page
// that is being left has little to say then, and nothing large is held here.
const begun = new Map();
const spare = () => slots.filter(({ file }) => file === null);

async function begin() {
  const slot = spare()[0] || await makeSlot();
  slot.file = {};
  return { slot, length: 0, checksum: new Checksum() };
}

function append(file, bytes) {
  put(file.slot, HEADER + file.length, bytes);
  file.length += bytes.length;
  file.checksum.add(bytes);
}

async function takePart({ part, length, of }) {
  if (!begun.has(of)) begun.set(of, await begin());
  append(begun.get(of), new Uint8Array(part, 0, length));
}

async function drop(number) {
  const file = begun.get(number);
  begun.delete(number);
  if (file) await free(file.slot);
}

async function write({ path, time, parts, bytes, length = bytes?.length, before }) {
  const file = begun.get(parts) || await begin(), { slot } = file;
  begun.delete(parts);
  try {
    if (bytes) append(file, bytes);
    if (file.length !== length) throw new Error('a part is missing');
    await seal(slot, { path, time, length, sum: file.checksum.end(), before });
  } catch (error) {
    slot.file = { path, number: 0 };  // an old version: should it stay, it goes with the next
    await attempt(() => free(slot));
    throw error;
  }
}

// Another name or time. What does not open goes into another slot with it.
async function giveNames(slot, names) {
  const file = { ...slot.file, ...names };
  if (!slot.unopened) return seal(slot, file);
  await write({ ...file, bytes: bytesOf(slot) });
  await free(slot);
}

async function rename(from, names) {
  const [slot, ...older] = versions(from);
  if (!slot) throw new Error('the file never arrived');
  await giveUp(older);
  await giveNames(slot, names);
}

// A new version, or another name or time for one that is there. What lay there before becomes the copies that
// the game wants. For the last of them another name is enough: the new header tells it, as the page may go in
// between. Answers with those that could not be made.
async function change({ gone, from, to: path, time, keepAs, ...what }) {
  if (gone) return giveUp(versions(gone));
  const [old] = versions(path), last = keepAs[keepAs.length - 1], before = old && last && { ...last, number: old.file.number };
  await (from ? rename(from, { path, time, before }) : write({ path, time, before, ...what }));
  const lacks = [];
  for (const copy of keepAs) {
    try {
      await (copy === last ? becomeCopy(old, copy) : write({ ...copy, bytes: bytesOf(old) }));
      await attempt(() => giveUp(versions(copy.path).slice(1)));
    } catch (error) {
      warn(error);
      lacks.push(copy.path);
    }
  }
  await attempt(() => giveUp(versions(path).slice(1)));
  return lacks;
}
// One call that fails must not cost what gives way.
const becomeCopy = (slot, { path, time }) => {
  const names = { path, time, before: undefined };
  return giveNames(slot, names).catch(() => giveNames(slot, names));
};

// ---- The page ----

// The player can have the browser forget the site while he plays. What is held open then writes on into
// files that nobody will find again.
async function isForgotten() {
  try {
    const now = await (await navigator.storage.getDirectory()).getDirectoryHandle('files');
    await now.getFileHandle(slots[0].name);
    return false;
  } catch (error) {
    if (!closed && error.name !== 'NotFoundError') throw error;  // then nobody knows
    return !closed;
  }
}
// An iPhone that is short of memory closes them while the game lies in the background. Then they are free for another
// tab, too.
function areShut() {
  try {
    slots[0].handle.read(new Uint8Array(), { at: 0 });  // keeps nobody waiting, as asking for its size did
    return false;
  } catch (error) { return !closed && error.name === 'InvalidStateError'; }
}
// So each page that opens them leaves an empty file beside their folder, and takes away those of earlier pages.
const trace = `opened-${Date.now()}`, known = new Set([trace]);
const leaveTrace = async () => (await navigator.storage.getDirectory()).getFileHandle(trace, { create: true });
async function traces() {
  const found = [];
  for await (const name of (await navigator.storage.getDirectory()).keys()) if (name.startsWith('opened-')) found.push(name);
  return found;
}
async function takeOver() {
  const earlier = await attempt(() => askTwice(traces)) || [];
  earlier.forEach((name) => known.add(name));
  await askTwice(leaveTrace);
  const root = await navigator.storage.getDirectory();
  for (const name of earlier) root.removeEntry(name).catch(warn);  // not waited for: the browser may never answer
}
// Where another page has had the files since, this one has only what is older, and stores no more. Otherwise it tells
// what the storage lacks now.
async function openAgain() {
  const had = slots.filter(({ file }) => file?.number);
  const giveWay = async () => { if ((await inTime(traces())).some((name) => !known.has(name))) await stop(); };
  let tries = 5;  // after that, what still can't be read is given up
  const tryIt = async () => {
    await letGo();
    await openSlots().finally(giveWay);
    return --tries < 1 || slots.every(({ file }) => file !== undefined);
  };
  while (!closed && !await attempt(tryIt)) await sleep(1000);
  if (!closed) await attempt(() => askTwice(leaveTrace));  // what was forgotten took it along
  return had.every((slot) => slotOf(slot)?.file) ? 'the last' : 'all';
}

async function answerTo({ number, ...message }) {
  if (message.open) return open().catch(async (error) => {
    warn(error);
    await stop();
    return { files: null, why: error.name };
  });
  if (message.copies) return { copies: await Promise.all(waiting.map(newest)) };
  if (message.close) return stop();
  let stored = false, lacks;
  try {
    if (closed) throw new Error('another tab plays');
    // At once: the page may be gone before the browser has answered anything.
    lacks = await change(message);
    stored = true;
  } catch (error) { warn(error); }
  const forgotten = await attempt(() => inTime(isForgotten()));
  const lost = forgotten || (!stored && areShut()) ? await openAgain() : null;
  return lost && !closed ? { lost } : { number, stored: stored && forgotten === false, lacks, closed };
}

async function stop() {
  closed = true;
  await letGo();
  return { closed };
}
// Another tab wants to play. The page closes the files itself; one that hangs would hold them for ever.
new BroadcastChannel('brisola').onmessage = ({ data }) => { if (data === 'let me play') setTimeout(stop, 4000); };

// While nobody waits: what the next changes will want.
async function tidyUp() {
  // Not waited for: the browser may never answer.
  for (const slot of slots.filter(({ unopened, isAsked }) => unopened && !isAsked)) {
    slot.isAsked = true;
    openSlot(slot.unopened).catch(() => { slot.isAsked = false; });
  }
  for (const slot of slots.filter(({ file, lacks, unopened }) => file && lacks !== undefined && !unopened)) {
    await putHeader(slot, slot.file, slot.lacks);
    slot.lacks = undefined;
  }
  for (let lacking = SPARE - spare().length; !closed && lacking > 0; --lacking) await inTime(makeSlot());
}

async function hear(data) {
  if (data.part) {
    await attempt(() => takePart(data));
    return postMessage({ spare: data.part }, [data.part]);
  }
  if (data.drop) return drop(data.drop);
  const answer = await answerTo(data);
  // Handed over, not copied: grown careers would hold up the start.
  postMessage(answer, [...answer.files || [], ...answer.copies || []].map(({ bytes }) => bytes.buffer));
}

// One after the other, as they came.
let busy = Promise.resolve(), left = 0;
onmessage = ({ data }) => {
  ++left;
  busy = busy.then(async () => {
    await attempt(() => hear(data));
    if (!--left) await attempt(tidyUp);
  });
};
