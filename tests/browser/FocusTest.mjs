// Time in the game stands still while its player looks at something beside it, and for nothing less.
import { career, expect, flow, live, open, put } from './page.mjs';

const runs = (page) => page.locator('.calendar--runs').count();

await flow({
  'days pass until the page has lost the focus for good': async ({ page }) => {
    await put(page, career(1, 1.7e9));
    await open(page);
    const way = await page.evaluate(live, { wanted: '.calendar--runs', answers: ['menu-continue', 'help-ok', 'play']
      .map((name) => `[data-name="${name}"]`).concat('.entry__track') });
    expect(way.arrived, `no day passes: ${JSON.stringify(way)}`);
    const lose = (focus) => page.evaluate((focus) => {
      document.hasFocus = () => focus;  // an acted browser always has it
      dispatchEvent(new Event('blur'));
      return new Promise((done) => setTimeout(done, 700));
    }, focus);
    await lose(true);
    expect(await runs(page), 'a question that is answered stops them');
    await lose(false);
    expect(!await runs(page), 'they go on unseen');
  },
});
