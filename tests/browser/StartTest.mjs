import { expect, flow } from './page.mjs';

await flow({
  'the page opens into the game': async ({ page }) => {
    await page.waitForSelector('#game > .root > *');
    expect(await page.evaluate(() => document.fonts.check('16px "Sofia Sans Variable"')), 'the font is missing');
  },
});
