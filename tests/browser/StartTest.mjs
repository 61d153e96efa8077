import { expect, flow, hasFonts, open } from './page.mjs';

await flow({
  'the first picture comes with its letters': async ({ context, address }) => {
    const page = await context.newPage();
    await page.route('**/*.woff2', async (route) => {
      await new Promise((done) => setTimeout(done, 1500));
      await route.continue();
    });
    await open(page, address.replace('localhost', '127.0.0.1'));  // another place to the browser, so a first visit
    expect(await page.evaluate(() => document.fonts.status === 'loaded'), 'letters are missing');
  },

  'the page opens into the game': async ({ page }) => {
    await page.waitForSelector('#game > .root > *');
    expect(await hasFonts(page), 'the font is missing');
  },
});
