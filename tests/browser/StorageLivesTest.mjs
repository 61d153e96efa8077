// Thousands of short lives of one storage, without a browser. Whatever happens to it in them: what the game was
// told is stored is there at the next start, and all else is as it was before or as it should have become.
//   SEED=123 node tests/browser/StorageLivesTest.mjs   tells one of them
//   FROM=5000 LIVES=50000 node tests/browser/StorageLivesTest.mjs   takes minutes: after a change to the storage
import { after, beginAnew, Disk, MemoryFiles, pass, Random, Tab, tellTabs, time } from './acted.mjs';
import { openStore } from '../../web/store.js';

const CAREERS = ['/data/save_1.json', '/data/save_2.json'], OTHERS = ['/data/hall.json', '/data/packs/clubs.meta.json', '/data/reset.mark'];
const BROKEN = 'broken';

// Each version of a file tells which it is, and whether it is whole.
const make = (id, size) => {
  const head = `${id}:${size}:`, bytes = new Uint8Array(Math.max(size, head.length)).fill(id % 251);
  bytes.set(new TextEncoder().encode(head));
  return bytes;
};
const read = (bytes) => {
  const [id, size] = new TextDecoder().decode(bytes.subarray(0, 20)).split(':').map(Number), wanted = size >= 0 && make(id, size);
  return wanted && wanted.length === bytes.length && wanted.every((byte, i) => byte === bytes[i]) ? id : BROKEN;
};

class Story {
  told = [];
  versions = 0;
  may = new Map();     // of each file: the version that is safe, and all that came after it
  past = new Map();    // of each file: all that it ever was
  isUnsure = false;    // since a start that could not read or open everything: what it deleted may still be there
  damaged = 0;         // files, since the last start that could read everything
  renamed = [];        // safe versions that only changed their names: each is under one of them
  dozing = null;       // a tab that the phone has halted, with its files shut
  constructor(seed) {
    this.random = new Random(seed);
    this.disk = new Disk(this.random);
    // Few kinds of trouble in one story: so it stays short, and each kind meets every other.
    this.has = Object.fromEntries(['faults', 'kill', 'power', 'full', 'damage', 'tabs', 'forgotten', 'shut', 'held', 'early', 'age', 'closed', 'halted'].map((what) => [what, this.random.chance(0.25)]));
  }
  tell = (what) => this.told.push(what);
  fail(what) { throw new Error(what); }

  // ---- What the game does ----

  now(path) { return this.FS.nodes.has(path) ? read(this.FS.readFile(path)) : null; }
  files() { return [...this.FS.nodes.keys()].filter((path) => !this.FS.nodes.get(path).folder); }
  versionsOf(path) { return this.may.get(path) || [null]; }
  became(path) {
    this.may.set(path, [...this.versionsOf(path), this.now(path)]);
    this.past.set(path, [...this.past.get(path) || [], this.now(path)]);
    this.touched.add(path);
    this.renamed = this.renamed.filter(({ places }) => !places.includes(path));
  }

