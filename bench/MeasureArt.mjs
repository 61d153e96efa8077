// 80 crests in a list and a full stadium: the longest that they hold a frame, on a phone
import { open } from '../tests/browser/page.mjs';
import { conclude, onSlowPage } from './SlowPage.mjs';

// Taps, and watches the frames that follow: how long the page worked in the longest.
const show = async (name) => {
  await new Promise((done) => setTimeout(done, 300));
  const worked = () => new Promise((done) => requestAnimationFrame(() => {
    const start = performance.now(), { port1, port2 } = new MessageChannel();
    port1.onmessage = () => done(performance.now() - start);
    port2.postMessage(0);
  }));
  const start = performance.now();
  document.querySelector(`[data-name="${name}"]`).click();
  let longest = performance.now() - start;
  for (let frame = 0; frame < 20; ++frame) longest = Math.max(longest, await worked());
  return longest;
};

await onSlowPage(async ({ spent }) => {
  let longest = 0;
  console.log('ms        script  layout  longest frame');
  for (const name of ['crests', 'stadium', 'duel']) {
    const rounds = [];
    for (let round = 0; round < 8; ++round) rounds.push(await spent(show, name));
    const first = rounds[0], { script, layout, result } = rounds.sort((a, b) => a.result - b.result)[0];
    console.log(name.padEnd(8) + [script, layout, result].map((column) => column.toFixed(1).padStart(8)).join('') + `   the first time ${first.script.toFixed(1)} ${first.result.toFixed(1)}`);
    longest = Math.max(longest, result);
  }
  conclude('The longest frame', longest, 8);
}, 'build/art-site');
