// From opening the page to the menu on a phone: the first time over 4G, and each evening with three grown careers; and
// what the first visit downloads.
import { once } from 'node:events';
import { mkdtemp, readFile, rm } from 'node:fs/promises';
import { createServer } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import { launch, open, openBrowser } from '../tests/browser/page.mjs';
import { conclude } from './SlowPage.mjs';

const SIZE_BUDGET = 9, FIRST_BUDGET = 5000, TIME_BUDGET = 1500;
const MOBILE = { offline: false, latency: 100, downloadThroughput: 9e6 / 8, uploadThroughput: 3e6 / 8 };
const TYPES = { html: 'text/html', js: 'text/javascript', css: 'text/css', svg: 'image/svg+xml', wasm: 'application/wasm' };

// A host that packs what it sends, as they do.
const files = JSON.parse(await readFile('build/site/files.json'));
const names = [...Object.keys(files).filter((name) => !files[`${name}.xz`]), 'files.json', 'sw.js'];
const site = new Map(await Promise.all(names.map(async (name) => [`/${name}`, gzipSync(await readFile(`build/site/${name}`))])));
const host = createServer(({ url }, response) => {
  const name = url === '/' ? '/index.html' : url.replace(/\?.*/, ''), type = TYPES[name.split('.').pop()] || 'application/octet-stream';
  response.writeHead(site.has(name) ? 200 : 404, { 'Content-Type': type, 'Content-Encoding': 'gzip', 'Cache-Control': 'no-cache' });
  response.end(site.get(name));
}).listen(0, '127.0.0.1');
await once(host, 'listening');
const address = `http://127.0.0.1:${host.address().port}/`;

const sizes = [...site].map(([name, { length }]) => [name.slice(1), length / 1e6]).sort((a, b) => b[1] - a[1]);
const download = sizes.reduce((sum, [, size]) => sum + size, 0);
for (const [name, size] of sizes.slice(0, 6)) console.log(`${name.padEnd(28)}${size.toFixed(2).padStart(8)} MB`);
console.log(`${'the whole game'.padEnd(28)}${download.toFixed(2).padStart(8)} MB of ${SIZE_BUDGET}, compressed`);

const SCREEN = { viewport: { width: 390, height: 844 }, deviceScaleFactor: 3 };
async function slowDown(page, network) {
  const devtools = await page.context().newCDPSession(page);
  if (network) await devtools.send('Network.emulateNetworkConditions', network);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 });
}

async function untilMenu(page, name) {
  await page.goto(address, { waitUntil: 'commit' });
  const [time, seen] = await page.evaluate(() => new Promise((done) => {
    let seen;
    const look = () => {
      if (document.querySelector('.page--menu')) seen ||= performance.now();
      if (document.querySelector('#game > .root > *') && !document.getElementById('loading')) done([performance.now(), seen]);
    };
    look();
    new MutationObserver(look).observe(document, { childList: true, subtree: true });
  }));
  console.log(name.padEnd(28) + `${time.toFixed(0).padStart(8)} ms, the menu is seen after ${seen.toFixed(0)}`);
  return time;
}

// The quickest of several counts: the machine does other things too.
const first = [], again = [], browser = await launch();
for (let visit = 1; visit <= 3; ++visit) {
  const context = await browser.newContext(SCREEN), page = await context.newPage();
  await slowDown(page, MOBILE);
  first.push(await untilMenu(page, `first visit ${visit}`));
  await context.close();
}
await browser.close();

// A reload finds the program compiled and the sound opened. Each evening the browser has just been opened, too.
const folder = await mkdtemp(join(tmpdir(), 'start-'));
async function evening(live) {
  const context = await openBrowser(folder, SCREEN);
  await live(context.pages()[0]);
  await context.close();
}
await evening(async (page) => {
  await open(page, address);
  await page.evaluate(async () => { await navigator.serviceWorker.ready; });
});
// The menu shows what stands in the summaries. The careers themselves are only carried along.
const fill = async () => {
  const { FS, stateOf } = document.getElementById('game').game, names = [];
  const summary = { playerName: 'Luka Veresov', clubId: 'eng_1', positionId: 'st', season: 20, age: 36, week: 9, matches: 700, attributes: Array(20).fill(80) };
  const write = (name, text) => { FS.writeFile(`/data/${name}`, text); names.push(`/data/${name}`); };
  for (const slot of [1, 2, 3]) {
    for (const copy of ['', '.bak', '.daily.bak']) write(`save_${slot}.json${copy}`, `{"version":120,"x":"${'x'.repeat(4e6)}"}`);
    write(`save_${slot}.json.meta.json`, JSON.stringify(summary));
  }
  while (names.some((name) => stateOf(name))) await new Promise((done) => setTimeout(done, 50));
};
await evening(async (page) => {
  await open(page, address);
  await page.evaluate(fill);
});
for (let start = 1; start <= 6; ++start) await evening(async (page) => {
  await slowDown(page);
  again.push(await untilMenu(page, `evening ${start}`));
});
await rm(folder, { recursive: true });
host.close();
conclude('From opening the page to the game', Math.min(...again), TIME_BUDGET);
const late = process.exitCode;
conclude('The same on the first visit over 4G', Math.min(...first), FIRST_BUDGET);
if (late || download > SIZE_BUDGET) process.exitCode = 1;
