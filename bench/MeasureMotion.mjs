// Frames a second on a phone while pages turn, sheets rise, days pass and lists scroll
import { lateCareer, lookAround, openCareer, rest } from './LateCareer.mjs';
import { onSlowPage } from './SlowPage.mjs';

const AVERAGE = 55, UNDER_THE_FINGER = 50;
const ENTERS = 320;  // milliseconds until what comes in stands still

const named = (name) => `[data-name="${name}"]`;
const back = '.page-head .icon-button';

// What runs in the page: taps, and the frames that it draws between `start` and `stop`.
const prepare = () => {
  let frames = 0, since = 0, counts = false;
  const count = () => {
    ++frames;
    if (counts) requestAnimationFrame(count);
  };
  window.motion = {
    tap(selector) { [...document.querySelectorAll(selector)].filter((one) => one.getClientRects().length).pop().click(); },
    async start() {
      await new Promise(requestAnimationFrame);  // what came before is drawn
      frames = 0;
      since = performance.now();
      counts = true;
      requestAnimationFrame(count);
    },
    stop() {
      counts = false;
      return { frames, seconds: (performance.now() - since) / 1000 };
    },
  };
};

const rate = (motions) => {
  const sum = (part) => motions.reduce((all, motion) => all + motion[part], 0);
  return sum('frames') / sum('seconds');
};

await onSlowPage(async ({ page }) => {
  await openCareer(page, lateCareer(20));
  await lookAround(page);
  await page.evaluate(prepare);
  const devtools = await page.context().newCDPSession(page);
  const { width, height } = page.viewportSize();
  const start = () => page.evaluate(() => window.motion.start());
  const stop = () => page.evaluate(() => window.motion.stop());
  const motions = new Map(), fingers = new Map();
  const add = (to, what, motion) => to.set(what, [...to.get(what) || [], motion]);

  const tap = async (selector) => {
    await page.evaluate((one) => window.motion.tap(one), selector);
    await rest(page);
  };
  // The answer to the tap is drawn first; counted is what then moves.
  const watch = async (what, selector, milliseconds = ENTERS) => {
    add(motions, what, await page.evaluate(async ([one, time]) => {
      window.motion.tap(one);
      await new Promise(requestAnimationFrame);
      await window.motion.start();
      await new Promise((done) => setTimeout(done, time));
      return window.motion.stop();
    }, [selector, milliseconds]));
    await rest(page);
  };
  const draw = async (what, from, to) => {
    await page.mouse.move(...from);
    await page.mouse.down();
    await start();
    for (let step = 1; step <= 20; ++step) {
      await page.mouse.move(...from.map((place, axis) => place + (to[axis] - place) * step / 20));
      await page.waitForTimeout(10);
    }
    add(fingers, what, await stop());
    await page.mouse.up();
    await rest(page, 1000);
  };
  const scroll = async (what) => {
    await start();
    await devtools.send('Input.synthesizeScrollGesture',
      { x: width / 2, y: height * 0.7, yDistance: -1500, speed: 2000, gestureSourceType: 'touch' });
    add(fingers, what, await stop());
    await rest(page);
  };

  for (const name of ['training', 'profile', 'match', 'club', 'life', 'match']) await watch('pages turn', named(`nav-${name}`));
  for (let round = 0; round < 3; ++round) {
    await watch('a sheet rises', named('pause-open'));
    await watch('a sheet falls', '.overlay');
    await watch('a page comes in', named('to-calendar'));
    await watch('and goes', back);
  }

  const middle = height / 2, left = 30, right = width - 30;
  for (const [from, to] of [[right, left], [right, left], [left, right], [left, right]]) await draw('pages', [from, middle], [to, middle]);
  await tap(named('pause-open'));
  await draw('a sheet', [width / 2, height - 200], [width / 2, height - 20]);
  await tap('.overlay');
  await scroll('the hub');
  await tap(named('to-table'));
  await scroll('the table');
  await tap('.tab:nth-child(2)');
  await scroll('the scorers');
  await tap(back);
  await tap(named('to-calendar'));
  await scroll('the calendar');
  await tap(back);
  await tap(named('hub-news-more'));
  await page.evaluate(() => { for (const one of document.querySelectorAll('.post__comments')) one.click(); });
  await scroll('the network');
  await tap('.tab:nth-child(3)');
  await scroll('his posts there');
  await tap(back);
  await watch('days pass', named('play'), 2500);

  for (const [title, all] of [['by themselves', motions], ['under the finger', fingers]]) {
    console.log(title);
    for (const [what, each] of all) console.log(`  ${what.padEnd(18)}${rate(each).toFixed(0)}`);
  }
  for (const [title, all, least] of [['by themselves', motions, AVERAGE], ['under the finger', fingers, UNDER_THE_FINGER]]) {
    const frames = rate([...all.values()].flat());
    console.log(`Frames a second ${title}: ${frames.toFixed(1)} of ${least}${frames < least ? ', too few' : ''}`);
    if (frames < least) process.exitCode = 1;
  }
}, 'build/site');
