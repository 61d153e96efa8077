// Draws tools/icon.html into web/icon.
import { mkdir } from 'node:fs/promises';
import { fileURLToPath } from 'node:url';
import { launch } from '../tests/browser/page.mjs';

const here = (path) => fileURLToPath(new URL(path, import.meta.url));
await mkdir(here('../web/icon'), { recursive: true });
const browser = await launch();
const page = await browser.newPage({ viewport: { width: 512, height: 512 } });
await page.goto(`file://${here('icon.html')}`);
await page.evaluate(() => document.fonts.ready);
for (const size of [32, 180, 192, 512]) {
  await page.evaluate((size) => { document.querySelector('svg').style = `width: ${size}px; height: ${size}px`; }, size);
  await page.screenshot({ path: here(`../web/icon/${size}.png`), clip: { x: 0, y: 0, width: size, height: size } });
}
await browser.close();
