// Time in the game stands still while its player looks at something beside it, and for nothing less. Keys and screen
// readers are in what lies on top.
import { career, expect, flow, live, open, put, tap, toSee } from './page.mjs';

const keys = (page) => {
  const where = () => page.evaluate(() => {
    const at = document.activeElement;
    return at.closest('[role=dialog]') ? 'sheet' : at.dataset.name || at.getAttribute('role');
  });
  const press = async (...keys) => {
    for (const key of keys) await page.keyboard.press(key);
    await toSee(page);
    return where();
  };
  const enter = async (name) => {
    for (let i = 0; i < 40 && await where() !== name; ++i) await page.keyboard.press('Tab');
    return press('Enter');
  };
  return { press, enter };
};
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

  'keys go along with what opens, and back': async ({ page }) => {
    const { press, enter } = keys(page);
    expect(await enter('menu-settings') === 'heading', 'a page opens without them');
    expect(await enter('progress-reset') === 'sheet', 'a sheet opens without them');
    expect(await press('Tab', 'Tab') === 'sheet', 'they are under the sheet');
    expect(await press('Escape') === 'progress-reset', 'they are lost with the sheet');
    await tap(page.locator('[data-name=progress-reset]'));
    await press('Enter');
    expect(await page.locator('.overlay').count() === 1, 'they press what lies under a sheet that a finger has opened');
    await tap(page.getByRole('button', { name: 'Отмена' }));
    await press('Enter');
    expect(!await page.locator('.overlay').count(), 'they press what a finger has come back to');
    await enter('progress-reset');
    await page.getByRole('button', { name: 'Отмена' }).press('Enter');
    await page.waitForTimeout(100);
    await press('Enter');
    expect(!await page.locator('.overlay').count(), 'a second press opens again what the first has closed');
    expect(await press('Escape') === 'menu-settings', 'they are lost with the page');
  },

  'they stay where they are when it is filled anew': async ({ page }) => {
    const { press, enter } = keys(page);
    await put(page, career(1, 1.7e9));
    await open(page);
    await page.evaluate(live, { wanted: '[data-name=help-ok]', answers: ['[data-name=menu-continue]', '.entry__track'] });
    await press('Escape');
    await enter('hub-vital-energy');
    expect(await enter('radio') === 'radio', 'they are lost with the choice');
    await page.getByRole('radio', { name: 'Помощь' }).evaluate((choice) => {
      choice.focus();
      choice.click();
    });
    expect(await press() === 'radio', 'a screen reader, which presses no key, is lost with the choice');
    await enter('nav-club');
    expect(await press('Tab', 'Tab', 'Tab', 'Tab', 'Escape') === 'heading', 'they are lost with the tab');
  },
});
