import { expect, flow, tap } from './page.mjs';

const PAINTED = ['crest', 'portrait', 'jersey', 'shirt-back', 'outlet-badge', 'hub-glyph', 'gear__icon', 'agent-icon', 'brisola-mark',
  'season-trophy', 'ach-badge', 'lv-memento-art', 'ceremony-glow', 'season-team-pitch__art', 'attribute-radar',
  'match-hub-stadium', 'match-hub-light', 'mm__atmosphere', 'ladder-backdrop', 'signature-pad'];

await flow({
  'everything that the game paints is there, in every club\'s colours, moving and still': async ({ page, address }) => {
    const missing = [];
    page.on('response', (response) => { if (response.status() >= 400) missing.push(response.url()); });
    await page.goto(`${address}/?gallery`);
    await page.waitForSelector('.gallery__head');
    const buttons = page.locator('.gallery__head button');
    for (let button = 0; button < await buttons.count(); ++button) {
      await tap(buttons.nth(button));
      await page.waitForFunction((classes) => classes.every((name) => {
        const all = [...document.querySelectorAll(`.gallery .${name}`)];
        return all.length && all.every((node) => node.querySelector('.paint'));
      }), PAINTED);
      const empty = await page.evaluate(() => [...document.querySelectorAll('.gallery svg.paint')]
        .filter((drawing) => !drawing.querySelector('path')).map((drawing) => drawing.parentNode.className));
      expect(!empty.length, `nothing is drawn in ${empty}`);
    }
    const lost = missing.filter((url) => !url.endsWith('/favicon.ico') && !url.includes('/Flags/nowhere'));
    expect(!lost.length, `missing: ${lost}`);
  },

  'what was closed is a picture that hears nothing, and goes': async ({ page, address }) => {
    await page.goto(`${address}/?gallery`);
    await tap(page.locator('button', { hasText: /^(Весть|News)$/ }));
    const seen = await page.evaluate(async () => {
      const toast = document.querySelector('.toast'), frame = () => new Promise(requestAnimationFrame);
      for (let i = 0; i < 40; ++i) await frame();  // it has come
      toast.click();
      for (let i = 0; i < 40 && toast.isConnected; ++i) {
        await frame();
        if (toast.isConnected && toast.inert && toast.getAnimations().length) return true;
      }
      return false;
    });
    expect(seen, 'it is not seen to leave');
    await page.locator('.toast').waitFor({ state: 'detached', timeout: 3000 });
  },

  'a figure rolls to its new number': async ({ page, address }) => {
    await page.goto(`${address}/?page=training&day=twentieth`);
    const purse = page.locator('.experience .rolls');
    await purse.waitFor();
    const before = await purse.textContent();
    const rolled = await page.evaluate(async () => {
      document.querySelector('.pager__side--on .stub:not(:disabled)').click();
      for (let i = 0; i < 20 && !document.querySelector('.experience .drum'); ++i) await new Promise(requestAnimationFrame);
      return document.querySelector('.experience .drum') !== null;
    });
    expect(rolled, 'it stands there at once');
    await page.locator('.drum').first().waitFor({ state: 'detached', timeout: 3000 });
    expect(await purse.textContent() !== before, 'nothing was spent');
  },
}, 'build/dev-site');
