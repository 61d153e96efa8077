// The Android app, on a phone that is only acted: its own classes run against android/platform, and
// Chromium is the page. Whether a real phone draws, sounds and rings as it should is not seen here.
import { execFileSync, spawn } from 'node:child_process';
import { once } from 'node:events';
import { existsSync } from 'node:fs';
import { mkdir, mkdtemp, readFile, readdir, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, launch, tap as touch, toSee } from './page.mjs';

const HOST = 'https://appassets.androidplatform.net';
const folder = await mkdtemp(join(tmpdir(), 'phone-')), apk = join(folder, 'brisola.apk');
const run = (program, ...options) => execFileSync(program, options, { encoding: 'utf8', env: { ...process.env, VERSION: 1, BRISOLA_KEY: join(folder, 'key.p12') } });

// The app runs, and its page with it. What Android would do for the two is done here.
async function start(browser) {
  const app = spawn('java', ['-cp', 'build/android/platform:build/android/classes', 'phone.Phone', 'build/android/assets', join(folder, 'data'), 'app.brisola.GameActivity'], { stdio: ['ignore', 'pipe', 'inherit'] });
  const kill = () => app.kill('SIGKILL');
  process.on('exit', kill);
  const [port] = await once(app.stdout, 'data');
  const ask = (path, body = '') => fetch(`http://127.0.0.1:${String(port).trim()}/${path}`, { method: 'POST', body });
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true, locale: 'en-GB', serviceWorkers: 'block' });
  await context.route(`${HOST}/**`, async (route) => {
    const url = new URL(route.request().url());
    const call = /^\/call\//.test(url.pathname), answer = await ask(call ? url.pathname.slice(1) : 'get', call ? route.request().postData() || '' : url.href).catch(() => null);
    if (!answer) return route.abort();  // the app was killed
    await route.fulfill({ status: answer.status, contentType: answer.headers.get('x-type') || 'text/plain', body: Buffer.from(await answer.arrayBuffer()) });
  });
  // What the app hands to the page answers at once, as on a phone.
  await context.addInitScript(() => {
    const object = (name, methods) => Object.fromEntries(methods.map((method) => [method, (...values) => {
      const call = new XMLHttpRequest();
      call.open('POST', `/call/${name}/${method}`, false);
      call.send(values.map(encodeURIComponent).join('\n'));
      return { true: true, false: false, null: undefined }[call.responseText] ?? call.responseText;
    }]));
    window.phone = object('phone', ['share', 'leave', 'stayAwake', 'keep']);
    window.phoneFiles = object('phoneFiles', ['open', 'add', 'finish', 'end']);
  });
  const page = await context.newPage(), said = [];
  page.on('filechooser', async (chooser) => chooser.setFiles(await (await ask('choose', join(folder, 'career.txt'))).text()).catch(() => {}));
  let runs = true;
  const listen = (async () => {
    while (runs) {
      const line = await (await ask('said')).text().catch(() => ''), [word, number, ...script] = line.split(' ');
      if (word === 'open') await page.goto(number);
      else if (word === 'script') await ask(`answer/${number}`, String(await page.evaluate(script.join(' ')).catch(() => null)));
      else if (line) said.push(line);
    }
  })().catch(() => {});
  await page.waitForFunction(() => document.getElementById('game') && !document.getElementById('loading'), null, { timeout: 60_000 });
  await toSee(page);
  return {
    page, said, ask, kill, process: app.pid,
    async end() {
      runs = false;
      kill();
      process.off('exit', kill);
      await context.unrouteAll({ behavior: 'ignoreErrors' });  // the page may still ask for a picture or a sound
      await context.close();
      await listen;
    },
  };
}

async function until(holds, what) {
  for (let i = 0; i < 200 && !await holds(); ++i) await new Promise((done) => setTimeout(done, 50));
  expect(await holds(), what);
}

