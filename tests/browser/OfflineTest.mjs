// After the first visit the game needs no network, and it is always one whole version.
import { expect, flow, hasFonts, open } from './page.mjs';

await flow({
  'the game opens without a network': async ({ page, context }) => {
    await page.evaluate(async () => { await navigator.serviceWorker.ready; });
    await context.setOffline(true);
    await open(page);
    expect(await hasFonts(page), 'the fonts are missing');
  },

  'it can be installed': async ({ page, context }) => {
    await page.evaluate(async () => { await navigator.serviceWorker.ready; });
    const session = await context.newCDPSession(page);
    const { installabilityErrors } = await session.send('Page.getInstallabilityErrors');
    const errors = installabilityErrors.map((error) => error.errorId).filter((id) => id !== 'in-incognito');
    expect(!errors.length, errors.join());
  },
});
