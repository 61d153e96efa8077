// 80 crests in a list and a full stadium: the longest that they hold a frame, on a phone
import { open } from '../tests/browser/page.mjs';
import { conclude, onSlowPage } from './SlowPage.mjs';

// Taps, and watches the frames that follow: how long the page worked in the longest.
const show = async (name) => {
  const tap = (what) => document.querySelector(`[data-name="${what}"]`).click();
  const frame = () => new Promise((done) => requestAnimationFrame(() => {
    const start = performance.now(), { port1, port2 } = new MessageChannel();
    port1.onmessage = () => done(performance.now() - start);
    port2.postMessage(0);
  }));
  tap('list');
  for (let wait = 0; wait < 10; ++wait) await frame();
  const start = performance.now();
  tap(name);
  const frames = [performance.now() - start];
  while (frames.length < 60) frames.push(await frame());
  return Math.max(...frames);
};

await onSlowPage(async ({ page, spent }) => {
  let longest = 0;
  console.log('ms        script  layout  longest frame');
  for (const name of ['crests', 'stadium', 'duel']) {
    const rounds = [];
    for (let round = 0; round < 6; ++round) {
      await page.reload();  // nothing is drawn yet
      await page.waitForSelector('#loading', { state: 'detached' });
      rounds.push(await spent(show, name));
    }
    // The quickest round is the one that nothing else on this machine has disturbed.
    const { script, layout, result } = rounds.sort((a, b) => a.result - b.result)[0];
    console.log(name.padEnd(8) + [script, layout, result].map((column) => column.toFixed(1).padStart(8)).join(''));
    longest = Math.max(longest, result);
  }
  conclude('The longest frame', longest, 8);
}, 'build/art-site');
