// The program ends at each start, and the player keeps his careers all the same.
import { career, expect, firefox, flow, open, PATIENT, put, tap } from './page.mjs';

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

const steps = {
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
};

const inChromium = {
  'a page that hangs at each start is known by that, too': async ({ page, context, address }) => {
    await prepare(page, context);
    await endAt(page, 'namepacks', 'hangs');
    for (let start = 0; start < 2; ++start) {
      await page.close();
      page = await context.newPage();
      const hangs = page.waitForEvent('console', { predicate: (message) => message.text() === 'hangs', ...PATIENT });
      page.goto(address).catch(() => {});
      await hangs;
    }
    await page.close();
    page = await context.newPage();
    await page.goto(address, PATIENT);
    await page.getByText('без твоих паков').waitFor(PATIENT);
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

await flow({ ...inChromium, ...steps });
await flow(steps, 'build/site', firefox);
