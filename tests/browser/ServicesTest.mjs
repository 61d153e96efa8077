// With addresses the game has services: it asks before it tells anything, and holds to the answer. They
// lead to a small server here, and stand in the game's package in place of the empty ones.
import { execFileSync } from 'node:child_process';
import { readFile } from 'node:fs/promises';
import { createServer } from 'node:http';
import { expect, flow, open, tap as touch, toSee } from './page.mjs';

const bundles = [];
const server = createServer((request, response) => {
  let text = '';
  request.on('data', (part) => { text += part; });
  request.on('end', () => { bundles.push(JSON.parse(text)); response.end(); });
});
await new Promise((resolve) => server.listen(0, 'localhost', resolve));

const NONE = '{"store":"","community":"","privacy":"","telemetry":""}';
const ours = JSON.stringify({ telemetry: `http://localhost:${server.address().port}`, store: '/s' });
const content = await readFile('build/site/brisola.data');
const place = content.indexOf(NONE);
expect(place > 0 && ours.length <= NONE.length, 'there is no room for the addresses');
content.write(ours.padEnd(NONE.length), place);
const pack = 'import lzma, sys; sys.stdout.buffer.write(lzma.compress(sys.stdin.buffer.read(), check=lzma.CHECK_CRC32, preset=0))';
const changed = execFileSync('python3', ['-c', pack], { input: content, maxBuffer: 1e7 });

// A browser to which the game is new, and stays so: a service worker would bring the package itself.
async function visit(browser, address, ahead = () => {}) {
  const context = await browser.newContext({ serviceWorkers: 'block', viewport: { width: 360, height: 640 }, hasTouch: true, isMobile: true, locale: 'ru-RU' });
  const page = await context.newPage();
  await context.route('**/brisola.data.xz', async (route) => { await ahead(page); await route.fulfill({ body: changed }); });
  bundles.length = 0;
  await open(page, address);
  return page;
}
const tap = (page, name) => touch(page.locator(`[data-name="${name}"]:visible`).last(), { timeout: 10_000 });
const leave = async (page) => { await page.goto('about:blank'); await page.waitForTimeout(500); };
const told = () => bundles.flatMap(({ events }) => events.map(({ name, texts }) => [name, ...texts.map(({ value }) => value)].join(' ')));

async function arrives(event) {
  for (const end = Date.now() + 10_000; Date.now() < end; await new Promise((next) => setTimeout(next, 50)))
    if (told().includes(event)) return;
  throw new Error(`"${event}" has not come, only: ${told().join(', ')}`);
}

await flow({
  'nothing is told before the answer, nor after a no': async ({ browser, address }) => {
    const page = await visit(browser, address);
    await page.waitForSelector('.page--consent');
    await leave(page);
    expect(!bundles.length, 'it did not wait for the answer');
    await open(page, address);
    await tap(page, 'consent-no');
    await tap(page, 'menu-settings');
    await leave(page);
    expect(!bundles.length, 'it told in spite of the no');
    await open(page, address);
    expect(!await page.locator('.page--consent').count(), 'it asks again');
    await page.context().close();
  },

  'what he has tapped before the game was there opens nothing over the question': async ({ browser, address }) => {
    const page = await visit(browser, address, (page) => page.locator('.ahead [data-name="menu-new"]').click());
    await tap(page, 'consent-no');
    await tap(page, 'menu-new');
    await page.context().close();
  },

  'a yes sends what waited, and the rest when the page is left': async ({ browser, address }) => {
    const page = await visit(browser, address);
    await tap(page, 'consent-yes');
    await arrives('screen_view menu');
    if (process.env.PICTURES) await toSee(page).then(() => page.screenshot({ path: `${process.env.PICTURES}/menu-services.png` }));
    const store = page.context().waitForEvent('page');
    await tap(page, 'menu-rate');
    await (await store).waitForURL(/\/s$/);
    await tap(page, 'menu-settings');
    await leave(page);
    await arrives('rate_opened');
    await arrives('screen_view settings');
    expect(told().filter((event) => event === 'screen_view consent').length === 1, 'what had waited came twice');
    await page.context().close();
  },
});
server.close();
