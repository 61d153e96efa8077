// Keeps files in the browser's database. What they are for is the game's business.
//
// A file is its record: a time, and the number of its content, which copies share. All that changes at one moment is
// one transaction: it is there whole or not at all.
import { oldFiles, oldFolder } from './old-files.js';

const STORES = ['owner', 'files', 'contents'];
let me, database, files = new Map();
let before = null;  // whose the files were, until this page's name is there: a full phone refuses it, but the careers are his
let taken = [];  // paths of old files that have come here: one that was deleted since must not come back
const old = new Map();  // those that found no room
let isClosed = false;  // another page has had the files since, also should the browser forget them now
let isLost = false;  // the browser has forgotten everything, and the page has not heard it yet

const warn = (error) => { console.warn('[Storage]', error.message); };
const sleep = (milliseconds) => new Promise((resolve) => { setTimeout(resolve, milliseconds); });
// The browser may never answer. A phone that slept has not waited: its sleep is one late tick. Nor has who stands in a
// line that moves.
let answers = 0;
async function inTime(answer) {
  let left = 100, known = answers;
  const end = () => { left = 0; ++answers; }, silence = async () => {
    for (; left > 0; --left) {
      await sleep(100);
      if (left && known !== answers) [known, left] = [answers, 100];
    }
    throw new Error('the storage does not answer');
  };
  answer.then(end, end);
  return Promise.race([answer, silence()]);
}
const answerOf = (request) => inTime(new Promise((resolve, reject) => {
  request.onsuccess = () => resolve(request.result);
  request.onerror = () => reject(request.error);
}));
const endOf = (transaction) => inTime(new Promise((resolve, reject) => {
  transaction.oncomplete = resolve;
  transaction.onabort = () => reject(transaction.error || new Error('the change was given up'));
}));
function begin(durability = 'strict') {
  const transaction = database.transaction(STORES, 'readwrite', { durability }), end = endOf(transaction);
  end.catch(() => {});  // who waits for it hears it
  return [end, ...STORES.map((name) => transaction.objectStore(name))];
}

// True when another page has had the files since. At its start they become this one's, and it leaves its name there.
async function open(isStart, isNamed = isStart) {
  database?.close();
  const request = indexedDB.open('careers', 1);
  request.onupgradeneeded = () => STORES.forEach((name) => request.result.createObjectStore(name));
  database = await answerOf(request);
  const [end, owner, records] = begin('relaxed'), last = await answerOf(owner.get(0));
  if (!isStart && last === undefined && before !== undefined) isLost = true;
  else if (!isStart && last !== me && last !== before) return true;
  if (isStart || isLost) before = last;
  const [paths, found, known] = await Promise.all([records.getAllKeys(), records.getAll(), owner.getAllKeys()].map(answerOf));
  if (isNamed) owner.put(me, 0);  // the last: should there be no room, that is what is heard
  await end;
  files = new Map(paths.map((path, i) => [path, found[i]]));
  taken = known;
  if (isNamed) before = me;
  return false;
}

// Without its name.
function openFull(error) {
  if (error.name !== 'QuotaExceededError') throw error;
  return open(true, false);
}

const contentsOf = (all) => new Set([...all.values()].map(({ content }) => content));

async function change(changes) {
  const isFreeing = !changes.some(({ content }) => content);  // a full phone lets him delete, but write nothing
  const [end, owner, records, contents] = begin(), known = contentsOf(files), after = new Map(files);
  for (const { path, time, content } of changes) content ? after.set(path, { time, content }) : after.delete(path);
  const wanted = contentsOf(after);
  owner.get(0).onsuccess = ({ target: { result, transaction } }) => {
    const isOurs = result === me || result === before;
    isClosed ||= !isOurs && result !== undefined;
    if (!isOurs) return transaction.abort();
    if (result !== me && !isFreeing) owner.put(me, 0);
    for (const { path, content, bytes, letGo } of changes) {
      if (bytes && !known.has(content)) contents.put(bytes, content);
      if (bytes) known.add(content);
      if (letGo) owner.put(me, path);
    }
    if ([...wanted].some((content) => !known.has(content))) return transaction.abort();  // its bytes were refused
    for (const { path } of changes) after.has(path) ? records.put(after.get(path), path) : records.delete(path);
    for (const content of known) if (!wanted.has(content)) contents.delete(content);
    transaction.commit();
  };
  await end;
  files = after;
  if (!isFreeing) before = me;
  for (const { path } of changes) if (old.has(path)) {
    old.get(path).letGo();
    old.delete(path);
  }
}

