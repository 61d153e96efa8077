// Careers of the game's first weeks lie in files of its own, not in the browser's database. They are read once, and go.
// Each of them holds one version of one file, between two headers that say the same.
const HEADER = 1024;

const getRoot = () => navigator.storage.getDirectory();

// Null where there is none, or the browser knows no such thing. Any other trouble must not hide the careers: with new
// ones in their places they would be gone.
export async function oldFolder() {
  try { return await (await getRoot()).getDirectoryHandle('files'); } catch (error) {
    if (['NotFoundError', 'SecurityError', 'TypeError'].includes(error.name)) return null;
    throw error;
  }
}

function sumOf(bytes) {
  const words = bytes.length & ~3;
  let sum = 0x811c9dc5;
  for (const word of new Uint32Array(bytes.slice(0, words).buffer)) sum = Math.imul(sum ^ word, 0x01000193);
  for (const byte of bytes.subarray(words)) sum = Math.imul(sum ^ byte, 0x01000193);
  return sum >>> 0;
}

const read = async (file, from, to) => new Uint8Array(await file.slice(from, to).arrayBuffer());

async function headerAt(file, at) {
  const header = await read(file, Math.max(at, 0), at + HEADER), end = header.indexOf(0, 4), text = header.subarray(4, end < 0 ? HEADER : end);
  if (header.length < HEADER || new DataView(header.buffer).getUint32(0) !== sumOf(text)) return null;
  const found = JSON.parse(new TextDecoder().decode(text));
  return found.length < 0 ? null : found;
}

async function bytesOf({ file, length, sum }) {
  const bytes = await read(file, HEADER, HEADER + length);
  return { bytes, isWhole: bytes.length === length && (sum < 0 || sumOf(bytes) === sum) };
}

// Without its first header a file may never have been finished: its bytes tell.
async function versionIn(handle) {
  const file = await handle.getFile(), first = await headerAt(file, 0), header = first || await headerAt(file, file.size - HEADER);
  const version = { ...header, file, name: handle.name };
  return first || (header && (await bytesOf(version)).isWhole) ? version : { name: handle.name, number: 0 };
}

// Each with a way to let it go.
export async function* oldFiles(folder) {
  // A tab that still has them open keeps them until it goes: the next start tries again.
  const versions = [], remove = (all) => Promise.allSettled(all.map(({ name }) => folder.removeEntry(name)));
  for await (const handle of folder.values()) {
    // One that can't be read stays, and must not hide the others.
    const version = await versionIn(handle).catch(() => versionIn(handle)).catch(() => null);
    if (version) versions.push(version);
  }
  versions.sort((a, b) => b.number - a.number);
  // A page that was killed may not have come to give the version before its other name.
  for (const { path, before } of versions) {
    const old = before && versions.find((one) => one.path === path && one.number === before.number);
    if (old) Object.assign(old, before, { number: Infinity });
  }
  versions.sort((a, b) => b.number - a.number);
  for (const path of new Set(versions.map((one) => one.path))) {
    const all = versions.filter((one) => one.path === path);
    if (!path) {
      await remove(all);
      continue;
    }
    // The newest whole version, or else the newest: the game sees for itself what it can't read.
    let found;
    for (const version of all) {
      const { bytes, isWhole } = await bytesOf(version).catch(() => bytesOf(version)).catch(() => ({}));
      if (bytes && (isWhole || !found)) found = { path, time: version.time, content: Math.random(), bytes: bytes.buffer };
      if (isWhole) break;
    }
    if (found) yield { ...found, letGo: () => remove(all) };
  }
  const root = await getRoot(), rest = [];
  for await (const name of root.keys()) if (name === 'files' || name.startsWith('opened-')) rest.push(name);
  await Promise.allSettled(rest.map((name) => root.removeEntry(name)));
}
