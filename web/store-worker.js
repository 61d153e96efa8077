// Keeps files in the browser's database. What they are for is the game's business.
//
// A file is its record: a time, and the number of its content, which copies share. All that changes at one moment is
// one transaction, there whole or not at all. Each looks first whose the files are, and after any trouble which there are.
import { readFirst } from './copies.js';
import { oldFiles, oldFolder } from './old-files.js';

const STORES = ['owner', 'files', 'contents'];
let database;
let me;  // this page's name, which lies beside the files
let before = null;  // the last page's, until mine is there: a full phone refuses it, but the careers are his
let contentOf = null;  // of each file, as the last change has left them
const old = new Map();  // old files that found no room
let without;  // names of files whose bytes the page doesn't want, if there are any

const warn = (error) => { console.warn('[Storage]', error.message); };
const sleep = (milliseconds) => new Promise((resolve) => { setTimeout(resolve, milliseconds); });

async function insist(action, tries) {
  for (;;) {
    try { return await action(tries); } catch (error) {
      warn(error);
      if (!--tries) throw error;
      await sleep(1000);
    }
  }
}

// ---- The database ----

// The browser may never answer. A phone that slept has not waited: its sleep is one late tick.
let silence = 0;
function inTime(work) {
  let isOver = false;
  const patience = async () => {
    for (silence = 0; !isOver; ++silence) {
      if (silence > 100) throw new Error('the storage does not answer');
      await sleep(100);
    }
  };
  return Promise.race([work, patience()]).finally(() => { isOver = true; });
}
const answerOf = (request) => new Promise((resolve, reject) => {
  request.onsuccess = () => { silence = 0; resolve(request.result); };
  request.onerror = (event) => {
    event.preventDefault();  // one that can't be read would take the others along
    reject(request.error);
  };
});

async function connect() {
  database?.close();
  const request = indexedDB.open('careers');  // as it is: a later version may have been here, and taken back
  request.onupgradeneeded = () => STORES.forEach((name) => request.result.createObjectStore(name));
  database = await inTime(answerOf(request));
  database.onversionchange = () => database.close();  // a later version of the game may want it otherwise
}

async function transact(mode, durability, act) {
  const transaction = database.transaction(STORES, mode, { durability }), end = new Promise((resolve, reject) => {
    transaction.oncomplete = resolve;
    // Where one file can't be read, Chromium gives up the whole reading at its end: the others have been read.
    transaction.onabort = () => (mode === 'readonly' ? resolve() : reject(transaction.error || new Error('the change was given up')));
  });
  const acted = act(...STORES.map((name) => transaction.objectStore(name))).then((result) => {
    // The page may be left just now, and its worker with it. But Firefox would keep the rest of a change whose bytes find
    // no room, and Safari may (WebKit's pull request 26176).
    if (durability === 'strict' && navigator.userAgent.includes('Chrome/')) transaction.commit();
    return result;
  }).catch((error) => {
    transaction.abort();
    throw error;
  });
  return inTime(Promise.all([acted, end])).then(([result]) => result);
}

const mapOf = (paths, records) => new Map(paths.map((path, i) => [path, records[i].content]));

// From now on only this page changes the files. Answers with the names that are taken.
async function claim(tries) {
  await connect();
  let moved;
  try {
    await transact('readwrite', 'relaxed', async (owner, files) => {
      const found = await Promise.all([owner.get(0), owner.getAllKeys(), files.getAllKeys(), files.getAll()].map(answerOf));
      [before, moved] = found;
      contentOf = mapOf(found[2], found[3]);
      owner.put(me, 0);
    });
    before = me;
  } catch (error) {
    // A storage that takes no page's name, as a full one, still shows its careers.
    if (!moved || (tries > 1 && error.name !== 'QuotaExceededError')) throw error;
  }
  return [...moved, ...contentOf.keys()];
}

