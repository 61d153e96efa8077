// 500 painted paths a frame, as in a live match, on a phone
import { conclude, onSlowPage } from './SlowPage.mjs';

await onSlowPage(async ({ page, spent }) => {
  const play = async (milliseconds) => {
    const end = performance.now() + milliseconds;
    let frames = 0;
    while (performance.now() < end) {
      await new Promise(requestAnimationFrame);
      ++frames;
    }
    return frames;
  };
  const still = await spent(play, 1000);
  await page.evaluate(() => document.querySelector('[data-name="match"]').click());
  await page.waitForTimeout(500);
  const match = await spent(play, 3000);
  const each = (part) => match[part] / match.result - still[part] / still.result;
  console.log(`frames a second         ${(match.result / 3).toFixed(0)}`);
  console.log(`layout in a frame, ms   ${each('layout').toFixed(1)}`);
  conclude('Script in a frame', each('script'), 8);
});
