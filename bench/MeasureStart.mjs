// From opening the page to the menu on a phone: the first time over 4G, and again with three grown careers; and
// what the first visit downloads.
import { once } from 'node:events';
import { readFile } from 'node:fs/promises';
import { createServer } from 'node:http';
import { gzipSync } from 'node:zlib';
import { launch, open } from '../tests/browser/page.mjs';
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

const browser = await launch();
async function phone(network) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, deviceScaleFactor: 3 }), page = await context.newPage();
  const devtools = await context.newCDPSession(page);
  if (network) await devtools.send('Network.emulateNetworkConditions', network);
  return { page, slowDown: () => devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 }) };
}

async function untilMenu(page, name) {
  const time = await page.evaluate(() => new Promise((done) => {
    const look = () => (document.querySelector('#game > .root > *') && !document.getElementById('loading') ? done(performance.now()) : requestAnimationFrame(look));
    look();
  }));
  console.log(name.padEnd(28) + `${time.toFixed(0).padStart(8)} ms`);
  return time;
}

// The quickest of several counts: the machine does other things too.
const first = [], again = [];
for (let visit = 1; visit <= 3; ++visit) {
  const { page, slowDown } = await phone(MOBILE);
  await slowDown();
  await page.goto(address, { waitUntil: 'commit' });
  first.push(await untilMenu(page, `first visit ${visit}`));
  await page.context().close();
}

const { page, slowDown } = await phone();
await open(page, address);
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
await slowDown();
for (let start = 1; start <= 6; ++start) {
  await page.reload({ waitUntil: 'commit' });
  again.push(await untilMenu(page, `start ${start}`));
}
await browser.close();
host.close();
conclude('From opening the page to the game', Math.min(...again), TIME_BUDGET);
const late = process.exitCode;
conclude('The same on the first visit over 4G', Math.min(...first), FIRST_BUDGET);
if (late || download > SIZE_BUDGET) process.exitCode = 1;
