// Taps in a new career that change a page: until it has answered, on a phone
import { conclude, onSlowPage } from './SlowPage.mjs';

const named = (name) => `[data-name="${name}"]`;
// From the menu to the first week.
const ROAD = ['menu-new', 'slot-begin-1', 'origin-academy', 'creation-next', 'creation-next', 'position-st', 'creation-next', 'creation-next', 'offer-0', 'creation-next', 'creation-next'];

// The tap, and the time until the browser has drawn what came of it.
const tap = async (selector) => {
  const start = performance.now();
  [...document.querySelectorAll(selector)].find((one) => one.getClientRects().length).click();
  await new Promise(requestAnimationFrame);
  await new Promise((done) => { const { port1, port2 } = new MessageChannel(); port1.onmessage = done; port2.postMessage(0); });
  return performance.now() - start;
};

await onSlowPage(async ({ page, spent }) => {
  const click = (name) => page.locator(named(name)).last().click();
  for (const step of ROAD) await click(step);
  await page.waitForTimeout(1000);  // the paper has come in
  const pad = await page.locator(named('signature')).boundingBox();
  await page.mouse.move(pad.x + 40, pad.y + 60);
  await page.mouse.down();
  for (let i = 0; i < 20; ++i) await page.mouse.move(pad.x + 40 + i * 10, pad.y + 60 + 20 * Math.sin(i));
  await page.mouse.up();
  for (const step of ['signature-done', 'intro-skip', 'debut-go', 'help-ok', 'nav-training', 'help-ok', 'nav-match']) await click(step);

  let longest = 0;
  console.log('ms                      script  layout  until drawn');
  const changes = [['week-focus', 'the week changed'], ['calendar-speed', 'the calendar faster'], ['nav-training', 'training'], ['nav-match', 'back to the match']];
  for (const [name, what] of changes) {
    const times = [];
    for (let round = 0; round < 8; ++round) {
      await page.waitForTimeout(600);  // what is filled in advance is there
      const other = name === 'week-focus' ? ' .tswitch__item:not(.tswitch__item--on)' : '';
      if (name === 'nav-training') await click('nav-match');
      if (name === 'nav-match') await click('nav-training');
      await page.waitForTimeout(600);
      times.push(await spent(tap, named(name) + other));
    }
    // The quickest round is the one that nothing else on this machine has disturbed.
    const { script, layout, result } = times.sort((a, b) => a.result - b.result)[0];
    longest = Math.max(longest, result);
    console.log(what.padEnd(22) + [script, layout, result].map((column) => column.toFixed(1).padStart(8)).join(''));
  }
  conclude('The slowest answer', longest, 100);
}, 'build/site');
