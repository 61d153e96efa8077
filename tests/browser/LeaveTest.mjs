// The page goes at every step of the way to a match and of the match itself, and the player finds himself
// where he was.
import { crash, expect, flow, isKept, letTimeRush, live, open, sign, tap as touch } from './page.mjs';

const at = (name) => `[data-name="${name}"]${name === 'play' ? ':not(.calendar--runs *)' : ''}`;

await flow({
  'nothing is lost when the page goes': async ({ page: first, context, address }) => {
    let page = first;
    await context.addInitScript(letTimeRush);
    await open(page);
    const named = (name) => page.locator(`${at(name)}:visible`).last();
    const tap = (name) => touch(named(name), { timeout: 20_000 });
    const next = () => touch(page.locator('.foot .card__move:visible').last(), { timeout: 20_000 });
    const arrive = async (wanted, ...answers) => {
      const tapped = await page.evaluate(live, { wanted, answers: answers.map(at) });
      expect(tapped.arrived, `${wanted} was not reached: ${JSON.stringify(tapped)}`);
    };
    const leave = {
      reload: () => open(page),
      crash: async () => { page = await crash(page, address); },
    };
    const comeBack = async () => {
      expect(!await page.locator('.alert:visible').count(), 'an alarm, though nothing is missing');
      await tap('menu-continue');
      await touch(page.locator('.entry__track'), { timeout: 20_000 });
    };
    const score = () => named('score').innerText().then((text) => text.split('\n').at(-1));  // it rolls to its new figures

    // 1: his club is still to be chosen.
    await tap('menu-new');
    await next();
    await named('first-name').fill('Luka');
    await named('last-name').fill('Veresov');
    await next();
    await tap('position-st');
    await next();
    await next();
    const offers = await named('first-offers').innerText();
    await page.waitForTimeout(700);
    await leave.crash();
    expect(await named('first-offers').innerText() === offers, 'the offers are others');
    await touch(page.locator('.first-offer').last());
    await next();
    await next();
    await page.waitForTimeout(700);

    // 2: he has just signed. That is all that the storage hears before the page goes: his career isn't safe yet.
    await sign(page);
    await page.evaluate(() => addEventListener('click', () => setTimeout(() => { Worker.prototype.postMessage = () => {}; })));
    await tap('signature-done');
    await leave.reload();
    await arrive('.match-clock', 'intro-skip', 'debut-go', 'help-ok', 'option-0', 'option-1', 'option-2', 'outcome-done', 'energy-play', 'play');

    // 3 to 5: a decision, the break and the result, as they come: a substitute may decide after the break only.
    const ways = { 'option-0': 'crash', 'halftime-btn': 'reload', 'again-btn': 'crash' };
    const left = [];
    while (!left.includes('again-btn')) {
      const due = Object.keys(ways).filter((one) => !left.includes(one));
      await arrive(due.map((one) => `.page--live-match ${at(one)}`).join(), 'brief-ok', 'help-ok', ...left);
      let step = null;
      for (const one of due) if (await named(one).count()) step = one;
      // A match that rushes is faster than the disk, and is kept itself once its beginning is.
      await page.waitForFunction(() => document.getElementById('game').game.FS.analyzePath('/data/save_1.json.match').exists);
      await page.waitForFunction(isKept);
      const before = await score();
      await leave[ways[step]]();
      await comeBack();
      await arrive(`.page--live-match ${at(step)}`);
      expect(await score() === before, `${step}: ${before} has become ${await score()}`);
      left.push(step);
    }
    expect(left.includes('halftime-btn'), 'the match had no break');

    // 6: the moment after the result, when copies of the save are due.
    await page.evaluate(() => {
      const { FS } = document.getElementById('game').game;
      for (const name of FS.readdir('/data')) if (name.endsWith('.bak')) FS.unlink(`/data/${name}`);
    });
    await tap('again-btn');
    await page.waitForTimeout(50);
    await page.close();
    page = await context.newPage();
    await open(page, address);
    const matches = await page.evaluate(() => JSON.parse(
      document.getElementById('game').game.FS.readFile('/data/save_1.json', { encoding: 'utf8' })).player.totals.matches);
    await comeBack();
    await arrive(`${at('play')}, ${at('again-btn')}`, 'help-ok', 'option-0', 'option-1', 'option-2', 'outcome-done');
    expect(matches === 1 || await named('again-btn').count(), 'the match is gone');
  },
});
