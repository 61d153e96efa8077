// Starts the game on the page and runs its frames.
import createGame from './brisola.js';
import { prepareAudio } from './audio.js';
import { stayAwake } from './awake.js';
import { careersFile } from './careers-file.js';
import { desk } from './desk.js';
import { showGame } from './dom.js';
import { gunzipSync, gzip, gzipSync } from './fflate.js';
import { download, language } from './download.js';
import { handOver } from './hand-over.js';
import menus from './menu.js';
import { openOutside } from './outside.js';
import { phone } from './phone.js';
import { copy, share } from './share.js';
import { inSafeMode, isGivenUp, startBegins, startEnds, startIsDone, startIsLeft, tryInSafeMode } from './starts.js';
import { openStore } from './store.js';
import { askForTurn, onAskedForTurn, takeTurn } from './turn.js';
import { say, speak } from './words.js';

globalThis.understood = true;  // index.html tells a browser that is too old
const root = document.getElementById('game');
let ended = false, store;
speak(language);
// Before Chromium 108 the style sheet counts what lies under the address bar as seen, and there are the buttons.
if (!CSS.supports('height: 1dvh')) {
  const measure = () => document.documentElement.style.setProperty('--high', `${innerHeight}px`);
  addEventListener('resize', measure);
  measure();
}
desk(root);

// `ways` are buttons and what they do. One that leaves the page here comes back with the text that he reads then.
function failure(text, ways) {
  const page = document.createElement('div'), words = document.createElement('p');
  page.className = 'failure';
  words.textContent = text;
  page.append(words, ...Object.entries(ways).map(([name, action]) => {
    const button = document.createElement('button');
    button.textContent = name;
    button.onclick = async () => {
      button.disabled = true;  // another tab may take seconds to give way
      const told = await action();
      if (told) [words.textContent, button.disabled] = [told, false];
    };
    return button;
  }));
  return page;
}
// The game is called no more; the player reads why and goes on with a button.
function end(...what) {
  if (ended) return;
  ended = true;
  startIsLeft();
  stayAwake(false);
  module.audio?.close();
  document.getElementById('loading')?.remove();
  ahead?.remove();
  root.replaceChildren(failure(...what));
}
const reload = () => location.reload();
function notLoaded() {
  const [text, button] = globalThis.notLoaded[language.slice(0, 2)];  // index.html has the words
  end(text, { [button]: reload });
}
// A browser that may keep nothing doesn't even let anybody ask.
const session = (() => { try { return sessionStorage; } catch { return null; } })();

const keepOffline = () => (phone ? null : navigator.serviceWorker?.register('sw.js').catch((error) => console.warn('[Brisola]', error)));

async function openAgain(copy) {
  if (await copy) await within(20_000, navigator.serviceWorker.ready);
  reload();
}

function fail(what) {
  console.error('[Brisola]', what);
  // Files of two versions, as browsers and hosts mix them on early visits, would stop every start: the offline copy is whole.
  const copy = keepOffline();
  if (startEnds()) {
    ended = true;  // whoever leaves the page saves, and something is broken
    return reload();
  }
  end(say('stopped'), { [say('openAgain')]: () => openAgain(copy) });
}

// The game doesn't open any more: his careers can go on elsewhere all the same.
async function giveCareers({ all }) {
  const file = await careersFile(await all()), ways = {}, { outside } = module;
  const hand = (way) => async () => say(await way(...file).catch(() => null) === null ? 'notWritten' : 'givenUp');
  if (file) ways[say('keep')] = hand(outside.keep);
  if (file && navigator.canShare) ways[say('send')] = hand(outside.give);
  const copy = keepOffline();  // a later version may open
  ways[say('openAgain')] = () => {
    tryInSafeMode();
    return openAgain(copy);
  };
  end(say(file ? 'givenUp' : 'stopped'), ways);
}

// Where nobody touches anything and nothing changes, few frames are enough: each keeps the phone warm.
const AWHILE = 1000, REST = 100;
let stirredAt = 0, resting = 0, nextFrame;
function stir() {
  stirredAt = performance.now();
  if (!resting) return;
  clearTimeout(resting);
  resting = 0;
  nextFrame();
}

const call = (name) => (...values) => {
  if (ended) return 0;
  if (name !== 'frame') stir();
  try { return module['_game_' + name](...values); } catch (error) { fail(error.stack || error); return 0; }
};

