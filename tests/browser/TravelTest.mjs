// A career goes to another phone as a file, and comes through a folder that stands for the cloud.
import { randomBytes } from 'node:crypto';
import { readFile } from 'node:fs/promises';
import { gzipSync } from 'node:zlib';
import { career, expect, flow, open, put, tap as touch } from './page.mjs';

const seasonOf = (page) => page.evaluate(() =>
  JSON.parse(document.getElementById('game').game.FS.readFile('/data/save_1.json', { encoding: 'utf8' })).career.season);

const tap = (page, name) => touch(page.locator(`[data-name="${name}"]:visible`).last(), { timeout: 10_000 });
const toTravel = async (page) => {
  await tap(page, 'menu-settings');
  await tap(page, 'travel');
};

async function send(page) {
  await toTravel(page);
  const coming = page.waitForEvent('download');
  await tap(page, 'travel-send');
  return readFile(await (await coming).path());
}
async function receive(page, buffer) {
  const asking = page.waitForEvent('filechooser');
  await tap(page, 'travel-receive');
  await (await asking).setFiles({ name: 'brisola.txt', mimeType: 'text/plain', buffer });
}

await flow({
  'a career goes to another phone and comes back': async ({ page, browser, address }) => {
    const now = Math.floor(Date.now() / 1000);
    await put(page, career(1, now - 500));
    await open(page);
    const out = await send(page);

    const context = await browser.newContext({ viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true, locale: 'ru-RU' });
    const other = await context.newPage();
    await open(other, address);
    await toTravel(other);
    await receive(other, Buffer.from('Привет, это не карьера'));
    await other.waitForSelector('[data-name="travel-status"]');
    await receive(other, out);
    await tap(other, 'offer-take');
    await other.waitForFunction(() => !document.querySelector('.page--career-offer'));
    expect(await seasonOf(other) === 1, 'the career has not come');
    await put(other, career(4, now - 100));
    await open(other);
    await other.waitForSelector('[data-name="menu-continue"]');
    const back = await send(other);
    await context.close();

    await put(page, career(2, now - 50));
    await open(page);
    await toTravel(page);
    await receive(page, back);
    await page.waitForSelector('.twin__phone');
    if (process.env.PICTURE) await page.waitForTimeout(800).then(() => page.screenshot({ path: process.env.PICTURE }));
    await tap(page, 'offer-take');
    await page.waitForFunction(() => !document.querySelector('.page--career-offer'));
    expect(await seasonOf(page) === 4, 'his answer came to nothing');
  },

  'a file that does not come from its cloud is not called damaged': async ({ page }) => {
    await toTravel(page);
    await page.evaluate(() => { Blob.prototype.arrayBuffer = async () => { throw new DOMException('', 'NotReadableError'); }; });
    await receive(page, Buffer.from('Brisola 1'));
    await page.getByText('brisola.txt — файл не читается').waitFor();
  },

  'a full phone says so, and nothing gives way': async ({ browser, address }) => {
    // Browsers pack what they store: only chance takes room.
    const now = Math.floor(Date.now() / 1000), fat = { ...career(9, now - 100), fat: randomBytes(2e6).toString('base64') };
    const record = gzipSync(JSON.stringify(fat)).toString('base64');
    const file = Buffer.from(`Brisola 1\nslot_1 ${now} Luka Veresov\n${record}\n`);
    // The browser remembers for a while how much room there was, and its own copy of the game would fill this.
    const context = await browser.newContext({ viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true, locale: 'ru-RU', serviceWorkers: 'block' });
    const page = await context.newPage(), phone = await context.newCDPSession(page), { origin } = new URL(address);
    await phone.send('Storage.overrideQuotaForOrigin', { origin, quotaSize: 2_000_000 });
    await open(page, address);
    await put(page, career(1, now - 500));
    await open(page);
    await toTravel(page);
    await receive(page, file);
    await tap(page, 'offer-take');
    await page.getByText('не хватило места').waitFor();
    expect(await seasonOf(page) === 1, 'his career is gone');
    await phone.send('Storage.overrideQuotaForOrigin', { origin });
    await tap(page, 'offer-understood');
    await receive(page, file);
    await tap(page, 'offer-take');
    await page.waitForFunction(() => !document.querySelector('.page--career-offer'));
    await open(page);
    expect(await seasonOf(page) === 9, 'there was room, and it has not come');
  },

  'a career comes back from the folder': async ({ page, context }) => {
    await context.addInitScript(() => {
      window.showDirectoryPicker = async () => (await navigator.storage.getDirectory()).getDirectoryHandle('cloud', { create: true });
    });
    await put(page, career(1, Math.floor(Date.now() / 1000) - 500));
    await open(page);
    await toTravel(page);
    await tap(page, 'cloud-signin');
    await page.waitForSelector('[data-name="cloud-upload"]');
    await tap(page, 'cloud-upload');
    await page.waitForFunction(() => /: 1$/.test(document.querySelector('[data-name="travel-status"]')?.innerText.trim()));
    // The phone loses the career and what it knew of the folder: another one has the same folder.
    await page.evaluate(async () => {
      const { game } = document.getElementById('game');
      const files = game.FS.readdir('/data').filter((name) => /^(save|settings|pref)/.test(name)).map((name) => '/data/' + name);
      for (const file of files) game.FS.unlink(file);
    });
    await page.waitForTimeout(1000);  // nobody says when a file is gone for good
    await open(page);
    await tap(page, 'offer-take');
    await page.waitForSelector('[data-name="menu-continue"]');
    expect(await seasonOf(page) === 1, 'the career has not come');

    await toTravel(page);
    await page.evaluate(async () => (await navigator.storage.getDirectory()).removeEntry('cloud', { recursive: true }));
    await tap(page, 'cloud-download');
    await page.getByText('проверь папку').waitFor();

    await open(page);
    await toTravel(page);
    await page.evaluate(() => { window.showDirectoryPicker = async () => { throw new DOMException('', 'AbortError'); }; });
    await tap(page, 'cloud-signin');
    await page.getByText('Выбрать папку').waitFor();
    await open(page);
    await toTravel(page);
    await page.getByText('Выбрать папку').waitFor({ timeout: 5000 });  // he wants none
  },
});
