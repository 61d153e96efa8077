// Taps that change a page, in a new career and in a long one: until it has answered, on a phone
import { tap as touch } from '../tests/browser/page.mjs';
import { lateCareer, lookAround, openCareer, rest } from './LateCareer.mjs';
import { conclude, onSlowPage } from './SlowPage.mjs';

const named = (name) => `[data-name="${name}"]`;
// From the menu to the first week.
const ROAD = ['menu-new', 'origin-academy', 'creation-next', 'creation-next', 'position-st', 'creation-next', 'creation-next', 'offer-0', 'creation-next', 'creation-next'];

// The tap, and the time until the browser has drawn what came of it.
const tap = async (selector) => {
  const start = performance.now();
  [...document.querySelectorAll(selector)].find((one) => one.getClientRects().length).click();
  await new Promise(requestAnimationFrame);
  await new Promise((done) => { const { port1, port2 } = new MessageChannel(); port1.onmessage = done; port2.postMessage(0); });
  return performance.now() - start;
};

const begin = async (page) => {
  const click = (name) => touch(page.locator(named(name)).last());
  for (const step of ROAD) await click(step);
  await page.waitForTimeout(1000);  // the paper has come in
  const pad = await page.locator(named('signature')).boundingBox();
  await page.mouse.move(pad.x + 40, pad.y + 60);
  await page.mouse.down();
  for (let i = 0; i < 20; ++i) await page.mouse.move(pad.x + 40 + i * 10, pad.y + 60 + 20 * Math.sin(i));
  await page.mouse.up();
  for (const step of ['signature-done', 'intro-skip', 'debut-go', 'help-ok']) await click(step);
};

// What is tapped, what that changes, and what is tapped before.
const CHANGES = [
  ['week-focus', 'the week changed'], ['calendar-speed', 'the calendar faster'],
  ['nav-training', 'training', 'nav-match'], ['nav-match', 'back to the match', 'nav-training'],
  ['nav-club', 'the club', 'nav-match'],
];

async function slowestAnswer(page, spent, title) {
  let longest = 0;
  console.log(`${title.padEnd(24)}script  layout  until drawn`);
  for (const [name, what, before] of CHANGES) {
    if (!await page.locator(named(name)).count()) continue;  // a hurt man doesn't choose his week
    const times = [];
    for (let round = 0; round < 3; ++round) {
      await rest(page);
      if (before) {
        await touch(page.locator(named(before)).last());
        await rest(page);
      }
      const other = name === 'week-focus' ? ' .tswitch__item:not(.tswitch__item--on)' : '';
      times.push(await spent(tap, named(name) + other));
    }
    // The quickest round is the one that nothing else on this machine has disturbed.
    const { script, layout, result } = times.sort((a, b) => a.result - b.result)[0];
    longest = Math.max(longest, result);
    console.log(what.padEnd(22) + [script, layout, result].map((column) => column.toFixed(1).padStart(8)).join(''));
  }
  return longest;
}

let longest = 0;
const careers = [['a new career', begin], ['the twentieth season', (page) => openCareer(page, lateCareer(20))]];
for (const [title, start] of careers)
  await onSlowPage(async ({ page, spent }) => {
    await start(page);
    await lookAround(page);
    longest = Math.max(longest, await slowestAnswer(page, spent, title));
  }, 'build/site');
conclude('The slowest answer', longest, 100);