  async save(path) {
    const { FS, random } = this, bytes = make(++this.versions, random.of([0, 60, 3000, 3000, 9000])), part = path + '.tmp', stream = FS.open(part, 0o1101);
    this.tell(`saves ${path} as ${this.versions}`);
    this.unfinished = part;
    for (let at = 0, length; at < bytes.length; at += length) {
      length = Math.min(bytes.length - at, 1 + random.below(6000));
      FS.write(stream, bytes, at, length);
      if (this.canBeShut() && random.chance(0.1)) {
        this.shutFiles();
        this.write(random.of(OTHERS));
      }
      if (random.chance(0.5)) await this.wait(16);
      if (this.tab.gone) return;
    }
    FS.close(stream);
    this.unfinished = '';
    this.became(part);
    for (const copy of ['.bak', '.daily.bak']) if (this.now(path) && random.chance(0.4)) this.copy(path, path + copy);
    this.move(part, path);
    if (random.chance(0.2)) {  // he leaves meanwhile: the next one follows at once
      this.write(part);
      this.move(part, path);
    }
    await this.wait(random.of([0, 16, 400]));
    if (!this.tab.gone && this.store.state(path) === 0) this.write(path + '.meta.json');
  }
  write(path) {
    this.tell(`writes ${path} as ${this.versions + 1}`);
    this.FS.mkdirTree(path.slice(0, path.lastIndexOf('/')));
    this.FS.writeFile(path, make(++this.versions, 60));
    this.became(path);
  }
  touch(path) {
    this.tell(`gives ${path} another time`);
    this.FS.utime(path, 1e12, 1e12);
    this.became(path);
  }
  copy(from, to) {
    this.tell(`copies ${from} to ${to}`);
    this.store.copy(from, to);
    this.became(to);
  }
  move(from, to) {
    this.tell(`moves ${from} to ${to}`);
    const version = this.now(from), isSafe = !this.forgotten && version !== BROKEN && this.store.state(from) === 0;
    this.FS.rename(from, to);
    this.became(from);
    this.became(to);
    if (isSafe) this.renamed.push({ version, places: [from, to] });
  }
  // Two versions of a career change places.
  exchange(path, other, kept) {
    const version = this.now(path);
    this.copy(path, kept);
    this.move(other, path);
    this.renamed.push({ version, places: [path, kept] });
  }
  delete(path) {
    this.tell(`deletes ${path}`);
    this.FS.unlink(path);
    this.became(path);
    // Its copies may still be on their way into the game.
    for (const copy of this.may.keys()) if (copy.startsWith(path) && copy.endsWith('.bak') && this.now(copy) === null) this.became(copy);
  }
  async act() {
    const { random } = this, path = random.of(CAREERS), whole = this.files().filter((one) => this.now(one) !== BROKEN);
    await random.of([
      () => this.save(path), () => this.save(path), () => this.save(path),
      () => this.write(random.of(OTHERS)),
      () => { for (const one of this.files()) if (one.startsWith(path)) this.delete(one); },
      () => { if (whole.length) this.delete(random.of(whole)); },
      () => { if (whole.length) this.touch(random.of(whole)); },
      () => { if (this.now(path)) this.move(path, path + '.damaged'); },
      () => {
        if (!whole.includes(path)) return;
        this.copy(path, path + '.before-cloud-7.bak');
        if (random.chance(0.2)) this.touch(path);
      },
      () => {
        const other = whole.find((one) => one.startsWith(path + '.before-cloud')), isSafe = (one) => !this.forgotten && whole.includes(one) && this.store.state(one) === 0;
        if (isSafe(path) && isSafe(other)) this.exchange(path, other, `${path}.before-cloud-${++this.versions}.bak`);
      },
      () => this.wait(random.of([16, 300, 3000])),
      () => this.has.tabs && this.hearAnotherTab(),
      () => this.has.forgotten && this.forgetSite(),
      () => this.canBeShut() && this.shutFiles(),
    ])();
  }

  // ---- What happens to it ----