const career = JSON.stringify({
  version: 120, lastSaveUnixTime: 1766581234,
  player: { firstName: 'Luka', lastName: 'Veresov', positionId: 'st', portraitId: 5, shirtNumber: 9, ageYears: 18, attributes: Array(20).fill(50) },
  career: { clubId: 'volgograd1', careerUid: 'luka', season: 1, week: 3 },
});
const write = (page, name, text) => page.evaluate(async ([name, text]) => {
  const { game } = document.getElementById('game');
  game.FS.writeFile(`/data/${name}`, text);
  const end = performance.now() + 20_000;
  while (game.stateOf(`/data/${name}`)) {
    if (performance.now() > end) throw new Error(`${name} is not kept`);
    await new Promise(requestAnimationFrame);
  }
}, [name, text]);

// What is "two" takes the place of "one", which is kept beside it.
const giveWay = async () => {
  const { game } = document.getElementById('game');
  game.copyFile('/data/one', '/data/kept');
  game.FS.rename('/data/two', '/data/one');
  while (game.stateOf('/data/one') === 1) await new Promise(requestAnimationFrame);
  return game.stateOf('/data/one');
};
const read = (page, name) => page.evaluate((path) => {
  const { FS } = document.getElementById('game').game;
  return FS.analyzePath(path).exists ? FS.readFile(path, { encoding: 'utf8' }) : null;
}, `/data/${name}`);

