// Takes the picture of the README: four moments of a career, side by side. ./test has built what it needs.
import { writeFile } from 'node:fs/promises';
import { fileURLToPath } from 'node:url';
import { launch, open, serve, tap } from '../tests/browser/page.mjs';

const phone = { width: 390, height: 844 };
const moments = ['page=match%3Fderby&day=twentieth', 'match=play&seed=11', 'page=award-notice%3Fball&day=twentieth',
  'page=poster&day=twentieth'];

const { address, stop } = await serve('build/dev-site');
const browser = await launch(), taken = [];
for (const moment of moments) {
  const page = await browser.newPage({ viewport: phone });
  await open(page, `${address}/?${moment}&language=en`);
  if (moment.startsWith('match')) {
    await tap(page.locator('[data-name=brief-ok]'));
    await page.waitForSelector('[data-name=option-0]', { timeout: 120_000 });
  }
  await page.waitForTimeout(1500);  // what moves has come to rest
  taken.push((await page.screenshot()).toString('base64'));
  await page.close();
}
const page = await browser.newPage({ viewport: { width: 4 * phone.width + 3 * 20, height: phone.height } });
await page.setContent(`<body style="display: flex; gap: 20px; margin: 0">` +
  taken.map((one) => `<img style="border-radius: 24px" src="data:image/png;base64,${one}">`).join(''));
const session = await page.context().newCDPSession(page);
await session.send('Emulation.setDefaultBackgroundColorOverride', { color: { r: 0, g: 0, b: 0, a: 0 } });
const { data } = await session.send('Page.captureScreenshot', { format: 'webp', quality: 80 });
await writeFile(fileURLToPath(new URL('../docs/brisola.webp', import.meta.url)), Buffer.from(data, 'base64'));
await browser.close();
stop();
