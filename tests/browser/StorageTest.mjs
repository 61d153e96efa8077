// What the storage has confirmed survives everything; what it has not leaves the version before.
import { mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { crash, expect, flow, killBrowser, open, openBrowser, tap } from './page.mjs';

const SIZE = 4_000_000;

// Writes versions of one file, the way a save is written, until it is stopped.
const saveAgainAndAgain = (page, size) => page.evaluate((size) => {
  const { game } = document.getElementById('game');
  let version = 0;
  window.confirmed = 0;
  setInterval(() => {
    if (game.stateOf('/data/career')) return;
    window.confirmed = version;
    const bytes = new Uint8Array(size).fill(++version);
    game.FS.writeFile('/data/career.tmp', bytes);
    game.FS.rename('/data/career.tmp', '/data/career');
  });
}, size);

const read = (page) => page.evaluate(() => {
  const { FS } = document.getElementById('game').game;
  if (!FS.analyzePath('/data/career').exists) return null;
  const bytes = FS.readFile('/data/career');
  return { size: bytes.length, version: bytes[0], whole: bytes.every((byte) => byte === bytes[0]) };
});

const write = (page, path, version) => page.evaluate(async ([path, version]) => {
  const { game } = document.getElementById('game');
  game.FS.writeFile(path, new Uint8Array(9).fill(version));
  while (game.stateOf(path)) await new Promise(requestAnimationFrame);
}, [path, version]);

// Has the browser's own files that tell of a path open, as long as the page lives.
const hold = (page, path) => page.evaluate(async (path) => {
  const hold = async (path) => {
    const folder = await (await navigator.storage.getDirectory()).getDirectoryHandle('files');
    for await (const file of folder.values()) {
      if (!(await (await file.getFile()).text()).includes(path)) continue;
      while (!await file.createSyncAccessHandle().catch(() => null)) await new Promise((done) => setTimeout(done, 50));
    }
    postMessage('held');
  };
  window.holder = new Worker(URL.createObjectURL(new Blob([`(${hold})(${JSON.stringify(path)})`])));
  await new Promise((done) => { window.holder.onmessage = done; });
}, path);

await flow({
  'files, their times and their absence survive a reload': async ({ page }) => {
    await page.evaluate(async () => {
      const { game } = document.getElementById('game');
      game.FS.writeFile('/data/kept', 'Ёлка');
      game.FS.utime('/data/kept', 1e12, 1e12);
      game.FS.writeFile('/data/gone', 'x');
      game.FS.unlink('/data/gone');
      game.FS.writeFile('/data/new', 'y');
      game.FS.rename('/data/new', '/data/renamed');
      while (['kept', 'gone', 'new', 'renamed'].some((name) => game.stateOf('/data/' + name))) await new Promise(requestAnimationFrame);
      game.FS.rename('/data/renamed', '/data/again');
      while (game.stateOf('/data/again')) await new Promise(requestAnimationFrame);
    });
    await open(page);
    const found = await page.evaluate(() => {
      const { FS } = document.getElementById('game').game;
      return [FS.readdir('/data').sort().join(), FS.readFile('/data/kept', { encoding: 'utf8' }), FS.stat('/data/kept').mtime.getTime()];
    });
    expect(found.join() === '.,..,again,kept,Ёлка,1000000000000', found.join());
  },

  'copies come after the start, and a renamed folder keeps its new name': async ({ page }) => {
    await page.evaluate(async () => {
      const { game } = document.getElementById('game');
      for (const name of ['career', 'career.bak', 'lost.daily.bak']) game.FS.writeFile('/data/' + name, name);
      game.FS.mkdir('/data/pack');
      game.FS.writeFile('/data/pack/names', 'x');
      game.FS.rename('/data/pack', '/data/packs');
      while (['career', 'career.bak', 'lost.daily.bak', 'packs/names'].some((name) => game.stateOf('/data/' + name))) await new Promise(requestAnimationFrame);
    });
    await open(page);
    await page.waitForFunction(() => document.getElementById('game').game.FS.analyzePath('/data/career.bak').exists);
    const found = await page.evaluate(() => {
      const { FS } = document.getElementById('game').game;
      return [FS.readdir('/data').sort().join(), FS.readdir('/data/packs').sort().join(), FS.readFile('/data/career.bak', { encoding: 'utf8' })].join('; ');
    });
    expect(found === '.,..,career,career.bak,lost.daily.bak,packs; .,..,names; career.bak', found);
  },

  'a career that is deleted before its copies have come takes them along': async ({ page }) => {
    const names = () => page.evaluate(() => document.getElementById('game').game.FS.readdir('/data').filter((name) => /save_1|reset/.test(name)).join());
    await page.evaluate(async () => {
      const { game } = document.getElementById('game'), files = ['save_1.json', 'save_1.json.bak', 'reset.mark'];
      for (const name of files) game.FS.writeFile('/data/' + name, '{}');
      while (files.some((name) => game.stateOf('/data/' + name))) await new Promise(requestAnimationFrame);
    });
    for (const start of ['the interrupted reset', 'the next start']) {
      await open(page);
      await page.waitForTimeout(600);
      expect(await names() === '', `after ${start}: ${await names()}`);
    }
  },

  'what the browser forgets while the game is played is written again': async ({ page, context, address }) => {
    const write = (name) => page.evaluate(async (name) => {
      const { game } = document.getElementById('game');
      game.FS.writeFile('/data/' + name, name);
      while (game.stateOf('/data/' + name)) await new Promise(requestAnimationFrame);
    }, name);
    await write('old');
    const session = await context.newCDPSession(page);
    await session.send('Storage.clearDataForOrigin', { origin: new URL(address).origin, storageTypes: 'all' });
    await write('new');
    await open(page);
    const names = await page.evaluate(() => document.getElementById('game').game.FS.readdir('/data').sort().join());
    expect(names === '.,..,new,old', names);
  },

  'a browser that keeps nothing says so, and the game goes on': async ({ browser, address }) => {
    const context = await browser.newContext({ locale: 'ru-RU', serviceWorkers: 'block' }), page = await context.newPage();
    await page.route('**/store-worker.js', (route) => route.fulfill({ contentType: 'text/javascript', body: 'throw new Error("not here");' }));
    await open(page, address);
    const notice = page.locator('.alert');
    expect(/не\sхранит игру/.test(await notice.textContent()), 'nothing is told');
    await tap(notice);
    await notice.waitFor({ state: 'detached' });
  },

  'a page that is killed while it saves loses nothing that was safe': async ({ page, address }) => {
    await saveAgainAndAgain(page, SIZE);
    for (let kill = 0; kill < 4; ++kill) {
      await page.waitForFunction(() => window.confirmed > 0);
      await page.waitForTimeout(37 * kill);
      const confirmed = await page.evaluate(() => window.confirmed);
      page = await crash(page, address);
      const file = await read(page);
      expect(file && file.whole && file.size === SIZE && file.version >= confirmed, `confirmed ${confirmed}, found ${JSON.stringify(file)}`);
      await saveAgainAndAgain(page, SIZE);
    }
  },

  'the game is played in one tab, and moves to another when it is asked to': async ({ page, context, address }) => {
    const second = await context.newPage();
    await second.goto(address);
    await second.getByText('уже открыта в другой вкладке').waitFor();
    await page.evaluate(() => document.getElementById('game').game.FS.writeFile('/data/career', new Uint8Array(9).fill(7)));
    await second.getByRole('button').click();
    await second.waitForSelector('#game > .root');
    expect((await read(second)).version === 7, 'the other tab lacks the last save');
    await page.getByText('продолжается в другой вкладке').waitFor();
    await page.close();
  },

  'a second tab hears what would be lost': async ({ page, context, address }) => {
    const session = await context.newCDPSession(page), second = await context.newPage(), { origin } = new URL(address);
    for (const [quotaSize, text] of [[3_000_000, 'несохранённое пропадёт'], [undefined, 'уже открыта в другой вкладке.']]) {
      await session.send('Storage.overrideQuotaForOrigin', { origin, quotaSize });
      await page.evaluate(async () => {
        const { game } = document.getElementById('game');
        game.FS.writeFile('/data/career', new Uint8Array(20_000_000));
        while (game.stateOf('/data/career') === 1) await new Promise(requestAnimationFrame);
      });
      await second.goto(address);
      await second.getByText(text).waitFor();
    }
  },

  'a tab whose turn is taken while it still loads says where the game goes on': async ({ page, browser, address }) => {
    await page.close();
    const context = await browser.newContext({ locale: 'ru-RU', serviceWorkers: 'block' });
    const [slow, second] = [await context.newPage(), await context.newPage()];
    let arrive;
    const content = new Promise((done) => { arrive = done; });
    await slow.route(/brisola.data/, async (route) => { await content; await route.continue(); });
    await slow.goto(address);
    await slow.waitForTimeout(1000);
    await second.goto(address);
    await second.getByRole('button').click();
    await second.waitForSelector('#game > .root');
    arrive();
    await slow.waitForTimeout(3000);
    await slow.getByText('продолжается в другой вкладке').waitFor({ timeout: 1000 });
  },

  'a tab that is halted with the files open is told, and nothing begins without them': async ({ page, context, address }) => {
    await write(page, '/data/career', 7);
    await page.goto(`${address}/manifest.webmanifest`);
    await hold(page, '');
    const second = await context.newPage(), told = second.getByText('та не отвечает');
    await second.goto(address);
    await told.waitFor();
    await second.reload();
    await told.waitFor();
    await page.close();
    await second.getByRole('button').click();
    await second.waitForSelector('#game > .root');
    expect((await read(second)).version === 7, 'the career is gone');
  },

  'a career whose file another program has is there, and goes on': async ({ page, context, address }) => {
    await write(page, '/data/career', 7);
    await write(page, '/data/other', 1);
    await page.goto(`${address}/manifest.webmanifest`);
    await hold(page, '/data/career');
    const second = await context.newPage();
    await open(second, address);
    expect((await read(second))?.version === 7, 'it is called gone');
    await write(second, '/data/career', 8);
    await page.close();
    await open(second);
    expect((await read(second)).version === 8, 'the older one is back');
  },

  'a page whose files were shut stores on, until another tab has had them': async ({ browser, address }) => {
    const context = await browser.newContext({ locale: 'ru-RU', serviceWorkers: 'block' }), page = await context.newPage();
    await page.route('**/store-worker.js', async (route) => {  // it can do to itself what an iPhone does
      const response = await route.fetch(), shut = 'new BroadcastChannel("shut").onmessage = () => slots.forEach(({ handle }) => handle.close());';
      await route.fulfill({ response, body: `${await response.text()}\n${shut}` });
    });
    const shut = async () => {
      await page.evaluate(() => new BroadcastChannel('shut').postMessage(''));
      await page.waitForTimeout(300);
    };
    await open(page, address);
    await write(page, '/data/career', 7);
    await shut();
    await write(page, '/data/career', 8);
    await shut();
    await page.evaluate(async () => {
      await (await navigator.storage.getDirectory()).getFileHandle('opened-meanwhile', { create: true });
      document.getElementById('game').game.FS.writeFile('/data/career', new Uint8Array(9).fill(9));
    });
    await page.getByText('продолжается в другой вкладке').waitFor();
    await page.getByRole('button').click();
    await page.waitForSelector('#game > .root');
    expect((await read(page)).version === 8, 'it has written over what the other tab had');
  },

  'a new version waits for a career that only the page has': async ({ browser, address }) => {
    const context = await browser.newContext({ locale: 'ru-RU', serviceWorkers: 'block' }), page = await context.newPage();
    // One that takes over late.
    await page.addInitScript(() => {
      const registration = { waiting: { postMessage() {} }, async update() {} };
      const value = Object.assign(new EventTarget(), { controller: {}, getRegistration: async () => registration, register: async () => registration });
      Object.defineProperty(navigator, 'serviceWorker', { value });
    });
    await open(page, address);
    const session = await context.newCDPSession(page), { origin } = new URL(address);
    await session.send('Storage.overrideQuotaForOrigin', { origin, quotaSize: 3_000_000 });
    await page.evaluate(async () => {
      const { game } = document.getElementById('game');
      game.FS.writeFile('/data/career', new Uint8Array(20_000_000));
      while (game.stateOf('/data/career') === 1) await new Promise(requestAnimationFrame);
      window.isOld = true;
      navigator.serviceWorker.dispatchEvent(new Event('controllerchange'));
    });
    await page.waitForTimeout(2500);
    expect(await page.evaluate(() => window.isOld), 'it went with the page');
    await page.evaluate(() => document.getElementById('game').game.FS.unlink('/data/career'));
    await page.waitForFunction(() => !window.isOld);
  },

  'a page that is slow to go is waited for, and a tab that plays no more is not asked': async ({ context, address }) => {
    const [next, last] = [await context.newPage(), await context.newPage()];
    await next.goto(address);
    await next.getByRole('button').click();  // from the tab that stays open
    await next.waitForSelector('#game > .root');
    await next.goto(`${address}/manifest.webmanifest`);  // no game runs here that could answer
    await next.evaluate(() => {
      navigator.locks.request('brisola', () => new Promise((done) => setTimeout(done, 4000)));
    });
    await last.goto(address);
    await last.waitForSelector('#game > .root');
  },
});

const folder = await mkdtemp(join(tmpdir(), 'brisola-'));

await flow({
  'a browser that is killed while it saves loses nothing that was safe': async ({ address }) => {
    let confirmed = 0;
    for (let kill = 0; kill < 4; ++kill) {
      const context = await openBrowser(folder), page = await context.newPage();
      await open(page, address);
      const file = await read(page);
      expect(file ? file.whole && file.version >= confirmed : !confirmed, `confirmed ${confirmed}, found ${JSON.stringify(file)}`);
      await saveAgainAndAgain(page, SIZE);
      await page.waitForTimeout(400 + 61 * kill);
      confirmed = await page.evaluate(() => window.confirmed);
      await killBrowser(context, page);
    }
  },

  'a career that is broken on the disk is told, and its bytes stay': async ({ address }) => {
    const context = await openBrowser(folder), page = await context.newPage();
    await open(page, address);
    const files = ['save_1.json', 'save_1.json.bak', 'save_1.json.meta.json'];
    await page.evaluate(async (files) => {
      const { game } = document.getElementById('game');
      for (const name of files) game.FS.writeFile(`/data/${name}`, 'x'.repeat(name.includes('meta') ? 10 : 5000));
      while (files.some((name) => game.stateOf(`/data/${name}`))) await new Promise(requestAnimationFrame);
    }, files);
    // Every tenth byte goes wrong, in the browser's own files. Without their names nobody can find them.
    const told = { 1100: 'Карьеру в ячейке 1 прочитать не удалось', 0: 'Карьеры в ячейке 1 больше нет на устройстве' };
    for (const from of [1100, 0]) {
      await page.goto(`${address}/manifest.webmanifest`);
      await page.waitForTimeout(500);  // the game lets go of its files
      const sizes = () => page.evaluate(async (from) => {
        const folder = await (await navigator.storage.getDirectory()).getDirectoryHandle('files'), found = [];
        for await (const one of folder.values()) {
          const bytes = new Uint8Array(await (await one.getFile()).arrayBuffer());
          if (bytes.length < 5000) continue;
          for (let i = from; i < bytes.length; i += 10) bytes[i] ^= 1;
          const out = await one.createWritable();
          await out.write(bytes);
          await out.close();
          found.push(bytes.length);
        }
        return found;
      }, from);
      const before = await sizes();
      expect(before.length >= 1, 'there is nothing to break');
      await open(page, address);
      await page.getByText(told[from]).waitFor();
    }
    await page.evaluate(async () => {
      const { game } = document.getElementById('game');
      for (const name of game.FS.readdir('/data').filter((name) => name.startsWith('save_1'))) game.FS.unlink(`/data/${name}`);
      await new Promise((done) => setTimeout(done, 500));
    });
  },

  'a browser that is forbidden to keep anything says so, and the game goes on': async ({ address }) => {
    const strict = join(folder, 'strict'), settings = { profile: { default_content_setting_values: { cookies: 2 } } };
    await mkdir(join(strict, 'Default'), { recursive: true });
    await writeFile(join(strict, 'Default/Preferences'), JSON.stringify(settings));
    const context = await openBrowser(strict), page = await context.newPage();
    await open(page, address);
    await page.getByText('Браузеру запрещено хранить данные игры').waitFor();
  },

  'a full storage is told, and the version before stays': async ({ address }) => {
    const context = await openBrowser(folder), page = await context.newPage();
    await open(page, address);
    const write = (size, version) => page.evaluate(async ([size, version]) => {
      const { game } = document.getElementById('game');
      game.FS.writeFile('/data/career', new Uint8Array(size).fill(version));
      while (game.stateOf('/data/career') === 1) await new Promise(requestAnimationFrame);
      return game.stateOf('/data/career');
    }, [size, version]);
    expect(await write(1000, 1) === 0, 'a small file is refused');
    const session = await context.newCDPSession(page), origin = new URL(address).origin;
    await session.send('Storage.overrideQuotaForOrigin', { origin, quotaSize: 5_000_000 });
    expect(await write(50_000_000, 2) === 2, 'nothing is told');
    await session.send('Storage.overrideQuotaForOrigin', { origin });
    await open(page);
    expect((await read(page)).version === 1, 'the old version is gone');
    await session.send('Storage.overrideQuotaForOrigin', { origin, quotaSize: 5_000_000 });
    expect(await write(50_000_000, 3) === 2, 'nothing is told');
    await session.send('Storage.overrideQuotaForOrigin', { origin });
    await page.evaluate(async () => {
      const { game } = document.getElementById('game');
      game.FS.writeFile('/data/other', new Uint8Array(50_000_000));
      while (game.stateOf('/data/career')) await new Promise(requestAnimationFrame);
      game.FS.unlink('/data/other');
    });
    await open(page);
    expect((await read(page)).version === 3, 'what was refused is not tried again');
  },
});

await flow({
  'a grown career that is saved without a pause opens again, however the browser ends': async ({ address }) => {
    let safe = 0;
    for (let kill = 0; kill < 4; ++kill) {
      const context = await openBrowser(folder), page = await context.newPage();
      await open(page, address);
      await page.getByRole('button', { name: 'career', exact: true }).click();
      const found = Number(await page.locator('[data-name=found]').textContent());
      expect(found >= safe, `season ${safe} was safe, season ${found} came back`);
      await page.waitForTimeout(1500 + 171 * kill);
      safe = Number(await page.locator('[data-name=safe]').textContent());
      expect(safe > found, 'nothing was saved');
      await killBrowser(context, page);
    }
  },
}, 'build/rooms-site');
await rm(folder, { recursive: true, force: true });
