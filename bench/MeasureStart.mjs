// From opening the page a second time to the menu, on a phone with three grown careers; and what the first
// visit downloads.
import { readFile } from 'node:fs/promises';
import { gzipSync } from 'node:zlib';
import { chromium } from 'playwright-core';
import { executablePath, open, serve } from '../tests/browser/page.mjs';
import { conclude } from './SlowPage.mjs';

const SIZE_BUDGET = 12, TIME_BUDGET = 1500;

const names = Object.keys(JSON.parse(await readFile('build/site/files.json')));
const sizes = await Promise.all(names.map(async (name) => [name, gzipSync(await readFile(`build/site/${name}`)).length / 1e6]));
const download = sizes.reduce((sum, [, size]) => sum + size, 0);
for (const [name, size] of sizes.sort((a, b) => b[1] - a[1]).slice(0, 6)) console.log(`${name.padEnd(28)}${size.toFixed(2).padStart(8)} MB`);
console.log(`${'the whole game'.padEnd(28)}${download.toFixed(2).padStart(8)} MB of ${SIZE_BUDGET}, compressed`);

const { address, stop } = await serve('build/site');
const browser = await chromium.launch({ executablePath });
const page = await browser.newPage({ viewport: { width: 390, height: 844 }, deviceScaleFactor: 3 });
await open(page, address.replace('localhost', '127.0.0.1'));  // as from a host, not as a developer's
await page.evaluate(async () => { await navigator.serviceWorker.ready; });
await open(page);
// The menu shows what stands in the summaries. The careers themselves are only carried along.
await page.evaluate(async () => {
  const { FS, stateOf } = document.getElementById('game').game, names = [];
  const summary = { playerName: 'Luka Veresov', clubId: 'eng_1', positionId: 'st', season: 20, age: 36, week: 9, matches: 700, attributes: Array(20).fill(80) };
  const write = (name, text) => { FS.writeFile(`/data/${name}`, text); names.push(`/data/${name}`); };
  for (const slot of [1, 2, 3]) {
    for (const copy of ['', '.bak', '.daily.bak']) write(`save_${slot}.json${copy}`, `{"version":120,"x":"${'x'.repeat(4e6)}"}`);
    write(`save_${slot}.json.meta.json`, JSON.stringify(summary));
  }
  while (names.some((name) => stateOf(name))) await new Promise((done) => setTimeout(done, 50));
});
const devtools = await page.context().newCDPSession(page);
await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 });
let quickest = Infinity;
for (let start = 0; start < 6; ++start) {
  await page.reload({ waitUntil: 'commit' });
  const time = await page.evaluate(() => new Promise((done) => {
    const look = () => (document.querySelector('#game > .root > *') && !document.getElementById('loading') ? done(performance.now()) : requestAnimationFrame(look));
    look();
  }));
  console.log(`start ${start + 1}`.padEnd(28) + `${time.toFixed(0).padStart(8)} ms`);
  quickest = Math.min(quickest, time);
}
await browser.close();
stop();
conclude('From opening the page to the game', quickest, TIME_BUDGET);
if (download > SIZE_BUDGET) process.exitCode = 1;