  async hearAnotherTab() {
    this.tell('another tab asks who plays');
    tellTabs('who plays?');
    await this.wait(5000);
  }
  forgetSite() {
    this.tell('the browser forgets the site');
    this.disk.files = null;
    this.disk.beside.clear();
    this.forgotten = true;
    this.touched.clear();
    this.renamed = [];
    for (const [path, may] of this.may) this.may.set(path, [null, ...may, this.now(path)]);
  }
  canBeShut() { return this.has.shut && !this.dozing; }
  shutFiles() {
    this.tell('the browser shuts all open files');
    const open = [...this.disk.files?.values() || []].filter(({ holder }) => holder === this.tab);
    for (const file of open) file.holder = null;
    return open.length > 0;
  }
  async fallAsleep() {
    await pass(3000, () => this.tab.gone);
    if (this.tab.gone) return;
    this.tell('the phone halts the page, with its files open');
    this.tab.sleeps = true;
    this.sleeper = this.tab;
  }
  // The phone halts the page and shuts its files, and he plays in another tab. This one wakes up meanwhile or later,
  // and saves before it gives way: that counts only if he has not played.
  async doze() {
    const { tab, FS, random } = this, path = random.of(CAREERS), late = ++this.versions, halted = random.of([5, 500, 30_000, 60_000]);
    if (random.chance(0.5)) await this.act();
    if (tab.gone || !this.shutFiles()) return this.leave();
    this.tell(`the phone halts the page for ${halted} ms, and then it saves ${path} as ${late}`);
    Object.assign(tab, { haltedUntil: time.now + halted, callsLeft: Infinity });
    after(halted, () => FS.writeFile(path, make(late, 60)), tab);
    tellTabs('let me play');
    const before = new Map(this.may).set(path, [...this.versionsOf(path), late]);
    this.may = new Map(before);
    this.dozing = tab;
    const found = await this.live(false);
    this.leave();
    await pass(90_000);
    tab.gone = true;
    this.dozing = null;
    const hasPlayed = found && [...this.may].some(([one, may]) => !may.some((version) => (found.get(one) || [null]).includes(version)));
    if (hasPlayed && !this.forgotten) return;
    this.renamed = [];
    for (const [one, may] of before) this.may.set(one, [...this.versionsOf(one), ...may]);
  }
  async hang() {
    this.tell('another tab wants to play, and this one does not hear');
    tellTabs('let me play');
    await this.wait(this.random.below(6000));
    await this.act();
    await this.passAwake(6000);
    this.learn(true);
  }
  // Some files open late, or not while another program has them. That costs nothing.
  closeSome() {
    const { random, disk } = this, program = this.program = { gone: false };
    for (const [name, file] of disk.files || []) {
      if (random.chance(0.3)) {
        file.late = random.of([100, 9000, 12_000, 60_000]);
        this.tell(`${name} takes ${file.late} ms to open`);
      } else if ((!file.holder || file.holder.gone) && random.chance(0.2)) {
        file.holder = program;
        this.tell(`another program has ${name}`);
      } else if (random.chance(0.1)) {
        file.isUnreadable = true;
        this.tell(`${name} can not be read`);
      }
    }
    after(random.below(20_000), () => { program.gone = true; }, null);
  }
  openAll() {
    if (this.program) this.program.gone = true;
    for (const file of this.disk.files?.values() || []) Object.assign(file, { late: 0, isUnreadable: false });
  }
  halt() {
    const { tab } = this, halted = 11_000 + this.random.below(20_000);
    this.tell(`the phone halts the page for ${halted} ms`);
    tab.haltedUntil = time.now + halted;
  }
  async passAwake(milliseconds) {
    const { tab } = this;
    do await pass(Math.max(0, tab.haltedUntil - time.now) + milliseconds, () => tab.gone);
    while (!tab.gone && tab.haltedUntil > time.now);
  }
  leave() {
    this.tell('the page goes');
    this.tab.gone = true;
  }

  // ---- What the game is told ----

  async wait(milliseconds) {
    await pass(milliseconds, () => this.tab.gone);
    if (!this.tab.gone) this.learn(false);
  }
  // Nobody asks about a deletion: it counts once all is quiet.
  learn(isQuiet) {
    const isStored = (path) => path !== this.unfinished && this.store.state(path) === 0 && (isQuiet || this.now(path) !== null);
    if (this.forgotten) {  // it is noticed with the next change
      if (![...this.touched].some((path) => this.now(path) !== null && isStored(path))) return;
      this.forgotten = false;
      for (const path of this.files()) this.touched.add(path);
    }
    for (const path of this.touched) if (isStored(path)) this.may.set(path, [this.now(path)]);
  }

