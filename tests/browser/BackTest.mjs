// The browser's own back button, which an extension presses here: it passes over steps that a page has added to its
// history without a touch, and `page.goBack()` never does.
import { mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, flow, open, openBrowser, tap } from './page.mjs';

const folder = await mkdtemp(join(tmpdir(), 'brisola-')), buttons = join(folder, 'buttons');
await mkdir(buttons);
await writeFile(join(buttons, 'worker.js'), '');
await writeFile(join(buttons, 'manifest.json'),
  JSON.stringify({ manifest_version: 3, name: 'buttons', version: '1', background: { service_worker: 'worker.js' } }));

// What `page` is asked counts as a touch: between two presses only `shows` looks.
async function openWithButtons() {
  const context = await openBrowser(join(folder, 'browser'), {
    args: [`--load-extension=${buttons}`, '--disable-features=DisableLoadExtensionCommandLineSwitch'],
    ignoreDefaultArgs: ['--disable-extensions'],
  });
  const extension = context.serviceWorkers()[0] || await context.waitForEvent('serviceworker');
  const page = context.pages()[0];
  let looker = await context.newCDPSession(page);
  const press = (button) => extension.evaluate((button) => chrome.tabs[button](), button);
  const shows = async (text) => {
    const expression = `[...document.querySelectorAll('.root > *')].filter((one) => one.getClientRects().length).at(-1)?.innerText || location.href`;
    let seen = '';
    for (const end = Date.now() + 10_000; !seen.includes(text) && Date.now() < end;) {
      await new Promise((done) => setTimeout(done, 100));
      seen = (await looker.send('Runtime.evaluate', { expression })).result.value.toLowerCase().replace(/\s+/g, ' ');
    }
    expect(seen.includes(text), `not "${text}", but: ${seen.slice(0, 200)}`);
  };
  // As a phone does that needs its memory. The tab comes back when he looks at it.
  const putAway = async () => {
    const other = await context.newPage(), comes = context.waitForEvent('page');
    await extension.evaluate(async () => {
      const [tab] = await chrome.tabs.query({ index: 0 }), { id } = await chrome.tabs.discard(tab.id);
      await chrome.tabs.update(id, { active: true });
    });
    const back = await comes;
    await other.close();
    looker = await context.newCDPSession(back);
    return back;
  };
  return { page, press, shows, putAway };
}

await flow({
  'steps back without a touch between them stay in the game': async ({ address }) => {
    const { page, press, shows } = await openWithButtons();
    await page.goto(`${address}/manifest.webmanifest`);
    await open(page, address);
    const next = () => tap(page.locator('.foot .card__move:visible').last());
    await tap(page.locator('[data-name="menu-new"]'));
    await next();
    await next();
    for (const place of ['3 / 5', '2 / 5', '1 / 5', 'настройки', 'выйти из игры?']) {
      await shows(place);
      await press('goBack');
    }
    await shows('настройки');
    await press('goForward');  // is no step back
    await new Promise((done) => setTimeout(done, 1000));
    await press('goBack');
    await shows('выйти из игры?');
    await tap(page.getByRole('button', { name: 'Выйти', exact: true }));
    await shows('manifest.webmanifest');
  },

  'after a reload they stay in the game, too': async ({ address }) => {
    const { page, press, shows } = await openWithButtons();
    await open(page, address);
    await tap(page.locator('[data-name="menu-new"]'));
    await Promise.all([page.waitForEvent('domcontentloaded'), press('reload')]);
    for (const place of ['1 / 5', 'настройки', 'выйти из игры?']) {
      await shows(place);
      await press('goBack');
    }
  },

  'a tab that the browser has put away steps back as well': async ({ address }) => {
    const { page, press, shows, putAway } = await openWithButtons();
    await open(page, address);
    await tap(page.locator('[data-name="menu-new"]'));
    await tap(page.locator('.foot .card__move:visible').last());
    await shows('2 / 5');
    const again = await putAway();
    await tap(again.locator('.foot .card__move:visible').last());
    for (const place of ['3 / 5', '2 / 5', '1 / 5']) {
      await shows(place);
      await press('goBack');
    }
  },
});
await rm(folder, { recursive: true });