const steps = {
  'the package is whole, and asks for no right': async () => {
    run('tools/apk', 'build/site', apk);
    run('apksigner', 'verify', '--min-sdk-version', '24', apk);
    // Android 11 and later install it only like this.
    run('zipalign', '-c', '4', apk);
    expect(/Stored.*resources\.arsc/.test(run('aapt', 'list', '-v', apk)), 'its resources are packed');
    const about = run('aapt2', 'dump', 'badging', apk), files = run('aapt2', 'dump', 'xmltree', '--file', 'AndroidManifest.xml', apk);
    expect(/package: name='app.brisola'/.test(about) && /launchable-activity/.test(about), about);
    expect(!/uses-permission/.test(files), 'it asks for a right');
    const names = run('aapt', 'list', apk);
    for (const name of ['classes.dex', 'assets/site/brisola.wasm', 'assets/site/phone.js']) expect(names.includes(name), `${name} is missing`);
    expect(!/\.p12|site\/sw\.js/.test(names), 'it holds what it must not');
  },

  'the network is asked for one address, if there is one': async ({ browser }) => {
    const address = 'https://telemetry.example.org/collect', file = 'build/android/assets/telemetry.txt';
    for (const [given, status] of [['', 404], [address, 204]]) {
      await writeFile(file, given);
      const app = await start(browser);
      expect((await app.ask('get', address)).status === status, `with "${given}" it answers otherwise`);
      expect((await app.ask('get', `${address}/more`)).status === 404, 'another address gets out');
      await app.end();
    }
    await rm(file);
  },

  'a file and its copy of the same moment are both kept': async ({ browser }) => {
    const app = await start(browser);
    const state = await app.page.evaluate(async () => {
      const { game } = document.getElementById('game');
      game.FS.writeFile('/data/first', '1');
      game.copyFile('/data/first', '/data/second');
      while (game.stateOf('/data/second') === 1) await new Promise(requestAnimationFrame);
      return game.stateOf('/data/second');
    });
    await app.end();
    expect(state === 0, 'they are refused');
  },

  'a career that can\'t be set aside does not give way': async ({ browser }) => {
    let app = await start(browser);
    const next = join(folder, 'data/files/game/list.next');
    await write(app.page, 'one', '1');
    await write(app.page, 'two', '2');
    await rm(next);
    await mkdir(join(next, 'in the way'), { recursive: true });
    const state = await app.page.evaluate(giveWay);
    await app.end();
    await rm(next, { recursive: true });
    app = await start(browser);
    const lies = await read(app.page, 'one'), kept = await read(app.page, 'kept');
    await app.end();
    expect(state === 2 && lies === '1' && kept === null, `it is ${['stored', 'on its way', 'refused'][state]}, and there is ${lies}, ${kept}`);
  },

  'a change of names needs no room': async ({ browser }) => {
    const app = await start(browser);
    await write(app.page, 'one', '1'.repeat(50_000));
    await write(app.page, 'two', '2'.repeat(50_000));
    run('prlimit', '--pid', String(app.process), '--fsize=40000');
    const state = await app.page.evaluate(giveWay);
    await app.end();
    expect(state === 0, 'it is refused');
  },

  'half of a file is never taken for the whole': async ({ browser }) => {
    const app = await start(browser), stored = await app.page.evaluate(() => new Promise((done) => {
      window.phoneStored = (_, isStored) => done(isStored);
      window.phoneFiles.add(1001, 'half', btoa('1'));  // and then the page breaks off
      window.phoneFiles.end(1002, '=2Fdata=2Fone 0 half');
    }));
    await app.end();
    expect(!stored, 'it is told as stored');
  },

  'an app that is killed has all of a step or nothing, also one of before the list': async ({ browser }) => {
    const names = Array.from({ length: 20 }, (_, i) => `part_${i}`), place = join(folder, 'data/no_backup/game');
    await rm(join(folder, 'data'), { recursive: true, force: true });
    await mkdir(place, { recursive: true });
    for (const name of names) await writeFile(join(place, `=2Fdata=2F${name}`), 'earlier');
    // Two calls or so a file, and one for the end of the step.
    for (const calls of [30, 60, 1]) {
      const app = await start(browser), found = new Set(await Promise.all(names.map((name) => read(app.page, name))));
      let left = calls;
      const killed = new Promise((resolve) => {
        app.page.on('request', (request) => { if (request.url().includes('/phoneFiles/') && !--left) resolve(app.kill()); });
      });
      await app.page.evaluate((all) => {
        const { game } = document.getElementById('game');
        const step = () => {
          const text = String(Math.random());
          if (!game.stateOf(`/data/${all[0]}`)) for (const name of all) game.FS.writeFile(`/data/${name}`, text);
          requestAnimationFrame(step);
        };
        step();
      }, names);
      await killed;
      await app.end();
      expect(found.size === 1 && (calls !== 30 || found.has('earlier')), `before ${calls} calls there is ${[...found]}`);
    }
  },

  'copies of saves are read after the start': async ({ browser }) => {
    const app = await start(browser);
    for (const name of ['save_1.json', 'save_1.json.bak']) await write(app.page, name, career);
    const told = await app.page.evaluate(async () => {
      const { PhoneStore } = await import('./phone.js'), store = new PhoneStore(), told = [];
      store.addEventListener('message', ({ data: { files, copies } }) => told.push((files || copies).map(({ path }) => path).join()));
      store.postMessage({ open: true });
      await store.busy;
      return told;
    });
    await app.end();
    expect(/save_1/.test(told[0]) && !/bak/.test(told[0]) && /save_1.json.bak/.test(told[1]), `it is told of ${told.join(' | ')}`);
  },

  'a list of crests is kept as pack.json, or no archive with it is a pack': async ({ browser }) => {
    const app = await start(browser);
    await app.page.evaluate(() => window.phone.keep('pack.json', ''));
    await until(() => app.said.some((line) => /pack\.json.*application\/json/.test(line)), `Android would call it otherwise: ${app.said}`);
    await app.end();
  },

  'careers stay in the app, and leave it only by his hand': async ({ browser }) => {
    let app = await start(browser);
    const tap = (name) => touch(app.page.locator(`[data-name="${name}"]:visible`).last(), { timeout: 20_000 });
    await write(app.page, 'save_1.json', career);
    await write(app.page, 'save_1.json.bak', career);
    await write(app.page, 'pause-timing.log', 'x');
    // The app's list tells which content is whose.
    const list = (await readFile(join(folder, 'data/files/game/list'), 'utf8')).split(/\s/);
    const isIn = async (place, name) => (await readdir(join(folder, 'data', place, 'game'))).includes(list[list.indexOf(`=2Fdata=2F${name}`) + 2]);
    expect(await isIn('no_backup', 'pause-timing.log'), 'what is no career takes room in the backup');
    expect(await isIn('files', 'save_1.json'), 'the save is not in the backup');
    expect(await isIn('no_backup', 'save_1.json.bak'), 'a copy takes room in the backup');
    await app.end();  // Android needs its memory

    app = await start(browser);
    await app.page.waitForSelector('[data-name="menu-continue"]');
    await app.ask('back');
    await app.page.waitForSelector('[data-name="confirm"]');
    await app.ask('back');
    await tap('menu-exit');
    await tap('confirm');
    await until(() => app.said.includes('left'), 'the back key does not leave');

    await tap('menu-settings');
    await tap('travel');
    await tap('travel-send');
    await until(() => app.said.some((line) => /SEND.*brisola-.*\.txt/.test(line)), `nothing was shared: ${app.said}`);
    await writeFile(join(folder, 'career.txt'), await readFile(join(folder, 'data/cache/shared')));
    const chosen = join(folder, 'chosen.txt');  // a longer file lies there
    await writeFile(chosen, 'x'.repeat(100_000));
    await tap('travel-keep');
    await until(() => app.said.some((line) => /CREATE_DOCUMENT/.test(line)), `he was asked for no place: ${app.said}`);
    await app.ask('place', chosen);
    await until(async () => !/xx/.test(await readFile(chosen, 'utf8')), 'of the file that lay there something is left');
    await tap('travel-receive');
    const told = () => app.page.locator('[data-name="travel-status"]').innerText();
    await until(async () => /here already/.test(await told()), 'the file was not read');

    const refused = join(folder, 'refused.txt');
    await writeFile(refused, '');  // Android has made it
    await tap('travel-keep');
    await until(() => app.said.filter((line) => /CREATE_DOCUMENT/.test(line)).length > 1, 'he was asked for no other place');
    run('prlimit', '--pid', String(app.process), '--fsize=0');
    await app.ask('place', refused);
    await until(async () => /couldn't be created/.test(await told()), 'he takes his careers for safe');
    expect(!existsSync(refused), 'an empty file is left');
    await app.end();
  },

  'where the game never opens the page hands them over': async ({ browser }) => {
    const app = await start(browser), { page } = app, kept = join(folder, 'given.txt');
    await write(page, 'save_1.json', career);
    const version = await page.evaluate(() => document.documentElement.dataset.version);
    await page.addInitScript((note) => localStorage.setItem('ended-starts', note), `3 ${version}`);
    await page.reload();
    await page.getByRole('button', { name: 'Save as a file' }).click({ timeout: 60_000 });
    await until(() => app.said.some((line) => /CREATE_DOCUMENT/.test(line)), `he was asked for no place: ${app.said}`);
    await app.ask('place', kept);
    await until(async () => existsSync(kept) && /^Brisola 1\nslot_1 /.test(await readFile(kept, 'utf8')), 'his careers are not there');
    await page.getByRole('button', { name: 'Send as a file' }).click();
    await until(() => app.said.some((line) => /SEND.*brisola-.*\.txt/.test(line)), `nothing was shared: ${app.said}`);
    await app.end();
  },
};

const browser = await launch();
let failed = 0;
for (const [name, step] of Object.entries(steps)) {
  try {
    await step({ browser });
    console.log(`ok ${name}`);
  } catch (error) {
    ++failed;
    console.log(`not ok ${name}\n${error.stack}`);
  }
}
await browser.close();
await rm(folder, { recursive: true });
process.exitCode = failed ? 1 : 0;