  mayBe(path, version) {
    const versions = this.versionsOf(path);
    return versions.includes(version) || (this.isUnsure && versions.includes(null) && this.past.get(path)?.includes(version)) ||
      (versions.includes(BROKEN) && version !== null);  // it only could not be read then
  }
  // One fault or damage may cost one file, and no other.
  compare(tab, isEarly, isClosed) {
    const paths = [...new Set([...this.may.keys(), ...this.files()])].filter((path) => !isEarly || !path.endsWith('.bak'));
    const wrong = paths.filter((path) => !this.mayBe(path, this.now(path)));
    const isHidden = this.store.keeping && tab.failed > 1;
    if (wrong.length > this.damaged + tab.failed && !isHidden)
      this.fail(wrong.map((path) => `${path} is ${this.now(path)}, not ${this.versionsOf(path).map(String).join(' or ')}`).join('; '));
    if (this.store.keeping && !tab.failed) this.fail('nothing is kept');
    for (const path of wrong) this.past.set(path, [...this.past.get(path) || [], this.now(path)]);
    const lost = this.renamed.find(({ version, places }) => !places.some((path) => this.now(path) >= version));  // or a newer one that could not be read
    if (lost && !this.damaged && !tab.failed && !isEarly) this.fail(`${lost.version} was renamed and is gone`);
    this.isUnsure ||= tab.failed > 0 || isClosed;
    if (tab.failed || isEarly) return;  // more may be there next time
    if (this.damaged) this.renamed = [];
    this.damaged = 0;
    this.isUnsure = isClosed;
    for (const path of paths) this.may.set(path, [this.now(path)]);
  }

  // ---- Its lives ----

  async live(isLast) {
    const { random, has, disk } = this, comes = (what, share) => !isLast && has[what] && random.chance(share);
    const tab = this.tab = time.tab = new Tab(disk, this.tell);
    const { sleeper } = this;
    if (sleeper && (isLast || random.chance(0.5))) after(random.below(2500), () => { sleeper.gone = true; }, null);
    const isHeld = () => sleeper && !sleeper.gone && [...disk.files?.values() || []].some(({ holder }) => holder === sleeper);
    this.touched = new Set();
    this.forgotten = false;
    this.tell(`-- a new start${isLast ? ', and all is well' : ''}`);
    tab.isOld = has.age;
    tab.faults = comes('faults', 0.7) ? random.of([0.01, 0.05]) : 0;
    tab.refusal = random.of(['throws', 'answers short', 'answers too much']);
    disk.room = comes('full', 0.7) ? disk.used + random.of([0, 500, 5000, 20000]) : Infinity;
    if (disk.room < Infinity) this.tell(`there is room for ${disk.room - disk.used} bytes more`);
    const ending = comes('power', 0.8) ? 'the power goes' : comes('kill', 0.8) ? 'the page is killed' : '';
    if (ending) tab.callsLeft = random.below(random.of([30, 150]));
    tab.end = () => {
      this.tell(ending);
      tab.gone = true;
      if (ending !== 'the power goes') return;
      disk.powerGoes();
      if (this.dozing) this.dozing.gone = true;
    };

    const isClosed = comes('closed', 0.7);
    this.openAll();
    if (isClosed) this.closeSome();
    if (comes('halted', 0.7)) after(random.of([random.below(20), random.below(20_000)]), () => { if (!tab.gone) this.halt(); }, null);

    this.store = null;
    openStore(() => {}).then((store) => { this.store = store; });
    await pass(90_000, () => this.store || tab.gone);
    if (tab.gone) return;
    if (!this.store) this.fail('the game never starts');
    this.FS = new MemoryFiles();
    this.store.attach(this.FS, () => {});
    if (isHeld()) {
      if (!this.store.isHeld && !sleeper.failed && tab.failed < 2) this.fail('the game starts without the files that another tab holds');
      return this.leave();
    }
    if (this.store.isHeld && (isClosed || this.dozing)) return this.leave();
    const isEarly = comes('early', 0.5);  // he plays before the copies have come
    if (isEarly) has.forgotten = false;   // those would be gone
    else await this.passAwake(1000);
    if (tab.gone) return;
    this.compare(tab, isEarly, isClosed);
    const found = new Map(this.may);
    if (isLast) return;
    if (this.store.keeping || (isEarly && tab.failed)) return this.leave();

    for (let count = random.below(6); count >= 0 && !tab.gone; --count) await this.act();
    if (random.chance(0.5)) await pass(13_000, () => tab.gone);
    if (tab.gone) return found;
    if (!time.events.some((event) => event.tab === tab)) {
      this.learn(true);
      const refused = this.files().filter((path) => this.store.state(path) !== 0);
      if (refused.length && !tab.faults && disk.room === Infinity) this.fail(`${refused.join()}: not stored, and nothing is wrong`);
    }
    await (comes('held', 0.3) ? this.fallAsleep() : comes('held', 0.3) ? this.hang() : comes('shut', 0.5) && !this.dozing ? this.doze() : this.leave());
    return found;
  }