// The browser may have forgotten the files. Then all of them must come, and until then none: they belong together.
async function change(changes, isAll) {
  const isFreeing = !changes.some(({ content }) => content);  // a full phone lets him delete, but write nothing
  const known = before === me ? contentOf : null;
  let answer = { stored: true }, after;
  contentOf = null;
  const refuse = (why) => { answer = why; throw new Error('the change was refused'); };
  try {
    await transact('readwrite', 'strict', async (owner, files, contents) => {
      const [last, paths, records] = await Promise.all([owner.get(0), files.getAllKeys(), ...known ? [] : [files.getAll()]].map(answerOf));
      if (last === undefined && before !== undefined && !isAll) refuse({ lost: true });
      if (last !== undefined && last !== me && last !== before) refuse({ closed: true });
      // On a full phone one can't leave its name, but delete.
      if (known && known.size !== paths.length) throw new Error('another page has deleted files');
      after = known ? new Map(known) : mapOf(paths, records);
      const there = new Set(after.values());
      for (const { path, content } of changes) content ? after.set(path, content) : after.delete(path);
      const wanted = new Set(after.values());
      for (const { content, bytes } of changes) if (bytes && !there.has(content)) {
        contents.put(bytes, content);
        there.add(content);
      }
      if ([...wanted].some((content) => !there.has(content))) refuse({ stored: false });  // its bytes were refused before
      for (const content of there) if (!wanted.has(content)) contents.delete(content);
      for (const { path, time, content, letGo } of changes) {
        content ? files.put({ time, content }, path) : files.delete(path);
        if (letGo) owner.put(me, path);  // an old file that was deleted since must not come back
      }
      if (last !== me && !isFreeing) owner.put(me, 0);
    });
  } catch (error) {
    if (answer.stored) throw error;
    return answer;
  }
  contentOf = after;
  if (!isFreeing) before = me;
  return answer;
}

// Of a file that can't be read now the game gets a text that it can't read: so it tells the player.
const readOnce = (isWanted) => transact('readonly', 'relaxed', async (_, files, contents) => {
  const [paths, records] = await Promise.all([files.getAllKeys(), files.getAll()].map(answerOf));
  return Promise.all(paths.map((path, i) => ({ path, ...records[i] })).filter(isWanted).map(async (file) => {
    const bytes = without?.test(file.path) ? null : await answerOf(contents.get(file.content)).catch(warn);
    return { ...file, bytes: new Uint8Array(bytes || 1), isUnread: !bytes };
  }));
});

// ---- What the page asks for ----

// The browser forgets a connection, as an iPhone's that needs its memory.
async function store(changes, isAll) {
  for (let tries = 5; tries; --tries) {
    try {
      const answer = await change(changes, isAll);
      if (answer.stored) for (const { path } of changes) {
        old.get(path)?.letGo();
        old.delete(path);
      }
      return answer;
    } catch (error) {
      warn(error);
      if (error.name === 'QuotaExceededError') break;
    }
    // Where it opens no more, the page begins another worker.
    await insist(connect, 5).catch(() => {
      postMessage({ isDead: true });
      return new Promise(() => {});
    });
  }
  return { stored: false };
}

// What one connection doesn't give comes over another, if at all. The rest is not read twice.
async function read(isWanted, tries = 5) {
  const found = await readOnce(isWanted).catch(warn), whole = (found || []).filter(({ isUnread, path }) => !isUnread || without?.test(path));
  if (!tries || whole.length === found?.length) return found;
  await sleep(200);
  await insist(connect, 3);
  const rest = await read((file) => isWanted(file) && !whole.some(({ path }) => path === file.path), tries - 1);
  return [...whole, ...rest];
}

// Handed over, not copied: grown careers would hold up the start.
const tell = (what, found) => postMessage({ [what]: found }, found.map(({ bytes }) => bytes.buffer));

// One after the other: a full phone has no room for all of them twice. What finds none stays where it is until it changes,
// and the game gets it all the same.
async function takeOver(folder, known) {
  for await (const file of oldFiles(folder)) {
    const isHere = known.includes(file.path) || (await change([file]).catch(warn))?.stored;
    isHere ? await file.letGo() : old.set(file.path, file);
  }
}

async function start() {
  const [folder, known] = await Promise.all([insist(() => inTime(oldFolder()), 3), insist(claim, 3)]);
  if (folder) await takeOver(folder, known);
  const [files, canWait] = await readFirst(read);
  const left = [...old.values()].map(({ path, time, content, bytes }) => ({ path, time, content, bytes: new Uint8Array(bytes), isOld: true }));
  tell('files', [...files, ...left]);
  return canWait;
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

async function hear({ page, open, unwanted, number, changes, isAll }) {
  me = page;
  if (open) {
    without = unwanted;
    const canWait = await start().catch(() => postMessage({ files: null }));
    return canWait && tell('copies', await read(canWait));
  }
  const wholes = changes.map(({ bytes, ...file }) => (bytes ? { ...file, bytes: joined(bytes) } : file)), answer = await store(wholes, isAll);
  // Their memory goes back to the page: here it is collected so late that the saves of a season were 140 MB.
  const spares = [...changes.flatMap(({ bytes }) => bytes || []), ...wholes.flatMap(({ bytes }) => bytes || [])];
  postMessage({ number, ...answer, spares }, spares);
}

// One after the other, as they came.
let busy = Promise.resolve();
onmessage = ({ data }) => { busy = busy.then(() => hear(data)).catch(warn); };
