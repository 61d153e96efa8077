// The road into the game as a player walks it: language, a new hero with a slip at each step, his signature
// by finger, the first week, a reload in the middle, and on.
import { expect, flow, open } from './page.mjs';

const picture = process.env.PICTURES;  // a folder: every step is kept there

await flow({
  'a hero is made, signs, and his career goes on after a reload': async ({ page }) => {
    let shots = 0;
    const look = async () => {
      if (!picture) return;
      await page.waitForTimeout(500);
      await page.screenshot({ path: `${picture}/${String(++shots).padStart(2, '0')}.png` });
    };
    const tap = async (text) => { await look(); await page.locator('button:visible', { hasText: text }).last().click({ timeout: 5000 }); };
    const next = async () => { await look(); await page.locator('.foot .card__move:visible').last().click({ timeout: 5000 }); };
    const verb = () => page.locator('.foot .card__verb:visible').last().textContent();
    const sees = (text) => page.getByText(text, { exact: false }).locator('visible=true').first().waitFor({ timeout: 5000 });

    await tap('Настройки');
    await tap('Язык');
    await tap('English');
    await sees('Settings');
    await page.locator('.page-head .icon-button').last().click();
    await tap('Start career');
    await tap('Start career');

    await tap('Academy graduate');
    await next();
    const names = page.locator('.creation__names .text-field');
    await names.nth(0).fill('');
    expect(await verb() === 'ENTER A FIRST NAME', 'an empty name is not told');
    await names.nth(0).fill('<b>Luka');
    expect(/A TO Z/.test(await verb()), 'markup counts as a name');
    await names.nth(0).fill('Luka');
    await names.nth(1).fill('Veresov');
    await next();
    await page.locator('.creation-pitch__position').nth(1).click();
    await next();
    const search = page.locator('.search .text-field');
    await search.fill('Ruritania');
    await look();
    await sees('0 of');
    await search.fill('Spain');
    await page.locator('.country', { hasText: 'Spain' }).click();
    await look();
    await page.locator('.search .icon-button').click();
    await next();
    await page.locator('.first-offer').nth(1).click();
    await next();
    await next();

    const pad = await page.locator('.sign__ink').boundingBox();
    expect(await page.locator('.foot .card__move:visible').last().isDisabled(), 'a contract can be signed without a signature');
    await page.mouse.move(pad.x + 40, pad.y + 90);
    await page.mouse.down();
    for (let i = 0; i <= 20; ++i) await page.mouse.move(pad.x + 40 + i * 11, pad.y + 75 + 35 * Math.sin(i));
    await page.mouse.up();
    await next();
    await next();
    await next();
    await next();
    await next();  // the debut

    // The first week: days pass until the match, which is played.
    await page.locator('.nav').waitFor({ timeout: 8000 });
    await page.waitForTimeout(600);
    await next();
    await page.waitForTimeout(3500);
    await look();
    await open(page);
    await sees('VERESOV');
    await look();
    await tap('Continue');
    await look();
    await page.locator('.entry__track').click();  // nobody waits for the picture
    await page.locator('.nav').waitFor({ timeout: 3000 });
    await look();
  },
});
