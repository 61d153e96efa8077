// The program ends at each start, and the player keeps his careers all the same.
import { gunzipSync } from 'node:zlib';
import { mkdtemp, readdir, readFile, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { career, expect, firefox, flow, killBrowser, open, openBrowser, PATIENT, put, tap } from './page.mjs';

const DAMAGED = [123, 0, 255, 254, 10, 200];
const named = (page, name) => page.locator(`[data-name="${name}"]:visible`).last();
const again = (page) => page.getByRole('button', { name: 'Открыть снова' });
const picture = async (page, name) => { if (process.env.PICTURES) await page.waitForTimeout(700).then(() => page.screenshot({ path: `${process.env.PICTURES}/${name}.png` })); };

// The program ends whenever it reads a file in which that word stands. Packs have no bytes in safe mode.
const endAt = (page, word, way = 'throws') => page.evaluate((way) => localStorage.setItem('ends-at', way), `${word} ${way}`);
const mayEnd = () => Object.defineProperty(HTMLElement.prototype, 'game', { set(game) {
  Object.defineProperty(this, 'game', { value: game });
  const [word, way] = (localStorage.getItem('ends-at') || '').split(' ');
  if (word) game.preRun.push(() => {
    const { open } = game.FS;
    game.FS.open = (path, ...how) => {
      const stream = open(path, ...how);
      if (!String(path).includes(word) || !(stream.node.usedBytes > 1)) return stream;
      if (way === 'hangs') console.log(way);
      while (way === 'hangs');
      throw new Error('it ends on purpose');
    };
  });
} });

// Files as they lie there.
const write = (page, files) => page.evaluate(async (files) => {
  const { game } = document.getElementById('game');
  for (const [name, content] of Object.entries(files)) {
    game.FS.mkdirTree(`/data/${name}`.replace(/\/[^/]*$/, ''));
    game.FS.writeFile(`/data/${name}`, typeof content === 'string' ? content : new Uint8Array(content));
  }
  while (Object.keys(files).some((name) => game.stateOf(`/data/${name}`))) await new Promise(requestAnimationFrame);
}, files);

const PACKS = {
  'namepacks/names.json': '{"name":"Names","entries":[{"id":"vestmar","name":"Волна"}]}',
  'crestpacks/crests/pack.json': '{"name":"Crests","entries":[{"id":"vestmar","file":"1.png"}]}',
};

async function prepare(page, context) {
  await context.addInitScript(mayEnd);
  await put(page, career(1, 1.7e9));
  await write(page, PACKS);
  await open(page);
  await page.getByText('Волна').waitFor();
}

const steps = (downloaded) => ({
  'a pack that ends the game is left out, and he can switch it off': async ({ page, context, errors }) => {
    await prepare(page, context);
    await endAt(page, 'crestpacks');
    await page.reload();
    for (let start = 0; start < 2; ++start) await again(page).click(PATIENT);
    await page.getByText('без твоих паков').waitFor(PATIENT);
    await picture(page, 'safe-menu');
    expect(!await page.getByText('Волна').count(), 'a pack is read');
    await tap(page.locator('.alert'));
    await tap(named(page, 'menu-packs'));
    await picture(page, 'safe-packs');
    await tap(page.getByRole('switch', { name: 'crests' }));
    await open(page);
    await page.getByText('Волна').waitFor();
    expect(!await page.locator('.alert').count(), 'he is told, though all is well');
    errors.length = 0;  // it logs why it has ended
  },

  'a game that never opens hands him his careers, and another takes them': async ({ page, context, browser, address, errors }) => {
    await prepare(page, context);
    await write(page, {
      'save_2.json': DAMAGED, 'hall.json': '{"entries":[{"firstName":"Old","lastName":"Veresov","finishedUnixTime":77}]}',
    });
    await endAt(page, 'content.zip');
    await page.reload();
    for (let start = 0; start < 2; ++start) await again(page).click(PATIENT);
    await page.getByText('никак не открывается').waitFor(PATIENT);
    await picture(page, 'given-up');
    const file = await downloaded(page, () => page.getByRole('button', { name: 'Сохранить файлом' }).click()), text = await readFile(file, 'utf8');
    const damaged = gunzipSync(Buffer.from(/^slot_2 .*\n(.*)/m.exec(text)[1], 'base64'));
    expect([...damaged].join() === DAMAGED.join(), `what can't be read has become ${[...damaged]}`);

    const there = await browser.newContext({ viewport: { width: 390, height: 844 }, locale: 'ru-RU' }), other = await there.newPage();
    await open(other, address);
    await tap(named(other, 'menu-settings'));
    await tap(named(other, 'travel'));
    other.on('filechooser', () => {});  // nobody looks for a file: Chromium would give up
    await tap(named(other, 'travel-receive'));
    await other.locator('input[type=file]').setInputFiles(file);
    await tap(named(other, 'offer-take'));
    await tap(named(other, 'confirm'));  // the hall of fame
    await other.getByText('она осталась в нём').waitFor();
    await picture(other, 'damaged-came');
    await open(other);
    await named(other, 'menu-continue').waitFor();
    const names = await other.evaluate(() => document.getElementById('game').game.FS.readdir('/data').join());
    expect(!names.includes('save_2') && names.includes('hall.json'), `there is ${names}`);

    await page.evaluate(() => localStorage.removeItem('ends-at'));
    await again(page).click();
    await named(page, 'menu-continue').waitFor(PATIENT);
    errors.length = 0;
  },
});

const inChromium = {
  'a page that hangs at each start is known by that, too': async ({ page, context, address }) => {
    await prepare(page, context);
    await endAt(page, 'content.zip', 'hangs');
    for (let start = 0; start < 3; ++start) {
      await page.close();
      page = await context.newPage();
      const hangs = page.waitForEvent('console', { predicate: (message) => message.text() === 'hangs', ...PATIENT });
      page.goto(address).catch(() => {});
      await hangs;
    }
    await page.close();
    page = await context.newPage();
    await page.goto(address, PATIENT);
    await page.getByRole('button', { name: 'Сохранить файлом' }).waitFor(PATIENT);
  },

  'nobody has ended a start that he leaves, or that the phone ends unseen': async ({ page, context, address }) => {
    await prepare(page, context);
    for (const isSeen of [true, false, true, false]) {
      await page.reload({ waitUntil: 'commit' });
      await page.waitForFunction(() => localStorage.getItem('ended-starts'), null, PATIENT);
      if (isSeen) continue;
      await page.evaluate(() => {
        Object.defineProperty(document, 'hidden', { value: true });
        document.dispatchEvent(new Event('visibilitychange'));
      });
      page.on('crash', () => {});
      await page.goto('chrome://crash').catch(() => {});
      await page.close();
      page = await context.newPage();
      await page.goto(address);
    }
    await open(page);
    await page.getByText('Волна').waitFor();
  },

  'nor one that ends with the whole browser': async ({ address }) => {
    const folder = await mkdtemp(join(tmpdir(), 'killed-'));
    const visit = async () => {
      const context = await openBrowser(folder), page = context.pages()[0];
      await open(page, address);
      return [context, page];
    };
    const [context, page] = await visit();
    await page.waitForTimeout(7000);  // by then the browser has written down that the start is open
    await killBrowser(context, page);
    const [, next] = await visit(), note = await next.evaluate(() => localStorage.getItem('ended-starts'));
    expect(note.startsWith('0 '), `the page has noted ${note}`);
  },

  'what his first tap ends counts, and the broken game is not called again': async ({ page, context, errors }) => {
    await prepare(page, context);
    for (let start = 0; start < 3; ++start) {
      if (start) await again(page).click();
      await page.locator('.page--menu').waitFor(PATIENT);
      await page.waitForFunction(() => !document.getElementById('loading'));
      await page.evaluate(() => {
        const { game } = document.getElementById('game');
        game._game_paused = () => localStorage.setItem('called', 'it would have saved');
        addEventListener('click', () => game.failed('it ends on purpose'), { once: true });
      });
      await tap(named(page, 'menu-continue'));
    }
    await page.getByRole('button', { name: 'Сохранить файлом' }).waitFor(PATIENT);
    expect(!await page.evaluate(() => localStorage.getItem('called')), 'the broken game was called');
    errors.length = 0;
  },

  'the folder of his careers stays closed, and he can let it go': async ({ page, context, address }) => {
    await context.addInitScript(() => {
      window.showDirectoryPicker = async () => (await navigator.storage.getDirectory()).getDirectoryHandle('cloud', { create: true });
    });
    await open(page);
    const toTravel = async () => {
      await tap(named(page, 'menu-settings'));
      await tap(named(page, 'travel'));
    };
    await toTravel();
    await tap(named(page, 'cloud-signin'));
    await named(page, 'cloud-upload').waitFor();
    const version = await page.evaluate(() => document.documentElement.dataset.version);
    await page.goto(`${address}/manifest.webmanifest`);
    await page.evaluate((note) => localStorage.setItem('ended-starts', note), `2 ${version}`);
    await open(page, address);
    await page.getByText('Папка для карьер закрыта').waitFor();
    await picture(page, 'safe-folder');
    await tap(page.locator('.alert'));
    await toTravel();
    await picture(page, 'safe-travel');
    await tap(named(page, 'cloud-forget'));
    await page.getByText('Выбрать папку').waitFor();
    await open(page);
    await toTravel();
    await page.getByText('Выбрать папку').waitFor();
  },
};

await flow({ ...inChromium, ...steps(async (page, act) => {
  const [download] = await Promise.all([page.waitForEvent('download'), act()]);
  return download.path();
}) });

// Here nobody tells of a download.
const folder = await mkdtemp(join(tmpdir(), 'downloads-'));
await flow(steps(async (page, act) => {
  await act();
  for (let tries = 0; tries < 100; ++tries) {
    await page.waitForTimeout(100);
    const names = await readdir(folder);
    if (names.length === 1 && /^brisola-\d{4}-\d\d-\d\d\.txt$/.test(names[0])) return join(folder, names[0]);
  }
  throw new Error('no file has come');
}), 'build/site', () => firefox({ 'browser.download.folderList': 2, 'browser.download.dir': folder }));
await rm(folder, { recursive: true });