  async run() {
    for (let lives = 1 + this.random.below(4); lives > 0; --lives) {
      const before = this.tab;
      await this.live(false);
      if (before && !before.sleeps) before.gone = true;
      this.disk.files ||= new Map();
      const damage = this.has.damage && this.random.chance(0.5) && this.disk.breakOne();
      if (!damage) continue;
      this.tell(`on the disk, ${damage}`);
      ++this.damaged;
    }
    await this.live(true);
    // What was left over goes when its file is written again.
    for (const path of this.files()) this.write(path);
    await this.passAwake(3000);
    const wanted = this.files().reduce((sum, path) => sum + this.FS.stat(path).size + 2048, 0);
    if (this.disk.used > wanted) this.fail(`${this.disk.used - wanted} bytes are lost`);
  }
}

// As earlier versions wrote them: with one header, and where that was lost a guessed one, at times with a length
// that can't be.
async function openOldFiles() {
  const disk = new Disk(new Random(1)), slot = (sum, header, text) => {
    const bytes = new Uint8Array(1024 + text.length);
    new DataView(bytes.buffer).setUint32(0, sum);
    bytes.set(new TextEncoder().encode(header), 4);
    bytes.set(new TextEncoder().encode(text), 1024);
    return bytes;
  };
  disk.add('0', slot(2688957093, '{"path":"/data/save_1.json","time":1000000000000,"length":12,"sum":1618781753,"number":41}', '{"season":7}'));
  disk.add('1', slot(3330168969, '{"path":"/data/save_2.json","time":1000000000000,"length":-1024,"sum":-1,"number":42}', ''));
  disk.add('2', slot(2942692049, '{"path":"/data/save_3.json","time":1000000000000,"length":12,"sum":-1,"number":43}', '{"season":3}'));
  // They get their second header, so that from then on each may be lost in its turn.
  for (const lost of [null, 0, 1024 + 12]) {
    if (lost !== null) disk.files.get('0').bytes.fill(7, lost, lost + 1024);
    const found = textsIn(await startOn(disk));
    if (found !== '/data/save_1.json: {"season":7},/data/save_3.json: {"season":3}') throw new Error(found);
    await pass(5000);
  }
}

const textsIn = (FS) => [...FS.nodes].slice(1).map(([path, { contents }]) => `${path}: ${new TextDecoder().decode(contents)}`).sort().join();
let store, isTold;  // that another tab has the files
async function startOn(disk, meanwhile = () => {}) {
  if (time.tab) time.tab.gone = true;
  time.tab = new Tab(disk, () => {});
  store = null;
  isTold = false;
  openStore(() => { isTold = true; }).then((opened) => { store = opened; });
  meanwhile();
  await pass(90_000, () => store);
  const FS = new MemoryFiles();
  store.attach(FS, () => {});
  return FS;
}

// The page was killed in the middle of a change, and the power goes once it is open again.
async function findTheSameAgain() {
  for (let seed = 1; seed <= 500; ++seed) {
    beginAnew();
    const random = new Random(seed), disk = new Disk(random), FS = await startOn(disk);
    FS.writeFile('/data/career', 'old');
    await pass(3000);
    random.chance(0.5) ? FS.unlink('/data/career') : FS.writeFile('/data/career', 'new');
    Object.assign(time.tab, { callsLeft: random.below(20), end() { this.gone = true; } });
    await pass(3000, () => time.tab.gone);
    const found = textsIn(await startOn(disk));
    disk.powerGoes();
    const next = textsIn(await startOn(disk));
    if (next !== found) throw new Error(`"${found}" has become "${next}" (${seed})`);
  }
}

