// Thousands of short lives of one storage, without a browser. Whatever happens to it in them: the next start finds all
// files as they were at one moment, and none before the last that the game was told is stored.
//   SEED=123 node tests/browser/StorageLivesTest.mjs   tells one of them
//   FROM=5000 LIVES=50000 node tests/browser/StorageLivesTest.mjs   takes minutes: after a change to the storage
import { after, beginAnew, Disk, Folder, MemoryFiles, pass, Random, Tab, time } from './acted.mjs';
import { openStore } from '../../web/store.js';

const CAREERS = ['/data/save_1.json', '/data/save_2.json'], OTHERS = ['/data/hall.json', '/data/packs/clubs.meta.json'];

// Each version of a file tells which it is, and whether it is whole.
const make = (id, size) => new TextEncoder().encode(`${id}:${size}:`.padEnd(size, id % 10));
const read = (bytes) => {
  const text = new TextDecoder().decode(bytes), [id, size] = text.split(':');
  return text === new TextDecoder().decode(make(id, Number(size) || 0)) ? id : `broken: ${text.slice(0, 20)}`;
};
const filesOf = (FS) => [...FS.nodes].filter(([, { folder }]) => !folder);
const textOf = (FS) => filesOf(FS).filter(([, { isUnfinished }]) => !isUnfinished).map(([path, { contents }]) => `${path.slice(6)}=${read(contents)}`).sort().join(' ');

let store, isTaken, player;
async function startOn(disk, tab = new Tab(disk)) {
  time.tab = player = tab;
  store = null;
  isTaken = false;
  openStore(Promise.resolve(), () => { isTaken ||= time.tab; }, () => tab === player).then((opened) => { store = opened; });
  await pass(120_000, () => store || tab.gone);
  const FS = tab.FS = new MemoryFiles();
  if (!tab.gone) store.attach(FS, () => {});
  FS.mkdirTree('/data/packs');
  return FS;
}

class Story {
  told = [];
  versions = 0;
  moments = [''];  // what the next start may find
  tell = (what) => this.told.push(what);
  fail(what) { throw new Error(what); }
  constructor(seed) {
    this.random = new Random(seed);
    this.disk = new Disk(this.random);
    // Few kinds of trouble in one story: so it stays short, and each kind meets every other.
    this.has = Object.fromEntries(['faults', 'kill', 'full', 'forgotten', 'lost', 'dead', 'halted', 'second', 'early'].map((what) => [what, this.random.chance(0.25)]));
  }

  // ---- What the game does ----

  // All in one call: it comes there as one.
  step(what, act) {
    this.tell(what);
    act();
    this.moments.push(textOf(this.FS));
  }
  make(size = 60) { return make(++this.versions, size); }
  async save(path) {
    const { FS, random } = this, bytes = this.make(random.of([60, 3000, 70_000, 200_000])), part = path + '.tmp', stream = FS.open(part, 0o1101);
    this.tell(`begins to save ${path} as ${this.versions}`);
    for (let at = 0, length; at < bytes.length; at += length) {
      length = Math.min(bytes.length - at, 1 + random.below(70_000));
      FS.write(stream, bytes, at, length);
      if (random.chance(0.3)) await this.wait(16);
      if (this.tab.gone) return;
    }
    this.step('has saved it', () => {
      FS.close(stream);
      for (const copy of ['.bak', '.daily.bak']) if (FS.nodes.has(path) && random.chance(0.4)) store.copy(path, path + copy);
      FS.rename(part, path);
    });
  }
  async act() {
    const { random, FS, disk, tab } = this, path = random.of(CAREERS), files = filesOf(FS).map(([one]) => one), one = random.of(files), kept = `${path}.before-${this.versions}.bak`;
    await random.of([
      () => this.save(path), () => this.save(path), () => this.save(path),
      () => this.step(`writes ${path} at once`, () => FS.writeFile(path, this.make())),
      () => this.step('writes another file', () => FS.writeFile(random.of(OTHERS), this.make())),
      () => this.step(`deletes ${path}`, () => files.filter((file) => file.startsWith(path)).forEach(FS.unlink)),
      () => one && this.step(`deletes ${one}`, () => FS.unlink(one)),
      () => one && this.step(`gives ${one} another time`, () => FS.utime(one, 1e12, 1e12)),
      () => one && this.step(`${one} takes the place of ${path}`, () => {
        if (FS.nodes.has(path)) store.copy(path, kept);
        if (one !== path) FS.rename(one, path);
      }),
      () => this.wait(random.of([16, 300, 3000])),
      () => {
        if (!this.has.forgotten) return;
        this.tell('the browser forgets the site');
        disk.forget();
        this.moments.push('');
        this.step('writes another file', () => FS.writeFile(OTHERS[0], this.make()));  // with the next change it is noticed
        return this.wait(3000);
      },
      () => {
        if (!this.has.lost) return;
        this.tell('the connection is lost');
        disk.queue[0]?.connection.lose();
      },
      () => {
        if (!this.has.dead) return;
        this.tell('only a new document reaches the database');
        tab.dead = tab.workers;
        ++disk.age;
      },
      () => {
        if (!this.has.halted) return;
        this.tell('the phone halts the page');
        tab.haltedUntil = time.now + random.of([100, 30_000]);
      },
    ])();
    await this.wait(random.of([0, 1, 5, 300]));
  }
  async wait(milliseconds) {
    await pass(milliseconds, () => this.tab.gone);
    if (this.tab.gone) return;
    if (store.isSafe()) this.moments = [textOf(this.FS)];
  }