async function insist(action, tries) {
  for (;;) {
    try { return await action(); } catch (error) {
      warn(error);
      if (!--tries) throw error;
      await sleep(1000);
    }
  }
}

// Where it opens no more, the page begins another worker.
const openAgain = () => insist(() => open(false), 5).catch(() => {
  postMessage({ isDead: true });
  return new Promise(() => {});
});

// The connection can be lost, as a phone's that needs its memory, and all files with it: the browser forgets the site.
async function store(changes) {
  for (let tries = 2; tries && !isLost; --tries) {
    try {
      await change(changes);
      return { stored: true };
    } catch (error) { warn(error); }
    if (isClosed || await openAgain()) return { closed: true };
  }
  const answer = { stored: false, lost: isLost };
  isLost = false;
  return answer;
}

const contentsNow = () => database.transaction('contents').objectStore('contents');
// Of a file that can't be read now the game gets a text that it can't read: so it tells the player.
async function read(path, contents) {
  const { time, content } = files.get(path), file = { path, time, content };
  try {
    const bytes = await answerOf(contents.get(content));
    if (!bytes) throw new Error(`the bytes of ${path} are gone`);
    return { ...file, bytes: new Uint8Array(bytes) };
  } catch (error) {
    warn(error);
    return { ...file, bytes: Uint8Array.of(0), isUnread: true };
  }
}

// All at once is quicker, but one that can't be read takes the others along.
async function readAll(paths) {
  const contents = contentsNow();
  let found = await Promise.all(paths.map((path) => read(path, contents)));
  for (let tries = 2; tries && found.some(({ isUnread }) => isUnread); --tries) {
    await insist(() => open(false), 3);
    found = await Promise.all(found.filter(({ path }) => files.has(path)).map((file) => (file.isUnread ? read(file.path, contentsNow()) : file)));
  }
  return found;
}

// Handed over, not copied: grown careers would hold up the start.
const tell = (what, found) => postMessage({ [what]: found }, found.map(({ bytes }) => bytes.buffer));

// One after the other: a full phone has no room for all of them twice. What finds none stays where it is until it changes,
// and the game gets it all the same.
async function takeOver(folder) {
  for await (const file of oldFiles(folder)) {
    try {
      if (!taken.includes(file.path) && !files.has(file.path)) await change([file]);
      await file.letGo();
    } catch (error) {
      warn(error);
      old.set(file.path, file);
    }
  }
}

// Answers with what can come later: copies of whole files. The game starts without them.
async function start() {
  const [folder] = await Promise.all([insist(() => inTime(oldFolder()), 3), insist(() => open(true).catch(openFull), 3)]);
  if (folder) await takeOver(folder);
  const left = [...old.values()].map(({ path, time, content, bytes }) => ({ path, time, content, bytes: new Uint8Array(bytes), isOld: true }));
  const paths = [...files.keys()], copies = paths.filter((path) => path.endsWith('.bak'));
  const first = await readAll(paths.filter((path) => !copies.includes(path)));
  const canWait = (copy) => first.some(({ path, isUnread }) => !isUnread && copy.startsWith(path));
  tell('files', [...left, ...first, ...await readAll(copies.filter((path) => !canWait(path)))]);
  return copies.filter(canWait);
}

function joined(parts) {
  const bytes = new Uint8Array(parts.reduce((length, part) => length + part.byteLength, 0));
  let at = 0;
  for (const part of parts) {
    bytes.set(new Uint8Array(part), at);
    at += part.byteLength;
  }
  return bytes.buffer;  // one value is stored and read in half the time that many take
}

async function hear({ page, open, number, changes }) {
  me = page;
  if (open) {
    const copies = await start().catch(() => postMessage({ files: null }));
    return copies && tell('copies', await readAll(copies));
  }
  const wholes = changes.map(({ bytes, ...file }) => (bytes ? { ...file, bytes: joined(bytes) } : file)), answer = await store(wholes);
  // Their memory goes back to the page: here it is collected so late that the saves of a season were 140 MB.
  const spares = [...changes.flatMap(({ bytes }) => bytes || []), ...wholes.flatMap(({ bytes }) => bytes || [])];
  postMessage({ number, ...answer, spares }, spares);
}

// One after the other, as they came.
let busy = Promise.resolve();
onmessage = ({ data }) => { busy = busy.then(() => hear(data)).catch(warn); };
