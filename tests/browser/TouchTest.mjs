// A quick thumb: touches a tenth of a second apart, where the second half of a tap once deleted, answered or
// bought. With motion off the next screen stands there at once.
import { expect, flow, letTimeRush, live, open, tap, toSee, touch, withAQuickThumb } from './page.mjs';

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

  'a venture is weighed before it takes its stake': async ({ page, address }) => {
    await open(page, `${address}/?page=life?money&day=twentieth`);
    const wallet = () => page.locator('.wallet').textContent(), money = await wallet();
    await touch(page, named(page, 'venture-weigh'));
    await page.waitForTimeout(400);
    expect(await named(page, 'confirm').isVisible() && await wallet() === money, 'it was taken');
  },

  'the summary of a season is read before it closes': async ({ page, address }) => {
    await open(page, `${address}/?page=season-report?ceremony&day=twentieth`);
    const next = named(page, 'season-continue');
    while (!/итогам/i.test(await next.innerText())) await tap(next);
    await toSee(page);
    await touch(page, next);
    await page.waitForTimeout(400);
    await sees(page, 'В межсезонье');
  },

  'what he has opened stays open': async ({ page, address }) => {
    await open(page, `${address}/?page=contract&day=twentieth`);
    const fold = page.locator('.foldout__header:visible').last();
    await touch(page, fold);
    await page.waitForTimeout(400);
    expect(await fold.getAttribute('aria-expanded') === 'true', 'it is closed again');
  },

  'a project that he begins takes no evening yet': async ({ page, address }) => {
    await open(page, `${address}/?page=projects&day=second`);
    await tap(named(page, 'project-parents'));
    await toSee(page);
    const ticket = page.locator('.card__move:visible');
    await touch(page, ticket);
    await page.waitForTimeout(400);
    expect(/обсудить/i.test(await ticket.innerText()), 'the next step is taken, too');
  },

  'the second award is seen': async ({ page, address }) => {
    await open(page, `${address}/?page=award-notice&day=twentieth`);
    await touch(page, named(page, 'award-next'));
    await page.waitForTimeout(400);
    await sees(page, '2 ИЗ 2');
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
      return withAQuickThumb(step)(given);
    };

steps['who types writes over what the game has drawn, and never over his own'] = async ({ page, address }) => {
  await open(page, `${address}/?page=creation?player`);
  const write = async (name, text) => {
    await toSee(page);
    await touch(page, named(page, name), 1);
    await toSee(page);
    await page.keyboard.type(text);
    return named(page, name).inputValue();
  };
  for (const [name, first, then] of [['first-name', 'Luk', 'a'], ['last-name', 'Veresov', 'a'], ['shirt-number', '2', '7']]) {
    const written = await write(name, first);
    expect(written === first, `${name}: "${written}"`);
    await page.keyboard.press('Enter');
    const own = await write(name, then);
    expect(own.length === first.length + 1, `${name}: of his own is left "${own}"`);
  }
};

steps['whoever comes from the hub for treatment sees it'] = async ({ page, address }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await open(page, `${address}/?page=match?injured&day=twentieth`);
  await tap(named(page, 'hub-recovery'));
  await page.waitForTimeout(600);  // rows that come into view grow
  const row = page.locator('.service:visible').first(), list = page.locator('.scroll-view:visible', { has: row });
  const [treatment, view] = [await row.boundingBox(), await list.boundingBox()];
  expect(treatment.y >= view.y && treatment.y + treatment.height < view.y + view.height - 40, 'it lies under the edge');
};

steps['what he picks for each week stays under his finger'] = async ({ page, address }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await open(page, `${address}/?page=life&day=twentieth`);
  await tap(named(page, 'life-plan').locator('.foldout__header'));
  const pick = named(page, 'life-plan').locator('.pick').first();
  await toSee(page);
  const { y } = await pick.boundingBox();
  await tap(pick);
  await named(page, 'life-plan-lengths').waitFor();
  await page.waitForTimeout(600);
  expect(Math.abs((await pick.boundingBox()).y - y) < 2, 'the list has moved away');
};

steps['two fingers enlarge the hub and what lies over it'] = async ({ page, address }) => {
  await open(page, `${address}/?page=match`);
  const browser = await page.context().newCDPSession(page);
  const { width, height } = page.viewportSize();
  const send = (type, ...apart) => browser.send('Input.dispatchTouchEvent', {
    type, touchPoints: apart.map((way, id) => ({ id, x: width / 2, y: height * .7 + way })),
  });
  const pinch = async (from, to) => {
    await send('touchStart', -from);
    await send('touchStart', -from, from);
    for (let apart = from; apart !== to; apart += Math.sign(to - from) * 5) {
      await send('touchMove', -apart, apart);
      await page.waitForTimeout(16);
    }
    await send('touchEnd');
    await toSee(page);
    return page.evaluate(() => visualViewport.scale);
  };
  const enlarges = async (where) => {
    expect(await pinch(40, 100) > 1.5, `${where} stays as it is`);
    expect(await pinch(150, 20) === 1, `${where} stays enlarged`);
  };
  await enlarges('the hub');
  await tap(named(page, 'pause-open'));
  await toSee(page);
  await enlarges('the pause');
  expect(await page.locator('.sheet').count(), 'the pause has gone');
};

await flow(steps, 'build/dev-site');
