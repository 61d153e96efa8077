// What the flows in the browser share: a server for the built page, Chromium, and a way to say what holds.
import { spawn } from 'node:child_process';
import { existsSync } from 'node:fs';
import { once } from 'node:events';
import { resolve } from 'node:path';
import { fileURLToPath } from 'node:url';
import playwright, { chromium } from 'playwright-core';

const root = fileURLToPath(new URL('../../', import.meta.url));
export const executablePath = process.env.CHROMIUM ||
  ['/usr/bin/chromium', '/usr/bin/chromium-browser', '/usr/bin/google-chrome'].find(existsSync);

export async function serve(folder = 'build/site') {
  if (!existsSync(resolve(root, folder))) throw new Error(`${folder} is missing: ./test builds it`);
  const server = spawn('python3', ['tools/serve', folder, String(8200 + process.pid % 700)], { cwd: root });
  for (let said = ''; ;) {
    const [text] = await once(server.stdout, 'data');
    said += text;
    const address = /http:\/\/localhost:\d+/.exec(said);
    if (address) return { address: address[0], stop: () => server.kill() };
  }
}

export const launch = () => chromium.launch({ executablePath });
export const firefox = (settings) => playwright._bidiFirefox.launch({
  executablePath: '/usr/bin/firefox-esr',
  // Copying what a worker paints, as only a test does, now and then waits for nothing: ten seconds, if left alone.
  firefoxUserPrefs: { 'gfx.offscreencanvas.snapshot-timeout-ms': 1000, ...settings },
});
const withFolders = new Set();
// A browser with a folder of its own, which outlives it: private windows keep nothing on the disk.
export async function openBrowser(folder, settings = {}) {
  const context = await chromium.launchPersistentContext(folder, { executablePath, locale: 'ru-RU', ...settings });
  withFolders.add(context);
  return context;
}

export async function killBrowser(context, page) {
  const gone = once(context, 'close');
  const session = await context.newCDPSession(page);
  session.send('Browser.crash').catch(() => {});
  await gone;
}

// The page goes without a goodbye, and the game is opened in another. That one comes only now: in one that
// was there before, the browser may wait for the service worker that went with the page.
export async function crash(page, address) {
  const context = page.context();
  page.on('crash', () => {});
  await page.goto('chrome://crash').catch(() => {});
  await page.close();
  await context.clearCookies();  // after two such crashes the game would open in safe mode (web/starts.js)
  const next = await context.newPage();
  await open(next, address);
  return next;
}

// Opens the game, or opens it again. A busy machine takes its time for that, after a crash above all.
export const PATIENT = { timeout: 120_000 };
export async function open(page, address = null) {
  if (address) await page.goto(address, PATIENT);
  else await page.reload(PATIENT);
  await page.waitForSelector('#loading, .ahead', { state: 'detached', ...PATIENT });
  await toSee(page);
}

// As a player taps: he sees the thing first. Sooner, no finger is heard.
export const toSee = (page) => page.waitForTimeout(350);
export async function tap(thing, options) {
  await thing.waitFor(options);
  await toSee(thing.page());
  await thing.click(options);
}

// Real touches on one spot, a thing or a point, a tenth of a second from each to the next.
export async function touch(page, thing, times = 2) {
  const at = thing.boundingBox ? await middleOf(thing) : thing;
  const browser = await page.context().newCDPSession(page);
  const began = performance.now();
  for (let i = 0; i < times; ++i) {
    if (i) await page.waitForTimeout(70);
    await browser.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [at] });
    await page.waitForTimeout(20);
    await browser.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  }
  touch.wasSlow ||= performance.now() - began > 250;
  await browser.detach();
}
async function middleOf(thing) {
  await thing.click({ trial: true });  // it stands still
  const { x, y, width, height } = await thing.boundingBox();
  return { x: x + width / 2, y: y + height / 2 };
}
// On a machine with too much to do the last touch may come when the game hears fingers again. That says
// nothing about a quick thumb: the step begins anew.
export const withAQuickThumb = (step) => async (given) => {
  for (let tries = 1; ; ++tries) {
    touch.wasSlow = false;
    try { return await step(given); } catch (error) { if (!touch.wasSlow || tries === 15) throw error; }
    await open(given.page, given.address);
  }
};

// What lies on top, for whoever looks into a failure. A page that hangs doesn't answer.
const textOf = (page) => Promise.race([
  page.evaluate(() => ([...document.querySelectorAll('.root > *')].at(-1) || document.body).innerText.slice(0, 500)).catch(String),
  new Promise((done) => setTimeout(done, 3000, 'nothing that can be read')),
]);

