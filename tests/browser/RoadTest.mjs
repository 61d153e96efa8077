// The road into the game as a player walks it: language, a new hero with a slip at each step, his signature
// by finger, the first week and its match, training and the table, a reload, and on into the second season.
import { expect, flow, isKept, letTimeRush, live, open, sign, tap as touch } from './page.mjs';

const PATIENT = { timeout: 20_000 };
const picture = process.env.PICTURES;  // a folder: every step is kept there

await flow({
  'a hero is made, signs, and lives his first season': async ({ page }) => {
    let shots = 0;
    const look = async () => {
      if (!picture) return;
      await page.waitForTimeout(500);
      await page.screenshot({ path: `${picture}/${String(++shots).padStart(2, '0')}.png` });
    };
    const at = (name) => `[data-name="${name}"]`;
    const named = (name) => page.locator(`${at(name)}:visible`).last();
    const tap = async (name) => { await look(); await touch(named(name), PATIENT); };
    const next = async () => { await look(); await touch(page.locator('.foot .card__move:visible').last(), PATIENT); };
    const refused = async (why) => {
      const way = page.locator('.foot .card__move:visible', { hasText: why }).last();
      await way.waitFor({ timeout: 20000 });
      expect(await way.isDisabled(), `the way is open: ${why}`);
    };
    const sees = (text) => page.getByText(text, { exact: false }).locator('visible=true').first().waitFor({ timeout: 20000 });
    const counted = async (figure) => {  // it counts up to its value
      for (let last = '';;) {
        const now = await page.locator(figure).textContent();
        if (now === last) return now;
        last = now;
        await page.waitForTimeout(600);
      }
    };
    const arrive = async (wanted, answers) => {
      const tapped = await page.evaluate(live, { wanted, answers });
      await look();
      expect(tapped.arrived, `${wanted} was not reached: ${JSON.stringify(tapped)}`);
      return tapped;
    };
    await page.addInitScript(letTimeRush);
    await open(page);

    await tap('menu-settings');
    await touch(page.locator('button', { hasText: 'Язык' }), PATIENT);
    await tap('language-en');
    await sees('Settings');
    await touch(page.locator('.page-head .icon-button').last());
    await tap('menu-new');

    await tap('origin-academy');
    await next();
    await named('first-name').fill('');
    await refused('ENTER A FIRST NAME');
    await named('first-name').fill('<b>Luka');
    await refused('FIRST NAME: A TO Z ONLY');
    await named('first-name').fill('Luka');
    await named('last-name').fill('Veresov');
    await named('shirt-number').fill('0');
    await refused('ENTER A NUMBER, 1 TO 99');
    await named('shirt-number').fill('17');
    await next();
    await refused('CHOOSE A POSITION');
    await tap('position-lw');
    await next();
    await named('country-search').fill('Ruritania');
    await look();
    await sees('0 of');
    await named('country-search').fill('Spain');
    await tap('country-esp');
    await next();
    await refused('CHOOSE A CLUB');
    const offer = page.locator('.first-offer', { hasText: 'seasons' }).last();  // he will still be there in a year
    const club = await offer.locator('.first-offer__club').textContent();
    await touch(offer);
    await next();
    await next();

    await page.waitForTimeout(700);  // the page has slid in
    expect(await named('signature-done').isDisabled(), 'a contract can be signed without a signature');
    await sign(page);
    await tap('signature-done');
    await tap('intro-skip');
    await tap('debut-go');
    await tap('help-ok');  // how a week goes

    // The first match, with its choices and its break; the week's summary tells what its result told.
    const moment = `.page--live-match ${at('option-0')}`;
    // What the first option asks may be more than he has.
    const goesOn = [...['help-ok', 'outcome-done', 'option-0', 'option-1', 'option-2', 'energy-play', 'verdict-ok', 'promise-stay', 'chapter-go', 'offers-stay', 'brand-decline', 'confirm'].map(at),
      `${at('play')}:not(.calendar--runs *)`];
    const match = await arrive(at('again-btn'), [moment, ...['brief-ok', 'halftime-btn'].map(at), ...goesOn]);
    expect(match[moment] && match[at('halftime-btn')], `the match was not lived: ${JSON.stringify(match)}`);
    const rating = await counted('.match-result__rating');
    await next();
    await arrive(at('hub-week'), goesOn);
    await tap('hub-week');
    await sees(`rating ${rating}`);
    await next();

    // What the first weeks have taught him, and where his club stands.
    const lives = [...['play-out', 'halftime-btn', 'again-btn'].map(at), ...goesOn];
    await arrive(`${at('nav-training')} .dot`, lives);
    await tap('nav-training');
    await touch(page.locator('button:visible', { hasText: '+1 for' }).first());
    await sees(/\+1\s·\s−|Task done/);  // when it was his club's task, its bonus is told instead
    await tap('nav-match');
    await tap('to-table');
    await page.locator('.page--table').getByText(club).first().waitFor({ timeout: 20000 });
    await page.keyboard.press('Escape');  // the back key

    const comeBack = async () => {
      // He puts the phone away. A page that is reloaded at once has no time to store what a busy machine still writes.
      await page.evaluate(() => dispatchEvent(new Event('pagehide')));
      await page.waitForFunction(isKept);
      await open(page);
      await sees('VERESOV');
      await tap('menu-continue');
      await touch(page.locator('.entry__track'));  // nobody waits for the picture
      await arrive(at('play'), lives);  // something may have come up
    };
    await comeBack();
    await tap('calendar-speed');
    await arrive(at('season-list'), [...lives, at('season-continue')]);  // past what he may have won
    await sees('SEASON 2026/27 IS OVER');
    await tap('season-continue');
    await arrive(at('play'), goesOn);
    await comeBack();
    await look();
  },
});