  // What was refused may have come later, or not. Then each file is as it once was.
  mayBe(found) {
    if (this.moments.includes(found)) return true;
    const versionOf = (path, moment) => moment.split(' ').find((one) => one.startsWith(`${path}=`));
    const paths = [found, ...this.moments].flatMap((moment) => moment.split(' ')).map((one) => one.split('=')[0]);
    return (this.has.full || this.has.faults) && paths.every((path) => this.moments.some((moment) => versionOf(path, moment) === versionOf(path, found)));
  }

  // ---- Its lives ----

  async live(isLast) {
    const { random, has, disk } = this, comes = (what) => !isLast && has[what] && random.chance(0.7), tab = this.tab = new Tab(disk, this.tell);
    this.tell(`-- a new start${isLast ? ', and all is well' : ''}`);
    tab.faults = comes('faults') ? random.of([0.01, 0.05]) : 0;
    if (comes('kill')) tab.callsLeft = random.below(random.of([10, 100]));
    disk.room = comes('full') ? disk.sizeOf() + random.of([0, 5000, 100_000]) : Infinity;
    this.hasBegun = false;
    this.FS = await startOn(disk, tab);
    if (tab.gone) return;
    if (store.keeping) return tab.faults ? tab.end() : this.fail('nothing is kept');
    await pass(30_000, () => tab.gone);
    if (tab.gone) return;
    const found = textOf(this.FS);
    if (!this.mayBe(found)) this.fail(`there is ${found}, not ${this.moments.join('\n  or ')}`);
    this.moments = [found];
    const { files, contents } = Object.fromEntries(disk.stores);
    if (contents.size !== new Set([...files.values()].map(({ content }) => content)).size) this.fail('bytes that nobody names are left');
    this.hasBegun = true;
    for (let count = isLast ? 0 : random.below(7); count > 0 && !tab.gone; --count) await this.act();
    if (random.chance(0.5)) await this.wait(20_000);
    if (tab.gone) return;
    comes('second') ? this.fallAsleep() : tab.end();
  }
  // The phone halts the page, and he plays in another tab. This one wakes up meanwhile or later, and saves: that counts
  // only if the other has not begun.
  fallAsleep() {
    const { tab, FS, random } = this, halted = random.of([5, 500, 30_000, 60_000]), path = random.of(CAREERS), late = this.make();
    this.tell(`the phone halts the page for ${halted} ms, and then it writes ${path} as ${this.versions}`);
    tab.haltedUntil = time.now + halted;
    after(halted, () => {
      FS.writeFile(path, late);
      if (!this.hasBegun) this.moments.push(textOf(FS));
    }, tab);
    this.hasBegun = false;
  }
  async run() {
    for (let lives = 1 + this.random.below(4); lives > 0; --lives) await this.live(false);
    await this.live(true);
  }
}

async function check(name, steps) {
  try {
    await steps();
    console.log(`ok ${name}`);
  } catch (error) {
    process.exitCode = 1;
    console.log(`not ok ${name}\n${error.stack}`);
  }
}

const expect = (found, wanted) => { if (found !== wanted) throw new Error(`there is ${found}, not ${wanted}`); };

// Its bytes are there again later. Nor does a new name cost them, or that the game writes everything anew.
await check('what can not be read for a while stays', async () => {
  beginAnew();
  const disk = new Disk(new Random(1)), first = await startOn(disk);
  for (const name of ['career', 'career.bak', 'other']) first.writeFile(`/data/${name}`, make(7, 60));
  await pass(3000);
  const { content } = disk.stores.get('files').get('/data/career');
  disk.unreadable.add(content);
  const FS = await startOn(disk);
  expect(textOf(FS), 'career.bak=7 career=broken: \0 other=7');
  FS.rename('/data/career', '/data/damaged');
  await pass(3000);
  disk.unreadable.clear();
  expect(textOf(await startOn(disk)), 'career.bak=7 damaged=7 other=7');
});

