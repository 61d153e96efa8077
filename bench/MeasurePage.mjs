// A page of 2,000 elements: from the tap to its picture, on a phone
import { conclude, onSlowPage } from './SlowPage.mjs';

// The tap, and the time until the browser has drawn what came of it.
const tap = async (name) => {
  await new Promise((done) => setTimeout(done, 50));
  const start = performance.now();
  document.querySelector(`[data-name="${name}"]`).click();
  await new Promise(requestAnimationFrame);
  await new Promise((done) => { const { port1, port2 } = new MessageChannel(); port1.onmessage = done; port2.postMessage(0); });
  return performance.now() - start;
};

await onSlowPage(async ({ spent }) => {
  const total = {};
  console.log('ms                      script  layout  until drawn');
  for (const [name, what] of [['build', '2,000 elements made'], ['update', '200 texts changed']]) {
    const times = [];
    for (let round = 0; round < 12; ++round) times.push(await spent(tap, name));
    // The quickest round is the one that nothing else on this machine has disturbed.
    const { script, layout, result } = times.sort((a, b) => a.result - b.result)[0];
    total[name] = result;
    const columns = [script, layout, result];
    console.log(what.padEnd(22) + columns.map((column) => column.toFixed(1).padStart(8)).join(''));
  }
  conclude('From the tap to the page', total.build, 100);
});
