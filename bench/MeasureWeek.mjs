// A week of a grown career on a phone, and the close of its season: how long the page stands still
//
// Counted is what the page's own thread works, four times over: whatever else runs on this machine then
// changes little. A week is the game's own work; drawing the hub anew comes on top and is only told.
import { launch, open, serve } from '../tests/browser/page.mjs';
import { lateCareer, openCareer } from './LateCareer.mjs';
import { conclude } from './SlowPage.mjs';

const WEEK_BUDGET = 100, SEASON_BUDGET = 1500, SLOWED = 4;

// Lets the days pass until the season is closed, and takes what comes on the way. Looks only now and
// then: a question in every frame would lay out the page for its answer.
const live = async () => {
  const shown = (selector) => [...document.querySelectorAll(selector)].filter((one) => one.getClientRects().length).pop();
  // With a finger: for keys the page also looks after each change where they are.
  const tap = (thing) => {
    thing?.click();
    thing?.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  };
  let days = 0, day = '', sign = false;
  new MutationObserver(() => { sign ||= !!document.querySelector('.closing'); }).observe(document.body, { childList: true, subtree: true });
  tap(shown('[data-name="calendar-speed"]'));
  for (const end = performance.now() + 90_000; performance.now() < end;) {
    await new Promise((done) => setTimeout(done, 60));
    if (shown('.page--season-report')) return { weeks: Math.floor(days / 7), sign };
    const today = shown('.calendar__today')?.textContent;
    if (today !== day) ++days;
    day = today;
    if (shown('.page:not(.page--behind) .calendar--runs')) continue;
    tap(['option-0', 'option-1', 'outcome-done', 'promise-stay', 'play'].map((name) => shown(`[data-name="${name}"]`)).find(Boolean));
  }
  throw new Error('the season does not end');
};

// The long tasks of the page in milliseconds, the longest first: all of it, and what the game worked.
function longTasks({ traceEvents }) {
  const timed = traceEvents.filter(({ ph, tdur }) => ph === 'X' && tdur);
  const frames = timed.filter(({ name }) => name === 'FireAnimationFrame');
  return timed.filter(({ name, tid, tdur }) => name === 'RunTask' && tid === frames[0].tid && tdur > 5000).map((task) => {
    const within = frames.filter(({ ts }) => ts >= task.ts && ts < task.ts + task.dur);
    return { all: SLOWED * task.tdur / 1000, game: SLOWED * within.reduce((sum, { tdur }) => sum + tdur, 0) / 1000 };
  }).sort((a, b) => b.all - a.all);
}

const career = lateCareer(10);
const { address, stop } = await serve('build/site');
const browser = await launch();

async function round() {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 }, deviceScaleFactor: 3 });
  await open(page, address);
  await openCareer(page, career);
  await browser.startTracing(page, { categories: ['toplevel', 'devtools.timeline', 'disabled-by-default-devtools.timeline'] });
  const { weeks, sign } = await page.evaluate(live);
  await page.waitForTimeout(500);
  const [close, ...others] = longTasks(JSON.parse((await browser.stopTracing()).toString()));
  await page.close();
  const ends = others.slice(0, weeks), middle = (part) => ends.map((end) => end[part]).sort((a, b) => a - b)[weeks >> 1];
  console.log(`a week ${middle('game').toFixed(0)} ms, with the hub drawn anew ${middle('all').toFixed(0)}; the close ${close.all.toFixed(0)}`);
  return { week: middle('game'), close: close.all, sign };
}

const rounds = [];
while (rounds.length < 3) rounds.push(await round());
await browser.close();
stop();

// The quickest round is the one that nothing else on this machine has disturbed.
const quickest = (part) => Math.min(...rounds.map((one) => one[part]));
conclude('A week', quickest('week'), WEEK_BUDGET);
const late = process.exitCode;
conclude('The close of the season', quickest('close'), SEASON_BUDGET);
const signs = rounds.every(({ sign }) => sign);
if (!signs) console.log('nothing showed that the game works');
if (late || !signs) process.exitCode = 1;