const answered = call('answered');
const module = root.game = {  // the flows in tests/browser look in
  // ?gallery and ?page=… open the developers' pages where the build has them; ?match is one of them.
  arguments: [...new URLSearchParams(location.search.replace(/^\?match\b/, '?page&match'))]
    .map(([name, value]) => `${name}=${value}`),
  preRun: [() => store.attach(module.FS, call('files_came'))],
  keeping: () => store.keeping,
  stateOf: (path) => store.state(path),
  storageTakes: async (path) => (await store.takes(path) ? '' : null),
  copyFile: (from, to) => store.copy(from, to),
  failed: fail,
  copy, share, speak, stayAwake,
  gzip: { gunzipSync, gzip, gzipSync },
  canLeave: Boolean(phone),
  outside: openOutside(),
  inSafeMode: () => inSafeMode() && !store.keeping,
  async fetchFile(path) {
    const response = await fetch(path, { signal: AbortSignal.timeout?.(60_000) });
    return response.ok ? new Uint8Array(await response.arrayBuffer()) : null;
  },
  // What the game has asked for, once it is there: bytes, a text, or nothing.
  answer(number, thing) {
    const tell = (given) => answered(number, given == null ? 0 : module.handOver(given));
    Promise.resolve(thing).then(tell, (error) => { console.warn('No answer:', error); tell(null); });
  },
  handOver,
  started() {
    const typed = call('typed');
    module.page = showGame({
      pointer: call('pointer'), focused: call('focused'),
      typed(id, text) {
        const bytes = module.lengthBytesUTF8(text) + 1, place = module._malloc(bytes);
        module.stringToUTF8(text, place, bytes);
        typed(id, place);
        module._free(place);
      },
      committed: call('committed'), scrolled: call('scrolled'), resized: call('resized'), flush: call('flush'),
      styleNames() {
        const names = [];
        for (let i = 0, name; (name = module.UTF8ToString(module._game_style_name(i))); ++i) names.push(name);
        return names;
      },
    }, root);
    const frame = call('frame');
    let rested = 0;
    const tick = (time) => {
      const mayRest = frame(time, rested);
      if (module.page.frameDone() || !mayRest) stir();
      if (ended) return;
      rested = performance.now() - stirredAt > AWHILE ? REST : 0;
      if (rested) resting = setTimeout(() => { resting = 0; nextFrame(); }, REST);
      else nextFrame();
    };
    nextFrame = () => requestAnimationFrame(tick);
    nextFrame();
    listen();
    document.getElementById('loading').remove();
    session?.removeItem('mended');
    startIsDone();
  },
};

// The back gesture is a key: steps of history lie in front of the page for it. Browsers pass over what comes without
// a touch, and Chromium then over the others, too: touches bring them, and enough for many steps in a row. Comes back
// with the way out of the page.
function hearBackGesture(back) {
  const MOST = 12;
  let step = history.state?.step || 0, leaving = false;  // after a reload some are there already
  const refill = () => { while (step < MOST) history.pushState({ step: ++step }, ''); };
  const leave = () => {
    leaving = step > 0;
    if (leaving) return history.go(-step);
    history.back();
    close();  // an installed page has nothing behind it: it goes with one more press
  };
  addEventListener('click', refill, true);
  addEventListener('popstate', ({ state }) => {
    const before = step;
    step = state?.step || 0;
    if (step > before) return;  // forward
    if (leaving || !back()) leave();
    else if (!step) refill();  // Firefox may pass over all of them at once, but takes new ones
  });
  return leave;
}

function listen() {
  const paused = call('paused'), unfocused = call('unfocused'), back = call('back');
  document.addEventListener('visibilitychange', () => {
    paused(document.hidden ? 1 : 0);
    if (document.hidden) keepCareers();
  });
  addEventListener('pagehide', () => paused(1));
  // What has the focus for a moment only, such as a question that is answered, is no looking away.
  addEventListener('blur', () => setTimeout(() => document.hasFocus() || unfocused(), 500));
  module.back = back;
  module.leave = phone ? () => phone.leave() : hearBackGesture(back);
  addEventListener('keydown', (event) => { if (event.key === 'Escape') back(); });
  onAskedForTurn(async () => {
    paused(1);
    leftToAnother();
    await store.close();
  });
}

async function playHere() {
  await askForTurn();
  reload();
}

const leftToAnother = () => end(say('elsewhere'), { [say('playHere')]: playHere });
const within = (milliseconds, promise) => Promise.race([promise, new Promise((resolve) => setTimeout(resolve, milliseconds))]);
const next = (target, event) => new Promise((resolve) => target.addEventListener(event, resolve, { once: true }));

