// What the storage has confirmed survives everything; what it has not leaves the version before.
import { mkdir, mkdtemp, readdir, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { career, crash, expect, flow, killBrowser, open, openBrowser, put, tap } from './page.mjs';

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

// Before the game opens: the browser remembers for a while how much room there was. Its own copy of the game counts, too.
async function leaveRoom(page, address, room) {
  const { origin } = new URL(address), session = await page.context().newCDPSession(page);
  const { usage } = await session.send('Storage.getUsageAndQuota', { origin });
  await session.send('Storage.overrideQuotaForOrigin', { origin, quotaSize: room && usage + room });
}
const writeMuch = (page) => page.evaluate(async () => {  // browsers pack what they store: only chance takes room
  const { game } = document.getElementById('game');
  game.FS.writeFile('/data/career', new Uint8Array(Float64Array.from({ length: 1e6 }, Math.random).buffer));
  while (game.stateOf('/data/career') === 1) await new Promise(requestAnimationFrame);
  return game.stateOf('/data/career');
});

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

  'careers are there when a later version of the game is taken back': async ({ page, address }) => {
    await put(page, career(1, 1.7e9));
    await page.goto(`${address}/manifest.webmanifest`);
    await page.evaluate(() => new Promise((done) => { indexedDB.open('careers', 2).onsuccess = ({ target }) => done(target.result.close()); }));
    await open(page, address);
    await page.waitForSelector('[data-name="menu-continue"]');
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
    expect(/не\sоткрыл сохранения/.test(await notice.textContent()), 'nothing is told');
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

  'a second tab hears what would be lost': async ({ page: first, browser, address }) => {
    await first.close();
    const context = await browser.newContext({ locale: 'ru-RU', serviceWorkers: 'block' }), page = await context.newPage(), second = await context.newPage();
    for (const [quotaSize, text] of [[3_000_000, 'несохранённое пропадёт'], [undefined, 'уже открыта в другой вкладке.']]) {
      await leaveRoom(page, address, quotaSize);
      if (quotaSize) await open(page, address);
      await writeMuch(page);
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
    await slow.getByText('продолжается в другой вкладке').waitFor({ timeout: 20_000 });
  },

  'a page that wakes up late writes over nothing that another tab has played': async ({ page, context, address }) => {
    await write(page, '/data/career', 7);
    const second = await context.newPage();
    await second.goto(address);
    await page.evaluate(() => navigator.locks.request('brisola', { steal: true }, () => {}));  // as if it had not answered
    await second.reload();
    await second.waitForSelector('#game > .root');
    await write(second, '/data/career', 9);
    await page.evaluate(() => document.getElementById('game').game.FS.writeFile('/data/career', new Uint8Array(9).fill(8)));
    await page.waitForTimeout(1000);
    await open(second);
    expect((await read(second)).version === 9, 'what was played since is gone');
  },

  'a new version waits for a career that only the page has': async ({ browser, address }) => {
    const context = await browser.newContext({ locale: 'ru-RU', serviceWorkers: 'block' }), page = await context.newPage();
    // One that takes over late.
    await page.addInitScript(() => {
      const registration = { waiting: { postMessage() {} }, async update() {} };
      const value = Object.assign(new EventTarget(), { controller: {}, getRegistration: async () => registration, register: async () => registration });
      Object.defineProperty(navigator, 'serviceWorker', { value });
    });
    await leaveRoom(page, address, 3_000_000);
    await open(page, address);
    await writeMuch(page);
    await page.evaluate(() => {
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

  'a career that can not be read for a while is told, and comes back': async ({ address }) => {
    const context = await openBrowser(folder), page = await context.newPage();
    await open(page, address);
    await put(page, career(1, 1.7e9));
    // Its bytes go elsewhere, and come back.
    const move = (from, to) => page.evaluate(([from, to]) => new Promise((done) => {
      indexedDB.open('careers').onsuccess = ({ target: { result } }) => {
        const transaction = result.transaction(['files', 'contents', 'owner'], 'readwrite'), files = transaction.objectStore('files');
        files.get('/data/save_1.json').onsuccess = ({ target: { result: { content } } }) => {
          transaction.objectStore(from).get(content).onsuccess = ({ target }) => {
            transaction.objectStore(to).put(target.result, content);
            transaction.objectStore(from).delete(content);
          };
        };
        transaction.oncomplete = done;
      };
    }), [from, to]);
    await page.goto(`${address}/manifest.webmanifest`);
    await move('contents', 'owner');
    await open(page, address);
    await page.getByText('Карьеру в ячейке 1 прочитать не удалось').waitFor();
    await page.goto(`${address}/manifest.webmanifest`);
    await move('owner', 'contents');
    await open(page, address);
    await page.waitForSelector('[data-name="menu-continue"]');
  },

  'bytes that the browser has lost hide no other file': async ({ address }) => {
    const own = join(folder, 'lost'), first = await openBrowser(own), page = await first.newPage();
    await open(page, address);
    await write(page, '/data/other', 7);
    expect(await writeMuch(page) === 0, 'nothing is stored');
    await first.close();
    // Chromium keeps what is large beside its database.
    const beside = join(own, 'Default/IndexedDB'), large = (await readdir(beside)).filter((name) => name.endsWith('.blob'));
    expect(large.length === 1, `there is ${large}`);
    await rm(join(beside, large[0]), { recursive: true });
    const next = await (await openBrowser(own)).newPage();
    await open(next, address);
    const found = await next.evaluate(() => ['other', 'career'].map((name) => document.getElementById('game').game.FS.readFile(`/data/${name}`).join()).join('; '));
    expect(found === '7,7,7,7,7,7,7,7,7; 0', found);
  },

  'careers of the first weeks are taken over, once': async ({ address }) => {
    const context = await openBrowser(join(folder, 'old')), page = await context.newPage();
    await page.goto(`${address}/manifest.webmanifest`);
    await page.evaluate(async () => {
      const bytes = new Uint8Array(1036), folder = await (await navigator.storage.getDirectory()).getDirectoryHandle('files', { create: true });
      new DataView(bytes.buffer).setUint32(0, 4087215054);
      bytes.set(new TextEncoder().encode('{"path":"/data/career","time":1000000000000,"length":12,"sum":1618781753,"number":41}'), 4);
      bytes.set(new TextEncoder().encode('{"season":7}'), 1024);
      const out = await (await folder.getFileHandle('0', { create: true })).createWritable();
      await out.write(bytes);
      await out.close();
    });
    for (let start = 0; start < 2; ++start) {
      await open(page, address);
      const found = await page.evaluate(async () => {
        const names = [];
        for await (const name of (await navigator.storage.getDirectory()).keys()) names.push(name);
        return `${document.getElementById('game').game.FS.readFile('/data/career', { encoding: 'utf8' })} ${names}`;
      });
      expect(found === '{"season":7} ', found);
    }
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
    await leaveRoom(page, address, 5_000_000);
    await open(page, address);
    await write(page, '/data/career', 1);
    expect(await writeMuch(page) === 2, 'nothing is told');
    await open(page);
    expect((await read(page)).version === 1, 'the old version is gone');
    expect(await writeMuch(page) === 2, 'nothing is told');
    await leaveRoom(page, address);
    await page.evaluate(async () => {
      const { game } = document.getElementById('game');
      game.FS.writeFile('/data/other', new Uint8Array(8e6));
      while (game.stateOf('/data/career')) await new Promise(requestAnimationFrame);
    });
    await open(page);
    expect((await read(page)).size === 8e6, 'what was refused is not tried again');
  },
});

await flow({
  'a grown career that is saved without a pause opens again, however the browser ends': async ({ address }) => {
    let safe = 0;
    for (let kill = 0; kill < 4; ++kill) {
      const context = await openBrowser(join(folder, 'modules')), page = await context.newPage();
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
}, 'build/modules-site');
await rm(folder, { recursive: true, force: true });
