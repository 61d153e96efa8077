// What comes out of the loudspeaker.
import { expect, flow, tap } from './page.mjs';

// Listens beside the loudspeaker.
function listen() {
  const connect = AudioNode.prototype.connect;
  AudioNode.prototype.connect = function (to, ...more) {
    if (to instanceof AudioDestinationNode && this.context instanceof AudioContext) {
      window.ears ||= new AnalyserNode(this.context, { fftSize: 8192 });
      connect.call(this, window.ears);
    }
    return connect.call(this, to, ...more);
  };
  window.loudness = () => {
    const heard = new Float32Array(8192);
    window.ears.getFloatTimeDomainData(heard);
    return Math.sqrt(heard.reduce((sum, value) => sum + value * value, 0) / heard.length);
  };
  // Asked from outside, the page would take it for a touch. A slow machine needs longer to load.
  const tell = () => (window.ears ? console.log('untouched', window.loudness()) : setTimeout(tell, 500));
  setTimeout(tell, 2500);
}
const hide = (page, hidden) => page.evaluate((on) => {
  Object.defineProperty(document, 'hidden', { value: on, configurable: true });
  document.dispatchEvent(new Event('visibilitychange'));
}, hidden);

await flow({
  'music begins with the first touch, stops with a hidden page, and leaves a silent phone alone': async ({ page: first, context, address }) => {
    await first.close();
    const page = await context.newPage();
    await page.addInitScript(listen);
    const said = page.waitForEvent('console', (message) => message.text().startsWith('untouched'));
    await page.goto(address);
    expect((await said).text() === 'untouched 0', 'something sounds before the player has touched the page');
    await page.tap('#game');
    await page.waitForFunction(() => window.loudness() > 0.005, null, { timeout: 10_000 });
    await hide(page, true);
    await page.waitForTimeout(300);
    const time = () => page.evaluate(() => window.ears.context.currentTime);
    const stopped = await time();
    await page.waitForTimeout(300);
    expect(await time() === stopped, 'a hidden page plays on');
    await hide(page, false);
    await page.waitForTimeout(500);
    await page.waitForFunction(() => window.loudness() > 0.005, null, { timeout: 10_000 });

    await tap(page.locator('[data-name="menu-settings"]'));
    const turn = (end) => page.locator('input[type=range]').evaluateAll((all, side) => {
      for (const one of all) {
        one.value = one[side];
        one.dispatchEvent(new Event('input', { bubbles: true }));
      }
    }, end);
    await turn('min');
    await page.waitForFunction(() => window.ears.context.state === 'suspended', null, { timeout: 20_000 });
    await turn('max');
    await page.waitForFunction(() => window.loudness() > 0.005, null, { timeout: 10_000 });
  },
});