// A new version that has arrived whole takes over before the game starts. True when it has.
async function takeNewVersion() {
  if (!navigator.serviceWorker?.controller) return false;  // this page comes from the host as it is
  const registration = await navigator.serviceWorker.getRegistration();
  if (location.hostname === 'localhost') {  // developers want what they have just built
    await within(2000, registration.update().catch(() => {}));
    if (registration.installing) await within(2000, next(registration.installing, 'statechange'));
  }
  if (!registration.waiting) return false;
  const taken = next(navigator.serviceWorker, 'controllerchange').then(() => true);
  registration.waiting.postMessage('take over');
  // Chromium lets go of the old version at once, or only when the page opens one more worker.
  if (await within(300, taken)) return true;
  const another = new Worker('store-worker.js', { type: 'module' });
  if (await within(3000, taken)) return true;
  another.terminate();
  taken.then(reloadInMenu);  // a browser that takes longer: the rest of this page would be of the new version
  return false;
}
// Never under the player's hands, nor with a career that only the page has.
function reloadInMenu() {
  const isInMenu = [...root.querySelectorAll('.root > :is(.page, .overlay)')].pop()?.matches('.page--menu');
  isInMenu && store.isSafe() ? reload() : setTimeout(reloadInMenu, 1000);
}

// A hard reload passes over what is kept, and the next start finds it. There a kept file that is broken would be so every
// time: all of them are fetched anew, once.
async function canMend() {
  const copy = await navigator.serviceWorker?.getRegistration().catch(() => null);
  if (!copy?.active || session?.getItem('mended')) return false;
  session?.setItem('mended', '1');
  if (!navigator.serviceWorker.controller) return true;
  for (const registration of await navigator.serviceWorker.getRegistrations()) await registration.unregister();
  return caches.delete('brisola');
}

const load = (family, text = 'Матч Match İ 27') => document.fonts.load(`20px "${family}"`, text);
const loadLetters = () => ['Sofia Sans Variable', 'Sofia Sans Extra Condensed Variable', 'Big Shoulders Inline'].map((family) => load(family));

// The first picture of the game stands there whole: its letters and what the menu is painted with. Sounds
// are fetched after them.
function firstPicture() {
  // The menu has only these, and with a career two kinds of them: the others are fetched after it.
  const isKept = phone || navigator.serviceWorker?.controller, text = say('stopped') + (isKept ? ' 27' : '');
  const letters = [load('Sofia Sans Extra Condensed Variable', text), load('Big Shoulders Inline', '10')];
  if (isKept) letters.push(load('Sofia Sans Variable', text));
  // Held by the page itself, or the menu's style sheets would ask the network for them again. Masks are
  // asked for as if they came from another host.
  const pictures = ['menu/lights', 'menu/shade', 'menu/cloth', 'menu/collar', 'glyphs/back'].map((name, place) => {
    const picture = new Image();
    if (place > 1) picture.crossOrigin = 'anonymous';
    picture.src = `ui/${name}.svg`;
    return picture;
  });
  module.firstPictures = pictures;
  return within(4000, Promise.allSettled([...letters, ...pictures.map((picture) => picture.decode())]));
}

// A browser on a full phone deletes what it hasn't promised to keep. Chromium promises it to whoever plays much, Firefox
// asks the player: once a visit, not before he has something to lose, nor again once he has agreed.
let hasAsked = false;
async function keepCareers() {
  if (hasAsked || !module.FS.readdir('/data').some((name) => name.startsWith('save_'))) return;
  hasAsked = true;
  // Where the browser refuses these, the game stays as long as the browser likes.
  try { await navigator.storage.persisted() || await navigator.storage.persist(); } catch {}
}

// A new player reads the menu while most of the game is still on its way: `menu.js` has it as the game will draw it. Who taps
// it sees how much has come, and then what he has tapped.
let ahead = null, tapped = null;
function showMenuAhead({ words, texts }) {
  const nobody = new Proxy({ styleNames: () => menus.styles }, { get: (own, name) => own[name] || (() => {}) });
  ahead = document.createElement('div');
  ahead.className = 'ahead';
  ahead.addEventListener('click', ({ target }) => {
    tapped = target.closest('button')?.dataset.name;
    if (tapped) document.getElementById('loading')?.classList.add('loading--over');
  });
  root.after(ahead);
  showGame(nobody, ahead).apply(Uint32Array.from(words), texts);
  ahead.querySelector('.overlay')?.remove();  // what the game asks him first comes with it
}

