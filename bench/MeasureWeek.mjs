// A week of a grown career on a phone, and the close of its season: how long the page stands still
import { execFileSync } from 'node:child_process';
import { mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { open } from '../tests/browser/page.mjs';
import { conclude, onSlowPage } from './SlowPage.mjs';

const WEEK_BUDGET = 100, SEASON_BUDGET = 1500;

const folder = mkdtempSync(join(tmpdir(), 'late-'));
execFileSync('build/fast/late_save', [folder]);
const files = readdirSync(folder).map((name) => [name, readFileSync(join(folder, name), 'utf8')]);
rmSync(folder, { recursive: true });

const keep = async (saved) => {
  const { FS, stateOf } = document.getElementById('game').game;
  for (const [name, text] of saved) FS.writeFile(`/data/${name}`, text);
  while (saved.some(([name]) => stateOf(`/data/${name}`))) await new Promise((done) => setTimeout(done, 50));
};

// Days pass until the season is closed. Of each day: the longest that the page worked without a pause.
const live = async () => {
  const days = [];
  let longest = 0, sign = false;
  const observer = new PerformanceObserver((list) => note(list.getEntries()));
  const note = (tasks) => { longest = Math.max(longest, ...tasks.map(({ duration }) => duration)); };
  observer.observe({ type: 'longtask' });
  const shown = (selector) => [...document.querySelectorAll(selector)].filter((one) => one.getClientRects().length).pop();
  const end = performance.now() + 150_000;
  for (let day = ''; performance.now() < end;) {
    await new Promise(requestAnimationFrame);
    sign ||= !!shown('.closing');
    const closed = !!shown('.page--season-report');
    const now = shown('.calendar__today')?.textContent;
    if (now !== day || closed) {
      await new Promise((done) => setTimeout(done, 30));  // the browser tells of long work after it
      note(observer.takeRecords());
      days.push(longest);
      [day, longest] = [now, 0];
    }
    if (closed) return { days, sign };
    if (shown('.calendar--runs')) continue;
    ['option-0', 'option-1', 'outcome-done', 'promise-stay', 'play'].map((name) => shown(`[data-name="${name}"]`)).find(Boolean)?.click();
  }
  throw new Error('the season does not end');
};

await onSlowPage(async ({ page }) => {
  await page.evaluate(keep, files);
  await open(page);
  await page.click('[data-name="menu-continue"]');
  await page.locator('.entry__track').click();
  await page.waitForSelector('[data-name="play"]');
  await page.waitForTimeout(1500);
  const { days, sign } = await page.evaluate(live);
  const close = days.pop();
  const weeks = days.sort((a, b) => b - a).slice(0, Math.floor(days.length / 7));
  console.log(`the ends of ${weeks.length} weeks, ms   ${weeks.map((time) => time.toFixed(0)).join(' ')}`);
  conclude('The close of the season', close, SEASON_BUDGET);
  const late = process.exitCode || !sign;
  if (!sign) console.log('nothing showed that the game works');
  conclude('The end of a week', weeks[Math.floor(weeks.length * 3 / 4)], WEEK_BUDGET);
  if (late) process.exitCode = 1;
}, 'build/site');