await check('a page that wakes up late is told, and writes over nothing', async () => {
  beginAnew();
  const disk = new Disk(new Random(1)), first = await startOn(disk), sleeper = time.tab;
  first.writeFile('/data/career', make(7, 60));
  await pass(3000);
  (await startOn(disk)).writeFile('/data/career', make(9, 60));
  await pass(3000);
  time.tab = sleeper;
  first.writeFile('/data/career', make(8, 60));
  await pass(3000);
  if (isTaken !== sleeper) throw new Error('nobody tells that the page stores no more');
  const found = textOf(await startOn(disk));
  if (found !== 'career=9') throw new Error(`there is ${found}`);
});

await check('a full phone shows its careers, and lets him delete them', async () => {
  beginAnew();
  const disk = new Disk(new Random(1)), first = await startOn(disk);
  for (const name of ['career', 'other']) first.writeFile(`/data/${name}`, make(7, 60));
  await pass(3000);
  disk.isFull = true;
  const FS = await startOn(disk);
  expect(textOf(FS), 'career=7 other=7');
  FS.writeFile('/data/other', make(8, 60));
  await pass(3000);
  expect(store.state('/data/other'), 2);
  FS.unlink('/data/career');
  await pass(3000);
  expect(store.state('/data/career'), 0);
  disk.isFull = false;
  FS.writeFile('/data/new', make(9, 60));
  await pass(3000);
  expect(textOf(await startOn(disk)), 'new=9 other=8');
});

await check('what another tab has deleted on a full phone is not taken for stored', async () => {
  beginAnew();
  const disk = new Disk(new Random(1)), first = await startOn(disk), sleeper = time.tab;
  first.writeFile('/data/career', make(7, 60));
  await pass(3000);
  disk.isFull = true;
  (await startOn(disk)).unlink('/data/career');
  await pass(3000);
  disk.isFull = false;
  time.tab = sleeper;
  first.rename('/data/career', '/data/other');
  await pass(3000);
  expect(textOf(await startOn(disk)), '');
});

await check('who begins on a full phone loses nothing later', async () => {
  beginAnew();
  const disk = new Disk(new Random(1));
  disk.isFull = true;
  const FS = await startOn(disk);
  disk.isFull = false;
  for (const name of ['career', 'other']) FS.writeFile(`/data/${name}`, make(7, 60));
  await pass(3000);
  disk.forget();
  FS.writeFile('/data/new', make(8, 60));
  await pass(3000);
  expect(textOf(await startOn(disk)), 'career=7 new=8 other=7');
});

await check('short trouble at the start hides no career', async () => {
  beginAnew();
  const disk = new Disk(new Random(1)), first = await startOn(disk);
  first.writeFile('/data/career', make(7, 60));
  await pass(3000);
  for (const content of disk.stores.get('contents').keys()) disk.unreadable.add(content);
  after(300, () => disk.unreadable.clear(), null);
  expect(textOf(await startOn(disk)), 'career=7');
});

// A folder with one career of the game's first weeks.
function layOldCareer() {
  const bytes = new Uint8Array(1036), folder = new Folder();
  new DataView(bytes.buffer).setUint32(0, 4087215054);
  bytes.set(new TextEncoder().encode('{"path":"/data/career","time":1000000000000,"length":12,"sum":1618781753,"number":41}'), 4);
  bytes.set(new TextEncoder().encode('{"season":7}'), 1024);
  folder.entries.set('0', bytes);
  navigator.storage.root.entries.set('files', folder);
  return folder;
}
const careerIn = (FS) => (FS.nodes.has('/data/career') ? new TextDecoder().decode(FS.readFile('/data/career')) : 'none');

await check('an old career is there on a full phone, and moves once it has room', async () => {
  beginAnew();
  layOldCareer();
  const disk = new Disk(new Random(1));
  disk.room = 0;
  expect(careerIn(await startOn(disk)), '{"season":7}');
  disk.room = Infinity;
  expect(careerIn(await startOn(disk)), '{"season":7}');
  expect(navigator.storage.root.entries.size, 0);
  expect(careerIn(await startOn(disk)), '{"season":7}');
});

await check('an old career is there, whenever the connection is lost', async () => {
  for (let moment = 0; moment < 40; ++moment) {
    beginAnew();
    layOldCareer();
    const disk = new Disk(new Random(1));
    after(moment, () => disk.queue[0]?.connection.lose(), null);
    for (let start = 0; start < 2; ++start) expect(careerIn(await startOn(disk)), '{"season":7}');
  }
});