async function start() {
  if (globalThis.tooOld) return;  // index.html has told it
  // By http a page gets no turn and no offline copy, and its careers would lie apart from those of https.
  if (!isSecureContext && location.protocol === 'http:') return location.replace(`https${location.href.slice(4)}`);
  // A browser opens what he is likely to visit ahead of him, and gives no turn before he comes.
  if (document.prerendering) await next(document, 'prerenderingchange');
  // Once the browser has put the tab away, each step that lies in front of it (hearBackGesture) would load the game anew.
  // After a reload they are still this page's own.
  if (history.state?.step && performance.getEntriesByType('navigation')[0]?.type !== 'reload') {
    history.go(-history.state.step);
    await within(1000, next(globalThis, 'popstate'));
  }
  let hasTurn = true;  // also while he hands it over himself
  const turn = takeTurn(() => { hasTurn = false; leftToAnother(); }, () => store?.isRefused()).then((why) => {
    if (!why) startBegins();
    return why;
  });
  const storage = openStore(turn, leftToAnother, () => hasTurn);
  storage.catch(() => {});  // he is told below
  const why = await turn;
  if (why) return end(say(why), { [say('playHere')]: playHere });
  const update = takeNewVersion();
  if (await within(300, update)) return reload();
  if (isGivenUp()) return await update ? reload() : giveCareers(await storage);
  const picture = firstPicture(), arrived = download();
  module.audio = prepareAudio();
  Promise.all([storage, picture]).then(([{ isEmpty }]) => {
    if (isEmpty && !phone && !game && !ended && language in menus) showMenuAhead(menus[language]);  // the app's has a way out
  }, () => {});
  // The program is made ready while the careers are still being read, and begins once all is there.
  let begin, game;
  const isWhole = new Promise((resolve) => { begin = resolve; });
  module.instantiateWasm = (imports, done) => {
    arrived.then(({ program }) => WebAssembly.instantiate(program, imports).then(async (instance) => {
      await isWhole;
      done(instance, program);
    }).catch(fail), () => {});  // what has not arrived is told below
    return {};
  };
  const created = createGame(module);
  try {
    [store, game] = await Promise.all([storage, arrived]);
  } catch (error) {
    console.error('[Brisola]', error);
    if (navigator.onLine && await canMend()) return reload();
    return notLoaded();
  }
  if (await update) return reload();
  await picture;
  if (ended) return store.close();  // another tab has taken the turn meanwhile
  module.audio.files = game.sizes;
  module.preRun.push(() => module.FS.writeFile('/content.zip', new Uint8Array(game.content), { canOwn: true }));
  // The other languages come when they are asked for (Platform/Download.h).
  if (game.texts) module.preRun.push(() => {
    module.FS.mkdirTree(`/content/translations/${language}`);
    module.FS.writeFile(`/content/translations/${language}/all.txt`, new Uint8Array(game.texts), { canOwn: true });
  });
  begin();
  await created;
  await within(1000, new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn))));  // he sees the menu first
  if (ahead) {
    const isAsked = root.querySelector('.overlay');  // and nothing opens over the question
    const button = (name) => (name && !isAsked ? root.querySelector(`[data-name="${name}"]`) : null);
    const focused = ahead.querySelector(':focus')?.dataset.name;
    ahead.remove();
    // He has long seen these: they take a tap at once (finger.js).
    for (const node of root.querySelectorAll('.page--menu, .page--menu *')) node.cameAt = 0;
    button(focused)?.focus();
    button(tapped)?.click();
  }
  module.audio.open();
  loadLetters();
  keepCareers();
  module.FS.unlink('/content.zip');  // the game has read it
  game.content = game.texts = null;  // or their bytes would lie there for as long as the page lives
  keepOffline();
}

// Only what breaks off the game's own script. Browsers and their extensions report here too, also what
// harms nothing, such as a late notice of a size.
addEventListener('error', ({ error, filename }) => { if (error && isOurs(filename)) fail(error.stack || error); });
// Safari shows a page again as it was left, but its turn is gone. What was on its way to the storage goes there first.
addEventListener('pageshow', async ({ persisted }) => {
  if (!persisted) return;
  ended = true;
  await within(4000, store?.close()).catch(() => {});
  reload();
});
start().catch((error) => fail(error.stack || error));
