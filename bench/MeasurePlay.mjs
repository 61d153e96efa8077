// A live match on a phone, painted on the page itself: what a frame costs, and the slowest second
import { conclude, onSlowPage } from './SlowPage.mjs';

// One second of it. Whoever watches takes what comes.
const watch = async () => {
  const tap = (name) => document.querySelector(`[data-name="${name}"]`)?.click();
  for (const name of ['brief-ok', 'help-ok', 'outcome-done', 'option-0', 'halftime-btn']) tap(name);
  const end = performance.now() + 1000;
  let frames = 0;
  while (performance.now() < end) {
    await new Promise(requestAnimationFrame);
    ++frames;
  }
  const shown = (name) => document.querySelector(name)?.getClientRects().length > 0;
  return { frames, over: shown('[data-name="again-btn"]'), calm: !shown('.pitch__shout') && !shown('.decision') };
};

await onSlowPage(async ({ page, spent }) => {
  // The browser slows down the page but not its workers.
  await page.addInitScript(() => { delete HTMLCanvasElement.prototype.transferControlToOffscreen; });
  await page.reload();
  await page.waitForSelector('#loading', { state: 'detached' });
  await page.evaluate(() => document.querySelector('[data-name="match"]').click());
  const seconds = [];
  for (let second = 0; second < 60; ++second) {
    const { result, script, layout } = await spent(watch);
    if (result.over) break;
    if (second > 2) seconds.push({ ...result, each: (script + layout) / result.frames });
  }
  const middle = (values) => values.sort((a, b) => a - b)[values.length >> 1];
  const slowest = Math.min(...seconds.map(({ frames }) => frames));
  console.log(`frames in a calm second      ${middle(seconds.filter(({ calm }) => calm).map(({ frames }) => frames))}`);
  console.log(`frames in the slowest        ${slowest}`);
  console.log(`the dearest second, ms a frame  ${Math.max(...seconds.map(({ each }) => each)).toFixed(1)}`);
  conclude('A frame of the match', middle(seconds.map(({ each }) => each)), 8);
  if (slowest >= 30) return;
  console.log('fewer than 30 frames in a second');
  process.exitCode = 1;
}, 'build/art-site');
