// A page in Chromium, slowed down four times as a middling phone is, and what its main thread spends
// its time on.
import { launch, open, serve } from '../tests/browser/page.mjs';

export async function onSlowPage(measure, site = 'build/toolkit-site') {
  const { address, stop } = await serve(site);
  const browser = await launch();
  try {
    const page = await browser.newPage({ viewport: { width: 390, height: 844 }, deviceScaleFactor: 3 });
    // Clicks of a script count as keys, for which the page looks in each frame where they are.
    await page.addInitScript(() => addEventListener('click', () =>
      document.getElementById('game').dispatchEvent(new PointerEvent('pointerdown'))));
    await open(page, address);
    const devtools = await page.context().newCDPSession(page);
    await devtools.send('Performance.enable');
    await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 });

    const read = async () => {
      const { metrics } = await devtools.send('Performance.getMetrics');
      const { ScriptDuration, LayoutDuration, RecalcStyleDuration } =
        Object.fromEntries(metrics.map(({ name, value }) => [name, value * 1000]));
      return { script: ScriptDuration, layout: LayoutDuration + RecalcStyleDuration };
    };
    // Milliseconds of script and of layout that `action` took, with its argument, in the page.
    const spent = async (action, argument) => {
      const before = await read();
      const result = await page.evaluate(action, argument);
      const after = await read();
      return { result, script: after.script - before.script, layout: after.layout - before.layout };
    };
    await measure({ page, spent });
  } finally {
    await browser.close();
    stop();
  }
}

// The last line of every measurement; over its budget it fails.
export function conclude(what, milliseconds, budget) {
  const over = milliseconds > budget;
  console.log(`${what}: ${milliseconds.toFixed(1)} ms of ${budget} ms${over ? ', over the budget' : ''}`);
  process.exitCode = over ? 1 : 0;
}
