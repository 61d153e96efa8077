// Phones on their side, what only looks like one (a page that a keyboard has made flat), and low ones.
import { expect, flow, open, tap, toSee } from './page.mjs';

const named = (page, name) => page.locator(`[data-name="${name}"]:visible`).last();
const asksToTurn = (page) => page.locator('#upright').isVisible();

// A page of that size, on a screen that may be larger.
async function show(page, [width, height], [screenWidth, screenHeight] = [width, height]) {
  const browser = await page.context().newCDPSession(page);
  await browser.send('Emulation.setDeviceMetricsOverride',
    { width, height, screenWidth, screenHeight, deviceScaleFactor: 1, mobile: true });
}

const UPRIGHT = [390, 844], ON_ITS_SIDE = [844, 390];
async function timeRuns(page) {
  const left = () => page.locator('.decision__head').textContent(), before = await left();
  await page.waitForTimeout(1000);
  return await left() !== before;
}
async function turnThereAndBack(page) {
  await show(page, ON_ITS_SIDE);
  await page.waitForTimeout(100);
  expect(await asksToTurn(page), 'it is shown on its side');
  expect(!await timeRuns(page), 'his time for a decision runs out unseen');
  await show(page, UPRIGHT);
}

const steps = {};
for (const motion of ['no-preference', 'reduce'])
  steps[`a match waits for a phone on its side${motion === 'reduce' ? ', with motion off' : ''}`] = async ({ page, address }) => {
    await page.emulateMedia({ reducedMotion: motion });
    await open(page, `${address}/?match=play&seed=11&speed=3`);
    await tap(named(page, 'brief-ok'));
    await named(page, 'option-0').waitFor();
    await turnThereAndBack(page);
    expect(await timeRuns(page), 'the match stands still');
    await tap(named(page, 'match.moment'));
    await turnThereAndBack(page);
    expect(!await timeRuns(page), 'it goes on under what he reads');
    await tap(named(page, 'help-ok'));
    expect(await timeRuns(page), 'the match stands still after he has read');
  };

steps['every phone on its side is asked to turn'] = async ({ page }) => {
  const phones = { 'a small one': [[640, 280], [640, 360]], 'a large one': [[932, 400], [932, 430]],
    'an iPhone, whose screen never turns': [[844, 340], UPRIGHT], 'a small iPhone': [[568, 232], [320, 568]] };
  for (const [name, sizes] of Object.entries(phones)) {
    await show(page, ...sizes);
    expect(await asksToTurn(page), name);
  }
};

steps['a name can be typed wherever the keyboard makes the page flat'] = async ({ page, address }) => {
  const screens = { 'a phone': [[360, 560], [360, 230], [360, 640]], 'a tablet on its side': [[1280, 720], [1280, 390], [1280, 800]],
    'an open foldable': [[690, 700], [690, 400], [690, 829]] };
  for (const [name, [whole, left, screen]] of Object.entries(screens)) {
    await show(page, whole, screen);
    await open(page, `${address}/?page=creation?player`);
    await tap(named(page, 'first-name'));
    await show(page, left, screen);
    await toSee(page);
    await page.keyboard.press('Control+A');
    await page.keyboard.type('Luka');
    expect(await named(page, 'first-name').inputValue() === 'Luka', name);
  }
};

steps['every phone has room for who was on top, once'] = async ({ page, address }) => {
  for (const size of [UPRIGHT, [360, 640]]) {
    await show(page, size);
    await open(page, `${address}/?match=play&seed=11`);
    await tap(named(page, 'brief-ok'));
    await tap(page.locator('.tab:visible', { hasText: 'Статистика' }));
    expect(await page.locator('.momentum:visible').count() === 1, `${size}`);
  }
};

steps['an answer that has to be given in time is in view, also below the bars of a browser'] = async ({ page, address }) => {
  for (const [width, height] of [[375, 553], [390, 420]]) {
    await show(page, [width, height], UPRIGHT);
    await open(page, `${address}/?match=play&seed=11&speed=3`);
    await tap(named(page, 'brief-ok'));
    const { y } = await named(page, 'option-2').locator('.option__name').boundingBox();
    expect(y < height - 24, `${width}x${height}: the last one begins at ${y}`);
  }
};

steps['half a screen shows the way out of a career'] = async ({ page, address }) => {
  await show(page, [390, 420], UPRIGHT);
  await open(page, `${address}/?page=pause`);
  const { y, height } = await page.locator('.page--pause .card__move').boundingBox();
  expect(y + height < 420, `the last button ends at ${y + height}`);
};

steps['the last thing on a page stands above the gesture bar'] = async ({ page, address }) => {
  const browser = await page.context().newCDPSession(page);
  await browser.send('Emulation.setSafeAreaInsetsOverride', { insets: { bottom: 34 } });
  await open(page, `${address}/?page=person`);
  const last = page.locator('.page--person .row').last();
  await last.evaluate((row) => { row.closest('.scroll-view').scrollTop = 9999; });
  const { y, height } = await last.boundingBox();
  expect(y + height < UPRIGHT[1] - 33, `it ends at ${y + height}`);
};

steps['a mouse turns a page that scrolls as a whole in a low window'] = async ({ browser, address }) => {
  const page = await browser.newPage({ viewport: { width: 1366, height: 650 } });
  await open(page, `${address}/?page=offers&day=second`);
  const goesOn = (from) => page.waitForFunction((from) => document.querySelector('.page--offers').scrollTop > from, from, { timeout: 3000 });
  await page.mouse.move(100, 325);
  await page.mouse.wheel(0, 50);
  await goesOn(0);
  await page.mouse.click(683, 636);  // its arrow
  await goesOn(150);
};

await flow(steps, 'build/dev-site');
