// Makes the file that the game makes of his careers (src/Save/CareerFile.h), where the game doesn't open any more.
import { gzipSync } from './fflate.js';
import { asBase64 } from './phone.js';

const COPIES = ['.tmp', '.bak', '.daily.bak'];  // what can stand in for a damaged file (src/Save/SlotFiles.cpp)

const textOf = ({ bytes }) => new TextDecoder().decode(bytes);
const read = (file) => { try { return JSON.parse(textOf(file)); } catch { return null; } };
const isCareer = (file) => { const save = read(file); return Boolean(save?.career?.clubId && save.player?.positionId); };

// Its name and its text; null when there is nothing to take along.
export async function careersFile(files) {
  const find = (name) => files.find(({ path, bytes }) => path === `/data/${name}` && bytes.length);
  // As it lies there; where the game couldn't read it, also the newest whole copy.
  const open = (name, isWhole) => {
    const file = find(name);
    if (file && isWhole(file)) return [file];
    const copies = COPIES.map((copy) => find(name + copy)).filter((copy) => copy && isWhole(copy));
    return [file, copies.sort((a, b) => b.time - a.time)[0]].filter(Boolean);
  };
  const records = [1, 2, 3].flatMap((slot) => open(`save_${slot}.json`, isCareer).map((file) => ({ ...file, name: `slot_${slot}` })));
  const [achievements, hall] = ['achievements.json', 'hall.json'].map((name) => open(name, read).map(textOf).pop() || '');
  if (achievements || hall) records.push({ name: 'album', time: 0, bytes: new TextEncoder().encode(JSON.stringify({ achievements, hall })) });
  let text = 'Brisola 1\n';
  for (const { name, time, bytes } of records) text += `${name} ${Math.floor(time / 1000)} \n${await asBase64(gzipSync(bytes))}\n\n`;
  return records.length ? [`brisola-${new Date().toLocaleDateString('sv')}.txt`, text] : null;  // in Sweden a date begins with its year
}