// Two careers change places, or one is set aside. A single call fails, and the page is killed some calls later.
async function changeNames() {
  const ways = [
    (FS) => { store.copy('/data/career', '/data/kept'); FS.rename('/data/other', '/data/career'); },
    (FS) => FS.rename('/data/career', '/data/kept'),
  ];
  for (let story = 0; story < 800; ++story) {
    beginAnew();
    const disk = new Disk(new Random(1)), FS = await startOn(disk), left = (story >> 1) % 20;
    FS.writeFile('/data/career', 'the first career');
    FS.writeFile('/data/other', 'another');
    await pass(3000);
    const kill = () => { time.tab.gone = true; };
    Object.assign(time.tab, { callsLeft: left, end() { Object.assign(this, { callsLeft: story / 40, end: kill }); } });
    ways[story % 2](FS);
    await pass(100, () => time.tab.gone);
    if (!time.tab.gone) FS.writeFile('/data/small', '');
    await pass(100, () => time.tab.gone);
    const found = textsIn(await startOn(disk));
    if (!/the first career/.test(found) || !/another/.test(found)) throw new Error(`story ${story}: there is only ${found}`);
  }
}

// Another program has some of a career's files, or the storage opens them late. All that lies there is known, and
// what he does then counts at the next start.
async function openTheRest() {
  const SAVE = '/data/save_1.json', SUMMARY = SAVE + '.meta.json', COPY = SAVE + '.bak', PROGRAM = { gone: false };
  const ways = { late: { late: 12_000 }, 'never opened': { late: Infinity }, refused: { holder: PROGRAM } };
  const deeds = {
    'nothing': [() => {}, { [SAVE]: 'season 7', [SUMMARY]: 'its summary', [COPY]: 'season 6' }],
    'plays on': [(FS) => { FS.writeFile(SAVE, 'season 8'); }, { [SAVE]: 'season 8', [SUMMARY]: 'its summary', [COPY]: 'season 6' }],
    'takes an old file': [(FS) => {
      store.copy(SAVE, SAVE + '.before.bak');
      FS.writeFile('/data/old', 'season 1');
      FS.rename('/data/old', SAVE);
    }, { [SAVE]: 'season 1', [SUMMARY]: 'its summary', [COPY]: 'season 6', [SAVE + '.before.bak']: 'season 7' }],
    'deletes it': [(FS) => { for (const path of [SUMMARY, SAVE, COPY]) FS.unlink(path); }, {}],
  };
  const textOf = (files) => Object.entries({ '/data/other': 'another', ...files }).map(([path, text]) => `${path}: ${text}`).sort().join();
  for (const [way, trouble] of Object.entries(ways)) for (const closed of [[SAVE], [SAVE, SUMMARY], [SAVE, SUMMARY, COPY]]) for (const [deed, [act, wanted]] of Object.entries(deeds)) {
    if (trouble.late === Infinity && !Object.keys(wanted).length) continue;  // it is back then: better than the other way round
    beginAnew();
    const disk = new Disk(new Random(1)), expectFiles = (FS, files, when) => {
      if (textsIn(FS) !== textOf(files)) throw new Error(`${closed.join(' and ')} ${way}, he ${deed}, ${when}: there is ${textsIn(FS)}`);
    };
    let FS = await startOn(disk);
    for (const [path, text] of Object.entries({ ...deeds.nothing[1], '/data/other': 'another' })) FS.writeFile(path, text);
    await pass(5000);
    for (const file of closed.flatMap((path) => disk.filesOf(path))) Object.assign(file, { holder: null }, trouble);
    FS = await startOn(disk);
    await pass(1000);
    expectFiles(FS, deeds.nothing[1], 'at this start');
    act(FS);
    await pass(500);
    for (const file of disk.files.values()) if (file.holder === PROGRAM) file.holder = null;
    FS.writeFile('/data/other', 'another');
    await pass(20_000);
    for (const file of disk.files.values()) file.late = 0;
    FS = await startOn(disk);
    await pass(1000);
    expectFiles(FS, wanted, 'at the next start');
  }
}

