// After the first visit the game needs no network, and it is always one whole version.
import { createHash } from 'node:crypto';
import { cp, mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, flow, hasFonts, launch, open, tap, PATIENT } from './page.mjs';

const installed = (page) => page.evaluate(async () => { await navigator.serviceWorker.ready; });

await flow({
  'the game opens without a network': async ({ page, context }) => {
    await installed(page);
    await context.setOffline(true);
    await open(page);
    expect(await hasFonts(page), 'the fonts are missing');
  },

  'the first evening needs no network either': async ({ page, context }) => {
    await page.waitForFunction(() => navigator.serviceWorker.controller);
    await context.setOffline(true);
    const came = await page.evaluate(async () => (await fetch('pictures/Flags/bra.svg')).ok);
    expect(came, 'a picture that was not seen yet is missing');
  },

  'it can be installed': async ({ page, context }) => {
    await installed(page);
    const session = await context.newCDPSession(page);
    const { installabilityErrors } = await session.send('Page.getInstallabilityErrors');
    const errors = installabilityErrors.map((error) => error.errorId).filter((id) => id !== 'in-incognito');
    expect(!errors.length, errors.join());
  },

  'a first visit that breaks off says so, and can be tried again': async ({ browser, address }) => {
    const half = async (route) => route.fulfill({ contentType: 'text/javascript', body: (await (await route.fetch()).text()).slice(0, 1000) });
    for (const [file, breaks] of Object.entries({ 'brisola.data.xz': (route) => route.abort(), 'boot.js': half, 'download.js': half })) {
      const page = await browser.newPage({ locale: 'ru-RU' });
      await page.route(`**/${file}`, breaks);
      await page.goto(address);
      await page.getByText('Проверь связь').waitFor();
      await page.unroute(`**/${file}`);
      await page.getByRole('button').click();
      await page.waitForSelector('#game > .root');
      await page.close();
    }
  },

  'a hard reload that breaks off goes on with what is kept': async ({ page, context, errors }) => {
    await installed(page);
    const asked = page.waitForRequest('**/brisola.data.xz');
    await page.route('**/brisola.data.xz', (route) => route.abort());
    await (await context.newCDPSession(page)).send('Page.reload', { ignoreCache: true });
    await asked;
    await page.waitForFunction(() => navigator.serviceWorker.controller && document.querySelector('#game > .root'));
    errors.length = 0;  // it logs what has failed
  },

  'what fails to arrive for a moment is asked for again': async ({ browser, address }) => {
    for (const file of ['game.css', 'paint-worker.js']) {
      const page = await browser.newPage();
      await page.route(`**/${file}`, (route) => route.abort(), { times: 1 });
      let asked = 0;
      const again = page.waitForRequest((request) => request.url().endsWith(file) && ++asked > 1);
      await page.goto(address);
      await again;
      await page.close();
    }
  },

  'files of two versions stop the game once': async ({ browser, address }) => {
    const page = await browser.newPage();
    await page.route('**/boot.js', async (route) => {
      const response = await route.fetch();
      await route.fulfill({ response, body: (await response.text()).replaceAll('WebAssembly.instantiate(', '$&0,') });
    });
    await page.goto(address);
    await tap(page.locator('.failure button'));
    await page.waitForSelector('#game > .root', PATIENT);
    await page.close();
  },

  'a line that has gone dead is named, and the game opens when it comes back': async ({ browser, address }) => {
    const page = await browser.newPage({ locale: 'ru-RU' });
    let comeBack;
    await page.route('**/brisola.data.xz', (route) => { comeBack = () => route.continue(); });
    await page.goto(address);
    await page.getByText('Проверь связь').waitFor();
    await comeBack();
    await page.waitForSelector('#game > .root');
    expect(!await page.getByText('Проверь связь').isVisible(), 'the words stay');
  },
});

const site = await mkdtemp(join(tmpdir(), 'brisola-site-'));
await cp('build/site', site, { recursive: true });
const sumOf = (bytes) => createHash('sha256').update(bytes).digest('base64');

