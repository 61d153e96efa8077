// Firefox paints and keeps files in its own way: a match once stood still there, and nowhere else.
import { career, expect, firefox, flow, open, put, tap } from './page.mjs';

// This driver tells of no errors, so the page does, of its workers' too. A size that it hears a frame late is none.
const tellErrors = () => {
  for (const kind of ['error', 'unhandledrejection'])
    addEventListener(kind, ({ message, reason }) => {
      if (!message?.startsWith('ResizeObserver')) console.error('[Brisola]', message || reason);
    });
};

// It asks the player whether files may stay.
const hearAsking = () => { StorageManager.prototype.persist = async () => { window.asked = true; }; };

await flow({
  'a match moves in Firefox, and a career is there the next time': async ({ page, context, address, errors }) => {
    await context.addInitScript(tellErrors);
    await context.addInitScript(hearAsking);
    await open(page, `${address}/?match=play&seed=11`);
    await tap(page.locator('[data-name="brief-ok"]'));
    const pictures = await page.evaluate(async () => {
      const copy = new OffscreenCanvas(100, 100).getContext('2d', { willReadFrequently: true }), seen = new Set();
      for (const end = Date.now() + 20_000; seen.size < 10 && Date.now() < end;) {
        await new Promise(requestAnimationFrame);
        copy.clearRect(0, 0, 100, 100);
        for (const canvas of document.querySelectorAll('.pitch canvas')) copy.drawImage(canvas, 0, 0, 100, 100);
        const { data } = copy.getImageData(0, 0, 100, 100);
        if (data[3]) seen.add(data.join());  // there is grass
      }
      return seen.size;
    });
    expect(pictures === 10, ['the pitch is empty or stands still', ...new Set(errors)].join('\n'));

    expect(!await page.evaluate(() => window.asked), 'he is asked before there is anything to keep');
    await put(page, career(1, 1.7e9));
    await page.close();
    const next = await context.newPage();
    await open(next, address);
    await next.waitForSelector('[data-name="menu-continue"]');
    await next.waitForFunction(() => window.asked);
  },
}, 'build/dev-site', firefox);

await flow({
  'who forbids all cookies plays, and is told that nothing is kept': async ({ page, errors }) => {
    await page.getByText('карьера исчезнет вместе со страницей').waitFor();
    errors.length = 0;  // it logs what it was refused
  },
}, 'build/site', () => firefox({ 'network.cookie.cookieBehavior': 2 }));

await flow({
  'on a phone with larger letters names stay whole': async ({ page }) => {
    const cut = await page.locator('.fit').evaluateAll((all) => all.filter((node) => node.scrollWidth > node.clientWidth).map((node) => node.textContent));
    expect(!cut.length, `cut off: ${cut}`);
  },
}, 'build/site', () => firefox({ 'ui.textScaleFactor': 130, 'browser.display.os-zoom-behavior': 2 }));

// Room for a few saves, and none for the game's own files, which would come meanwhile.
await flow({
  'a save that finds no room in Firefox leaves the version before': async ({ page }) => {
    const stored = await page.evaluate(async () => {
      const { game } = document.getElementById('game');
      for (let version = 1; version < 50; ++version) {
        game.FS.writeFile('/data/career', new Uint8Array(2e6 + version * 1e5).fill(version).map((one, i) => (i ? Math.random() * 256 : one)));
        while (game.stateOf('/data/career') === 1) await new Promise(requestAnimationFrame);
        if (game.stateOf('/data/career')) return version - 1;
      }
    });
    expect(stored > 0, `${stored} were stored`);
    await open(page);
    const found = await page.evaluate(() => document.getElementById('game').game.FS.readFile('/data/career')[0]);
    expect(found === stored, `version ${stored} was stored, ${found} is there`);
  },
}, 'build/dev-site', () => firefox({ 'dom.quotaManager.temporaryStorage.fixedLimit': 60_000, 'dom.serviceWorkers.enabled': false }));
