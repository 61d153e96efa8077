// Writes the game's files to the browser's private storage, through files that are held open: opening
// one for each save would take several times as long.
//
// Each slot holds one game file behind a header. A new version goes into a free slot and counts from
// the moment that its header is whole; only then is the old one given up. So a file is always either as
// it was or as it is.
const HEADER = 1024, SPARE = 4;
const NO_NAME = ' ';  // of a slot whose file is not whole
const slots = [];
let folder, last = 0, givenUp = false, waiting = [];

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

async function openSlot(name) {
  const file = await folder.getFileHandle(name, { create: true });
  // A page that has just been left lets go of its files a moment later.
  for (let tries = 0; ; ++tries) {
    try {
      const slot = { name, handle: await file.createSyncAccessHandle(), path: '' };
      slots.push(slot);
      return slot;
    } catch (error) {
      if (tries === 60) throw error;
      await new Promise((resolve) => setTimeout(resolve, 50));
    }
  }
}

function readHeader({ handle }) {
  if (handle.getSize() < HEADER) return null;
  const header = new Uint8Array(HEADER);
  handle.read(header, { at: 0 });
  const end = header.indexOf(0, 4), text = header.subarray(4, end < 0 ? HEADER : end);
  return new DataView(header.buffer).getUint32(0) === checksum(text) ? JSON.parse(new TextDecoder().decode(text)) : null;
}

// Null when the file is not whole.
function readBytes({ handle, file }) {
  const bytes = new Uint8Array(file.length);
  return handle.read(bytes, { at: HEADER }) === file.length && checksum(bytes) === file.sum ? bytes : null;
}

function writeHeader(slot, file) {
  const header = new Uint8Array(HEADER), text = new TextEncoder().encode(JSON.stringify(file));
  if (text.length > HEADER - 5) throw new Error('the name is too long');
  new DataView(header.buffer).setUint32(0, checksum(text));
  header.set(text, 4);
  slot.handle.write(header, { at: 0 });
  slot.handle.flush();
  slot.file = file;
  slot.path = file.path;
}

function free(slot) {
  slot.handle.truncate(0);
  slot.handle.flush();
  slot.path = '';
}
const find = (path) => slots.find((slot) => slot.path === path);

// A copy that stands in for a whole file can come later: the game starts without it.
const isCopy = (path) => path.endsWith('.bak');
const originalOf = (path) => path.replace(/(\.daily|\.before-cloud-\d+)?\.bak$/, '');

// The newest whole version of each file; what is older or broken gives up its slot. Of a career that is
// broken everywhere the bytes stay, and the game gets a text that it can't read: so it tells the player.
const isCareer = (path) => /\/save_\d\.json((\.daily)?\.bak)?$/.test(path);
function readAll(wanted) {
  const files = new Map(), broken = [];
  for (const slot of wanted.sort((a, b) => b.file.number - a.file.number)) {
    const { path, time } = slot.file, bytes = files.has(path) ? null : readBytes(slot);
    if (bytes) files.set(path, { path, time, bytes });
    else if (!files.has(path) && isCareer(path)) broken.push(slot);
    else free(slot);
  }
  for (const slot of broken) {
    const { path, time } = slot.file;
    files.has(path) ? free(slot) : files.set(path, { path, time, bytes: Uint8Array.of(0), broken: true });
  }
  return files;
}

// A header that can't be read tells no name. The menu's summary of a career tells that there was one.
function nameLost(lost) {
  const has = (path) => slots.some((slot) => slot.path === path);
  lost.sort((a, b) => b.handle.getSize() - a.handle.getSize());
  for (const { file } of slots.filter((slot) => slot.path.endsWith('.meta.json'))) {
    const career = file.path.replace('.meta.json', '');
    if (!lost.length || has(career)) continue;
    const slot = lost.shift();
    writeHeader(slot, { path: career, time: file.time, length: slot.handle.getSize() - HEADER, sum: -1, number: ++last });
  }
  lost.forEach(free);
}

async function open() {
  folder = await (await navigator.storage.getDirectory()).getDirectoryHandle('files', { create: true });
  const names = [];
  for await (const name of folder.keys()) names.push(name);
  // One that can't be opened must not hide the others.
  await Promise.all(names.map((name) => openSlot(name).catch((error) => console.warn('[Storage]', name, error.message))));
  for (const slot of slots) {
    slot.file = readHeader(slot);
    if (slot.file) slot.path = slot.file.path;
    last = Math.max(last, slot.file?.number || 0);
  }
  nameLost(slots.filter((slot) => !slot.file));
  const kept = slots.filter((slot) => slot.path), files = readAll(kept.filter((slot) => !isCopy(slot.path)));
  const waits = (slot) => isCopy(slot.path) && files.has(originalOf(slot.path)) && !files.get(originalOf(slot.path)).broken;
  const alone = readAll(kept.filter((slot) => isCopy(slot.path) && !waits(slot)));
  waiting = kept.filter(waits);
  for (let count = slots.filter((slot) => !slot.path).length; count < SPARE; ++count) await openSlot(`${names.length + count}-${Date.now()}`);
  return [...files.values(), ...alone.values()];
}