// Puts out a version that changes the page and the content, the way a host gets a new dist/.
let released = 'Brisola';
async function release(title) {
  let worker = await readFile(join(site, 'sw.js'), 'utf8');
  for (const name of ['index.html', 'manifest.webmanifest']) {
    const before = await readFile(join(site, name), 'utf8'), after = before.replace(/Brisola[^"<]*/, title);
    await writeFile(join(site, name), after);
    worker = worker.replace(sumOf(before), sumOf(after)).replace(JSON.stringify(before), () => JSON.stringify(after));
  }
  await writeFile(join(site, 'sw.js'), worker);
  released = title;
}

async function takesOver(page, address, after) {
  const before = released;
  const version = () => page.evaluate(async () => `${document.title}, ${(await (await fetch('manifest.webmanifest')).json()).name}`);
  // On a slow machine it can be there before the game starts.
  const isWhole = async () => {
    const seen = await version();
    expect([before, after].some((name) => seen === `${name}, ${name}`), `half a version: ${seen}`);
  };
  await open(page, address.replace('localhost', '127.0.0.1'));  // on localhost developers get it at once
  await installed(page);
  await open(page);
  await release(after);
  await open(page);
  await isWhole();
  await page.evaluate(async (before) => {
    const registration = await navigator.serviceWorker.getRegistration();
    while (!registration.waiting && document.title === before) await new Promise(requestAnimationFrame);
  }, before);
  await isWhole();
  await open(page);
  await page.waitForFunction((after) => document.title === after && !document.getElementById('loading'), after).catch(async (error) => {
    const state = await page.evaluate(async () => {
      const { controller } = navigator.serviceWorker, { waiting, active } = await navigator.serviceWorker.getRegistration();
      return `${document.title}: ${document.body.innerText}\ncontroller ${controller?.state}, ${controller === active ? 'the active one' : 'not the active one'}, ${waiting ? 'one waits' : 'none waits'}`;
    });
    throw new Error(`${error.message}\n${state}`);
  });
  expect(await version() === `${after}, ${after}`, `half a version: ${await version()}`);
}

await flow({
  'a host may put a script of its own into the page': async ({ context, address }) => {
    const file = join(site, 'index.html'), page = await context.newPage(), before = await readFile(file, 'utf8');
    await writeFile(file, `${before}<script>window.counted = true;</script>`);
    await open(page, address.replace('localhost', '127.0.0.1'));  // another place to the browser, so a first visit
    expect(await page.evaluate(() => window.counted), 'it has put none there');
    await page.waitForFunction(() => navigator.serviceWorker.controller);
    await context.setOffline(true);
    await open(page);
    await writeFile(file, before);
  },

  'a new version takes over whole, at the next start': async ({ address }) => {
    // While this tool looks on, the start that takes over may never get its workers: on a bad day in each second
    // browser, and in none of 90 without it.
    for (let version = 2; ; ++version) {
      const browser = await launch();
      const fault = await takesOver(await browser.newPage(), address, `Brisola ${version}`).then(() => null, (error) => error);
      await browser.close();
      if (!fault) return;
      if (version > 6) throw fault;
    }
  },

  'a version that finds no room leaves it to the careers': async ({ page, context, address }) => {
    await page.waitForFunction(() => navigator.serviceWorker.controller);
    const kept = () => page.evaluate(async () => (await (await caches.open('brisola')).keys()).length);
    const before = await kept(), session = await context.newCDPSession(page), worker = join(site, 'sw.js'), now = await readFile(worker, 'utf8');
    const { usage } = await session.send('Storage.getUsageAndQuota', { origin: address });
    await session.send('Storage.overrideQuotaForOrigin', { origin: address, quotaSize: usage + 5e6 });
    const putOut = async (version, end) => {
      await page.waitForTimeout(1000);  // hosts tell by the second whether a file has changed
      await writeFile(worker, version);
      await page.evaluate(async () => {
        const registration = await navigator.serviceWorker.getRegistration();
        window.found = null;
        registration.addEventListener('updatefound', () => { window.found = registration.installing; }, { once: true });
        await registration.update();
      });
      await page.waitForFunction((end) => window.found?.state === end, end);
    };
    for (const another of ['none', 'another']) {
      if (another === 'another') await putOut(`${now}\n`, 'installed');  // it has all of its files already, and waits
      await putOut(now.replace('${file}?', '$&2'), 'redundant');  // it has nothing yet: some finds room
      for (let tries = 0; await kept() !== before; ++tries) {
        expect(tries < 100, `a part of it stays while ${another} waits`);
        await page.waitForTimeout(100);
      }
    }
  },
}, site);
await rm(site, { recursive: true });