// Each flow is a list of named steps; one line tells how each ended, and what it has opened is
// closed. SCREEN=360x640 tries a smaller phone.
export async function flow(steps, folder, start = launch) {
  const [width, height] = (process.env.SCREEN || '390x844').split('x').map(Number);
  const { address, stop } = await serve(folder);
  const browser = await start();
  let failed = 0;
  for (const [name, step] of Object.entries(steps)) {
    const context = await browser.newContext({
      viewport: { width, height }, deviceScaleFactor: 2, hasTouch: true, isMobile: true, locale: 'ru-RU',
    });
    const page = await context.newPage();
    const errors = [];
    page.on('pageerror', (error) => errors.push(error.stack || error.message));
    page.on('console', (message) => { if (message.text().startsWith('[Brisola]')) errors.push(message.text()); });  // it has stopped
    try {
      await open(page, address);
      await step({ page, context, browser, address, errors });
      if (errors.length) throw new Error(errors.join('\n'));
      console.log(`ok ${name}`);
    } catch (error) {
      ++failed;
      console.log(`not ok ${name}\n${error.stack}`);
      for (const one of browser.contexts().flatMap((open) => open.pages())) console.log('A page shows:', await textOf(one));
    }
    // A browser that a failure has left open would keep its folder, and this program from ending.
    for (const left of [...browser.contexts(), ...withFolders]) await left.close().catch(() => {});
    withFolders.clear();
  }
  await browser.close();
  stop();
  process.exitCode = failed ? 1 : 0;
}

// Opens page after page of the developers' list, and tells what `look` finds wrong on them.
export async function lookAtAll(page, address, errors, look) {
  await page.emulateMedia({ reducedMotion: 'reduce' });  // everything stands where it ends
  await open(page, address);
  await page.waitForSelector('.row');
  const names = await page.locator('.row').allTextContents();
  expect(names.length > 5, 'no pages are listed');
  const wrong = new Set();
  for (let i = 0; i < names.length; ++i) {
    if (names[i].startsWith('developer')) continue;  // no player reads it
    // The list lies under the page that is open.
    await page.evaluate((i) => document.querySelector('.screen').querySelectorAll('.row')[i].click(), i);
    await page.waitForTimeout(150);
    for (const fault of await look()) wrong.add(`${names[i]} ${fault}`);
    if (errors.length) throw new Error(`${names[i]}: ${errors.join('\n')}`);
  }
  expect(!wrong.size, [...wrong].join('\n'));
}

// The game's time is the time of its frames. While the page `rushes`, they come as fast as they are drawn.
export function letTimeRush() {
  const frame = window.requestAnimationFrame.bind(window), { port1, port2 } = new MessageChannel();
  let due = null, ahead = 0;
  port2.onmessage = () => { const next = due; due = null; next(performance.now() + (ahead += 50)); };
  window.requestAnimationFrame = (next) => {
    if (!window.rushes) return frame((time) => next(time + ahead));
    due = next;
    port1.postMessage(0);
  };
}

// Taps what a player taps who takes whatever comes, until `wanted` shows. Tells what he tapped.
export async function live({ wanted, answers }) {
  const seen = (selector) => {
    if (document.querySelector('.root > .closing')) return null;  // it lies over all pages
    const top = [...document.querySelectorAll('.root > :is(.page, .overlay)')].at(-1);
    return [...top.querySelectorAll(selector)].find((one) => one.getClientRects().length && !one.disabled);
  };
  const tapped = {};
  window.rushes = true;
  // A slow machine may take minutes, but something happens all the time: there is an answer to give, or the
  // clock of a match moves. Nor does a season need so many taps.
  const patience = () => Date.now() + 40_000;
  for (let end = patience(), taps = 0, clock = ''; !seen(wanted) && Date.now() < end && taps < 4000;) {
    const answer = answers.find(seen), now = seen('.match-clock')?.textContent;
    if (now !== clock) end = patience();
    clock = now;
    if (answer) {
      seen(answer).click();
      tapped[answer] = (tapped[answer] || 0) + 1;
      end = patience();
      ++taps;
    }
    await new Promise((done) => setTimeout(done, 5));
  }
  window.rushes = false;
  tapped.arrived = !!seen(wanted);
  return tapped;
}

// Whether all that the game has written is safe. Called in the page.
export const isKept = () => {
  const { FS, stateOf } = document.getElementById('game').game;
  return FS.readdir('/data').every((name) => !stateOf(`/data/${name}`));
};

// The least that the game takes for a career, and how it gets there.
export const career = (season, moment) => ({
  version: 120, lastSaveUnixTime: moment,
  player: { firstName: 'Luka', lastName: 'Veresov', positionId: 'st', portraitId: 5, shirtNumber: 9, ageYears: 18, attributes: Array(20).fill(50) },
  career: { clubId: 'vestmar', careerUid: 'luka', season, week: 3 },
});
export const put = (page, save) => page.evaluate(async (save) => {
  const { game } = document.getElementById('game'), time = save.lastSaveUnixTime * 1000;
  game.FS.writeFile('/data/save_1.json', JSON.stringify(save));
  game.FS.utime('/data/save_1.json', time, time);
  while (game.stateOf('/data/save_1.json')) await new Promise(requestAnimationFrame);
}, save);

// Writes a name with a finger.
export async function sign(page) {
  const pad = await page.locator('.sign__ink').boundingBox();
  await page.mouse.move(pad.x + 40, pad.y + 90);
  await page.mouse.down();
  for (let i = 0; i <= 20; ++i) await page.mouse.move(pad.x + 40 + i * 11, pad.y + 75 + 35 * Math.sin(i));
  await page.mouse.up();
}

// Whether the page can have the game's letters, shown yet or not.
export const hasFonts = (page) => page.evaluate(async () =>
  (await document.fonts.load('16px "Sofia Sans Variable"', 'Гол')).length === 1);

export function expect(holds, what) {
  if (!holds) throw new Error(what);
}
