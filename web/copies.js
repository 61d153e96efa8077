// Copies of saves come later: the game starts without them, unless they are all that is left of a career.

// `read` takes what is wanted of a file. Comes back with what a start needs, and with what can wait.
export async function readFirst(read) {
  const isCopy = ({ path }) => path.endsWith('.bak'), first = await read((file) => !isCopy(file));
  const canWait = (file) => isCopy(file) && first.some(({ path, isUnread }) => !isUnread && file.path.startsWith(path));
  return [[...first, ...await read((file) => isCopy(file) && !canWait(file))], canWait];
}