// However long the phone sleeps, and whenever: nothing is missing, and nothing counts as refused.
async function sleepThrough() {
  for (let halted = 0; halted < 60; ++halted) {
    beginAnew();
    const disk = new Disk(new Random(halted)), sleep = () => after(halted % 30, () => { time.tab.haltedUntil = time.now + 60_000; });
    let FS = await startOn(disk);
    FS.writeFile('/data/career', 'season 7');
    await pass(3000);
    FS.writeFile('/data/career', 'season 8');
    sleep();
    for (let seconds = 0; seconds < 70; ++seconds) {
      await pass(1000);
      if (store.state('/data/career') === 2) throw new Error(`halted after ${halted % 30} ms, a save counts as refused`);
    }
    FS = await startOn(disk, sleep);
    if (textsIn(FS) !== '/data/career: season 8') throw new Error(`halted after ${halted % 30} ms, the game starts with ${textsIn(FS)}`);
  }
}

// A phone shuts the files of a page that it has halted, and another tab plays on. Then the first one wakes up, and
// saves before it gives way.
async function wakeUpLate() {
  for (const isPlayed of [true, false]) {
    beginAnew();
    const disk = new Disk(new Random(1)), first = await startOn(disk), sleeper = time.tab;
    first.writeFile('/data/career', 'season 7');
    await pass(3000);
    for (const file of disk.files.values()) file.holder = null;
    sleeper.haltedUntil = 1e9;
    time.tab = null;
    (await startOn(disk)).writeFile('/data/career', 'season 9');
    await pass(3000);
    const other = time.tab;
    other.gone = !isPlayed;
    sleeper.haltedUntil = 0;
    time.tab = sleeper;
    first.writeFile('/data/career', 'season 7');
    await pass(20_000);
    if (!isTold) throw new Error('nobody tells that the page stores no more');
    other.gone = true;
    const found = textsIn(await startOn(disk));
    if (found !== '/data/career: season 9') throw new Error(`what was played since is gone: ${found}`);
  }
}

// It opens them again where no other tab has had them, whatever else can't be read, and since when.
async function wakeUpAlone() {
  const ways = { 'all can be read': [false, false], 'one can no longer be read': [false, true], 'one can be read at last': [true, false] };
  for (const [way, [before, after]] of Object.entries(ways)) {
    beginAnew();
    const disk = new Disk(new Random(1)), make = (isUnreadable) => { for (const file of disk.filesOf('/data/other')) Object.assign(file, { isUnreadable }); };
    const first = await startOn(disk);
    for (const name of ['career', 'other']) first.writeFile(`/data/${name}`, 'another');
    await pass(3000);
    make(before);
    const FS = await startOn(disk);
    await pass(3000);
    for (const file of disk.files.values()) file.holder = null;
    make(after);
    for (const season of ['season 7', 'season 8']) {
      FS.writeFile('/data/career', season);
      await pass(8000);
      if (store.state('/data/career')) throw new Error(`${way}: ${season} is not stored`);
    }
    const found = textsIn(await startOn(disk));
    if (found !== '/data/career: season 8,/data/other: another') throw new Error(`${way}: then there is ${found}`);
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

beginAnew();
await check('files of earlier versions open', openOldFiles);
await check('what one start has found, the next one finds', findTheSameAgain);
await check('a new name costs nothing, whichever call fails', changeNames);
await check('what opens late or not at all is there all the same', openTheRest);
await check('a phone that sleeps has not waited', sleepThrough);
await check('a page that wakes up late writes over nothing', wakeUpLate);
await check('a page that wakes up alone stores on', wakeUpAlone);
await check('a storage loses nothing in thousands of lives', async () => {
  const { SEED, FROM = 1, LIVES = SEED ? 1 : 3000 } = process.env, failed = [], first = Number(SEED || FROM);
  for (let seed = first; seed < first + Number(LIVES); ++seed) {
    beginAnew();
    const story = new Story(seed);
    await story.run().catch((error) => failed.push({ seed, error, told: story.told }));
    if (SEED) console.log(story.told.join('\n'));
  }
  const [shortest] = failed.sort((a, b) => a.told.length - b.told.length);
  if (shortest) throw new Error(`${failed.length} stories went wrong. SEED=${shortest.seed}:\n  ${shortest.told.join('\n  ')}\n${shortest.error.message}`);
});