const readCopies = () => [...readAll(waiting).values()].map((copy) => ({ ...copy, of: originalOf(copy.path) }));

// The player can have the browser forget the site while he plays. What is held open then writes on into
// files that nobody will find again.
async function isStillThere(slot) {
  try {
    const now = await (await navigator.storage.getDirectory()).getDirectoryHandle('files');
    await now.getFileHandle(slot.name);
    return true;
  } catch { return false; }
}
async function beginAnew() {
  for (const slot of slots.splice(0)) slot.handle.close();
  begun.clear();
  await open();
}

// Files that are still being written, by their number. Each part goes into their slot as it comes: a page
// that is being left has little to say then, and nothing large is held here.
const begun = new Map();

async function begin() {
  const slot = slots.find((one) => !one.path) || await openSlot(`${slots.length}-${Date.now()}`);
  slot.path = NO_NAME;
  return { slot, length: 0, checksum: new Checksum(), failure: null };
}

function append(file, bytes) {
  if (file.failure) return;
  try {
    if (file.slot.handle.write(bytes, { at: HEADER + file.length }) < bytes.length) throw new Error('the storage is full');
    file.length += bytes.length;
    file.checksum.add(bytes);
  } catch (error) { file.failure = error; }
}

async function takePart({ part, length, of }) {
  if (!begun.has(of)) begun.set(of, await begin());
  append(begun.get(of), new Uint8Array(part, 0, length));
}

function drop(number) {
  if (begun.has(number)) free(begun.get(number).slot);
  begun.delete(number);
}

async function write({ write: path, time, parts, bytes, length = bytes?.length, keepAs = [] }) {
  const old = find(path), file = begun.get(parts) || await begin(), { slot } = file;
  begun.delete(parts);
  if (bytes) append(file, bytes);
  try {
    if (file.failure) throw file.failure;
    if (file.length !== length) throw new Error('a part is missing');
    writeHeader(slot, { path, time, length: file.length, sum: file.checksum.end(), number: ++last });
  } catch (error) {
    free(slot);
    throw error;
  }
  if (!old) return;
  try { await makeCopies(old, keepAs); } catch (error) { console.warn('[Storage] no copy of', path, error.message); }
}

// A version that another has replaced becomes the copies that the game wants. For the last of them a new
// header is enough.
async function makeCopies(old, copies) {
  const final = copies.pop(), bytes = copies.length && readBytes(old);
  for (const { path, time } of copies) if (bytes) await write({ write: path, time, bytes });
  final ? rename(old, final.path, final.time) : free(old);
}

function rename(slot, path, time = slot.file.time) {
  const old = find(path);
  writeHeader(slot, { ...slot.file, path, time, number: ++last });
  if (old && old !== slot) free(old);
}

async function copy({ copy: from, to, time }) {
  const slot = find(from), bytes = slot && readBytes(slot);
  if (!bytes) throw new Error('there is nothing to copy');
  await write({ write: to, time, bytes });
}

function move({ move: from, to }) {
  const slot = find(from);
  if (!slot) throw new Error('the file never arrived');
  rename(slot, to);
}

async function change(message) {
  if (message.write) await write(message);
  else if (message.copy) await copy(message);
  else if (message.move) move(message);
  else if (find(message.gone)) free(find(message.gone));
}

async function handle(message) {
  if (message.open || message.copies) {
    try { return message.open ? { files: await open() } : { copies: readCopies() }; } catch (error) { console.warn('[Storage]', error.message); }
    return message.open ? { files: null } : { copies: [] };
  }
  if (message.close) {
    for (const slot of slots) slot.handle.close();
    return { closed: true };
  }
  try {
    if (givenUp) throw new Error('another tab plays');
    // At once: the page may be gone before the browser has answered anything.
    let failure = null;
    try { await change(message); } catch (error) { failure = error; }
    if (!await isStillThere(slots[0])) {
      await beginAnew();
      return { lost: true };
    }
    if (failure) throw failure;
    return { number: message.number, stored: true };
  } catch (error) {
    console.warn('[Storage]', error.message);
    return { number: message.number, stored: false };
  }
}

// Another tab wants to play. The page closes the files itself; one that hangs would hold them for ever.
new BroadcastChannel('brisola').onmessage = () => setTimeout(() => {
  givenUp = true;
  for (const slot of slots.splice(0)) slot.handle.close();
}, 4000);

// One after the other, as they came.
let busy = Promise.resolve();
onmessage = ({ data }) => {
  busy = busy.then(async () => {
    if (data.part) {
      await takePart(data).catch((error) => console.warn('[Storage]', error.message));
      return postMessage({ spare: data.part }, [data.part]);
    }
    if (data.drop) return drop(data.drop);
    const answer = await handle(data);
    // Handed over, not copied: grown careers would hold up the start.
    postMessage(answer, [...answer.files || [], ...answer.copies || []].map(({ bytes }) => bytes.buffer));
  });
};