await check('an old career that was deleted does not come back', async () => {
  for (const room of [0, Infinity]) {
    beginAnew();
    const folder = layOldCareer(), disk = new Disk(new Random(1));
    disk.room = room;
    folder.isHeld = room > 0;  // a sleeping tab has its file open
    (await startOn(disk)).unlink('/data/career');
    await pass(3000);
    expect(careerIn(await startOn(disk)), 'none');
  }
});

await check('old careers that can not be reached for a while are not given up', async () => {
  beginAnew();
  layOldCareer().entries.set('1', null);  // one that can never be read
  const disk = new Disk(new Random(1)), { root } = navigator.storage;
  navigator.storage.root = Object.assign(new Folder(), { isHeld: true });
  const FS = await startOn(disk);
  FS.writeFile('/data/career', make(7, 60));
  await pass(3000);
  navigator.storage.root = root;
  expect(careerIn(await startOn(disk)), '{"season":7}');
});

await check('many files on a slow phone are read with patience', async () => {
  beginAnew();
  const disk = new Disk(new Random(1)), first = await startOn(disk), paths = Array.from({ length: 20 }, (_, i) => `/data/${i}`);
  for (const path of paths) first.writeFile(path, make(7, 60));
  await pass(3000);
  disk.pace = 1000;
  const FS = await startOn(disk);
  expect(paths.filter((path) => read(FS.readFile(path)) !== '7').length, 0);
});

await check('a copy that took the place of its career does not come once more', async () => {
  beginAnew();
  const disk = new Disk(new Random(1));
  (await startOn(disk)).writeFile('/data/career.bak', make(7, 60));
  await pass(3000);
  const FS = await startOn(disk);
  FS.rename('/data/career.bak', '/data/career');
  await pass(3000);
  expect(textOf(FS), 'career=7');
});

await check('all is written anew, also when the browser forgets it while copies are read', async () => {
  beginAnew();
  const disk = new Disk(new Random(1)), first = await startOn(disk);
  for (const name of ['career', 'career.bak']) first.writeFile(`/data/${name}`, make(7, 60));
  await pass(3000);
  const FS = await startOn(disk);
  disk.forget();
  await pass(30_000);
  FS.writeFile('/data/other', make(8, 60));
  await pass(30_000);
  expect(textOf(await startOn(disk)), 'career=7 other=8');
});

await check('a database that only a new document reaches again is reached', async () => {
  for (const isForgotten of [false, true]) {
    beginAnew();
    const disk = new Disk(new Random(1)), FS = await startOn(disk);
    for (const name of ['career', 'album']) FS.writeFile(`/data/${name}`, make(1, 60));
    await pass(3000);
    time.tab.dead = 1;
    isForgotten ? disk.forget() : ++disk.age;  // the connection is gone
    FS.rename('/data/career', '/data/other');
    FS.writeFile('/data/career', make(2, 60));
    await pass(10_000);
    expect(textOf(await startOn(disk)), 'album=1 career=2 other=1');
  }
  time.tab.dead = Infinity;
  ++time.tab.disk.age;
  time.tab.FS.writeFile('/data/career', make(3, 60));
  for (let ticks = 0; ticks < 400; ++ticks) await pass(100, () => { store.state('/data/career'); });
  expect(store.state('/data/career'), 2);  // and he is told
});

await check('what was refused is stored once there is room, also when its bytes have gone meanwhile', async () => {
  beginAnew();
  const disk = new Disk(new Random(1)), FS = await startOn(disk);
  FS.writeFile('/data/career', make(1, 60));
  await pass(3000);
  disk.room = 60;
  store.copy('/data/career', '/data/career.bak');
  FS.writeFile('/data/career', make(2, 70));
  await pass(3000);
  FS.writeFile('/data/career', make(3, 60));
  await pass(3000);
  disk.room = Infinity;
  FS.writeFile('/data/other', make(4, 100));
  await pass(3000);
  const last = await startOn(disk);
  await pass(3000);
  expect(textOf(last), 'career.bak=1 career=3 other=4');
});

await check('a storage loses nothing in thousands of lives', async () => {
  const { SEED, FROM = 1, LIVES = SEED ? 1 : 3000 } = process.env, failed = [], first = Number(SEED || FROM);
  for (let seed = first; seed < first + Number(LIVES); ++seed) {
    beginAnew();
    const story = new Story(seed);
    await story.run().catch((error) => failed.push({ seed, error, told: story.told }));
    if (SEED) console.log(story.told.join('\n'));
  }
  const [shortest] = failed.sort((a, b) => a.told.length - b.told.length);
  if (shortest) throw new Error(`${failed.length} stories went wrong. SEED=${shortest.seed}:\n  ${shortest.told.join('\n  ')}\n${shortest.error.stack}`);
});
