// A quick thumb: touches a tenth of a second apart, where the second half of a tap once deleted, answered or
// bought. With motion off the next screen stands there at once.
import { expect, flow, letTimeRush, live, open, tap, toSee, touch } from './page.mjs';

const named = (page, name) => page.locator(`[data-name="${name}"]:visible`).last();
const sees = (page, text) => page.getByText(text, { exact: false }).locator('visible=true').first().waitFor({ timeout: 20_000 });

const thumb = {
  'all careers are deleted only by who reads twice': async ({ page }) => {
    await tap(named(page, 'menu-settings'));
    await tap(named(page, 'progress-reset'));
    await toSee(page);
    await touch(page, named(page, 'confirm'), 3);
    await page.waitForTimeout(600);
    expect(await page.locator('.page--settings').count() && !await page.locator('.toast').count(), 'everything was deleted');
  },

  'the step with his name is not skipped': async ({ page, address }) => {
    await open(page, `${address}/?page=creation?origin`);
    await tap(named(page, 'origin-academy'));
    await toSee(page);
    await touch(page, named(page, 'creation-next'), 3);
    await toSee(page);
    await sees(page, '2 / 5');
  },

  'the first chance of a career is read before it is answered': async ({ page, address }) => {
    await page.addInitScript(letTimeRush);
    await open(page, `${address}/?page=live-match&day=first`);
    await touch(page, named(page, 'brief-ok'));
    // Who starts on the bench gets his first chance after the break.
    const way = await page.evaluate(live, { wanted: '[data-name="option-0"]', answers: ['[data-name="halftime-btn"]'] });
    expect(way.arrived, `no chance came: ${JSON.stringify(way)}`);
    await toSee(page);
    const question = await page.locator('.decision__situation').textContent();
    await tap(named(page, 'match.moment'));
    await toSee(page);
    await touch(page, named(page, 'help-ok'));
    await page.waitForTimeout(200);
    expect(await named(page, 'option-0').isVisible(), 'it was answered');
    expect(await page.locator('.decision__situation').textContent() === question, 'it is another chance already');
  },

  'a skill that was bought stays in the match': async ({ page, address }) => {
    await open(page, `${address}/?page=training&day=twentieth`);
    await tap(page.locator('.tab:visible', { hasText: 'Навыки' }));
    await tap(page.locator('.skill__top:visible', { hasText: 'XP' }).first());
    const buy = page.locator('.skill .stub:visible:enabled', { hasText: 'ОТКРЫТЬ' }).first();
    const skill = `[data-name="${await buy.evaluate((node) => node.closest('.skill').dataset.name)}"]`;
    await tap(buy);
    await toSee(page);
    await touch(page, named(page, 'confirm'), 3);
    await page.waitForTimeout(400);
    const told = await page.locator(`${skill} .skill__foot`).textContent();
    expect(/В\sМАТЧЕ/.test(told), `it says "${told}"`);
  },
};

const steps = {};
for (const motion of ['no-preference', 'reduce'])
  for (const [name, step] of Object.entries(thumb))
    steps[`${name}${motion === 'reduce' ? ', with motion off' : ''}`] = async (given) => {
      await given.page.emulateMedia({ reducedMotion: motion });
      for (let tries = 1; ; ++tries) {
        touch.wasSlow = false;
        try { return await step(given); } catch (error) { if (!touch.wasSlow || tries === 15) throw error; }
        await open(given.page, given.address);
      }
    };
await flow(steps, 'build/dev-site');
