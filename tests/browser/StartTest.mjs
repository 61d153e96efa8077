import { expect, flow, hasFonts } from './page.mjs';

await flow({
  'the page opens into the game': async ({ page }) => {
    await page.waitForSelector('#game > .root > *');
    expect(await hasFonts(page), 'the font is missing');
  },
});
