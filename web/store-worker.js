// Writes the game's files to the browser's private storage, through files that are held open: opening
// one for each save would take several times as long.
//
// Each slot holds one game file behind a header. A new version goes into a free slot and counts from
// the moment that its header is whole; only then is the old one given up. So a file is always either as
// it was or as it is.
const HEADER = 1024, SPARE = 4;
const slots = [];
let folder, last = 0, givenUp = false, waiting = [];

// Word by word: byte by byte takes four times as long.
function checksum(bytes) {
  const whole = bytes.length >> 2;
  const words = bytes.byteOffset % 4 ? new Uint32Array(bytes.slice(0, whole * 4).buffer) : new Uint32Array(bytes.buffer, bytes.byteOffset, whole);
  let sum = 0x811c9dc5;
  for (let i = 0; i < whole; ++i) sum = Math.imul(sum ^ words[i], 0x01000193);
  for (let i = whole * 4; i < bytes.length; ++i) sum = Math.imul(sum ^ bytes[i], 0x01000193);
  return sum >>> 0;
}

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
const originalOf = (path) => path.replace(/(\.daily)?\.bak$/, '');

// The newest whole version of each file; what is older or broken gives up its slot.
function readAll(wanted) {
  const files = new Map();
  for (const slot of wanted.sort((a, b) => b.file.number - a.file.number)) {
    const { path, time } = slot.file, bytes = files.has(path) ? null : readBytes(slot);
    bytes ? files.set(path, { path, time, bytes }) : free(slot);
  }
  return files;
}

async function open() {
  folder = await (await navigator.storage.getDirectory()).getDirectoryHandle('files', { create: true });
  const names = [];
  for await (const name of folder.keys()) names.push(name);
  // One that can't be opened must not hide the others.
  await Promise.all(names.map((name) => openSlot(name).catch((error) => console.warn('[Storage]', name, error.message))));
  for (const slot of slots) {
    slot.file = readHeader(slot);
    slot.file ? slot.path = slot.file.path : free(slot);
    last = Math.max(last, slot.file?.number || 0);
  }
  const kept = slots.filter((slot) => slot.path), files = readAll(kept.filter((slot) => !isCopy(slot.path)));
  const waits = (slot) => isCopy(slot.path) && files.has(originalOf(slot.path));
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
  await open();
}

// Files that are still being written, by their number.
const parts = new Map();

function whole(number) {
  const list = parts.get(number) || [], bytes = new Uint8Array(list.reduce((sum, part) => sum + part.length, 0));
  let at = 0;
  for (const part of list) { bytes.set(part, at); at += part.length; }
  parts.delete(number);
  return bytes;
}

async function write({ write: path, time, parts: number, bytes = whole(number) }) {
  const old = find(path);
  const slot = slots.find((one) => !one.path) || await openSlot(`${slots.length}-${Date.now()}`);
  try {
    if (slot.handle.write(bytes, { at: HEADER }) < bytes.length) throw new Error('the storage is full');
    writeHeader(slot, { path, time, length: bytes.length, sum: checksum(bytes), number: ++last });
  } catch (error) {
    free(slot);
    throw error;
  }
  if (old) free(old);
}

function move({ move: from, to }) {
  const slot = find(from), old = find(to);
  if (!slot) throw new Error('the file never arrived');
  writeHeader(slot, { ...slot.file, path: to, number: ++last });
  if (old && old !== slot) free(old);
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
    if (!await isStillThere(slots[0])) {
      await beginAnew();
      return { lost: true };
    }
    if (message.write) await write(message);
    else if (message.move) move(message);
    else if (find(message.gone)) free(find(message.gone));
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
  if (data.part) return void (parts.get(data.of)?.push(data.part) || parts.set(data.of, [data.part]));
  if (data.drop) return void parts.delete(data.drop);
  busy = busy.then(async () => {
    const answer = await handle(data);
    // Handed over, not copied: grown careers would hold up the start.
    postMessage(answer, [...answer.files || [], ...answer.copies || []].map(({ bytes }) => bytes.buffer));
  });
};
