import { chromium } from 'playwright-core';
import { executablePath, expect, flow, hasFonts, open, tap } from './page.mjs';

const words = (page) => page.locator('[data-name="menu-settings"]').innerText();

await flow({
  'the page opens into the game': async ({ page }) => {
    await page.waitForSelector('#game > .root > *');
    expect(await hasFonts(page), 'the font is missing');
  },

  'on a first visit the program may be there before the scripts of the page': async ({ browser, address }) => {
    const page = await browser.newPage({ serviceWorkers: 'block' });
    const program = page.waitForEvent('requestfinished', (request) => request.url().endsWith('brisola.wasm.xz'));
    await page.route('**/download.js', async (route) => { await program; await page.waitForTimeout(1000); await route.continue(); });
    await open(page, address);
    await page.close();
  },

  'a new player reads the menu while the game is on its way, and a tap waits for it': async ({ browser, address }) => {
    const page = await browser.newPage({ serviceWorkers: 'block', locale: 'en-GB' });
    let come;
    await page.route('**/brisola.data.xz', (route) => { come = () => route.continue(); });
    await page.goto(address);
    await page.getByText('Start career').click();
    await page.locator('.loading--over').waitFor();
    await come();
    await page.getByText('Your road in football').waitFor();
    await page.close();
  },

  'keys and fingers go on where they were when the game has that menu': async ({ browser, address }) => {
    const page = await browser.newPage({ serviceWorkers: 'block', locale: 'en-GB' });
    await page.route('**/brisola.data.xz', async (route) => { await page.locator('.ahead [data-name="menu-new"]').focus(); await route.continue(); });
    await page.addInitScript(() => new MutationObserver((changes) => {
      if (changes.some(({ removedNodes: [node] }) => node?.className === 'ahead'))
        document.activeElement.dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 1 }));
    }).observe(document, { childList: true, subtree: true }));
    await page.goto(address);
    await page.getByText('Your road in football').waitFor();
    await page.close();
  },

  'the menu does not wait for the sound of the phone': async ({ page }) => {
    await page.addInitScript(() => {
      window.AudioContext = class extends AudioContext {
        isBehind = !document.getElementById('loading');
        constructor() { super(); window.sound = this; }
      };
    });
    await open(page);
    await page.waitForFunction(() => window.sound);
    expect(await page.evaluate(() => window.sound.isBehind), 'it is opened first');
  },

  'a browser that is too old is told so, in its language': async ({ browser, address }) => {
    const cases = {
      'a program that it cannot run': (page) => page.addInitScript(() => { delete WebAssembly.Tag; }),
      'content that it cannot unpack': (page) => page.addInitScript(() => { delete window.DecompressionStream; }),
      'an iPhone, whose system brings it': (page) => page.addInitScript(() => { delete window.DecompressionStream; }),
    };
    for (const [what, age] of Object.entries(cases)) {
      const userAgent = what.includes('iPhone') ? 'iPhone' : undefined;
      const context = await browser.newContext({ locale: 'tr-TR', serviceWorkers: 'block', userAgent }), page = await context.newPage();
      await age(page);
      await page.goto(address);
      const told = page.getByText(userAgent ? 'iPhone’unu ayarlardan güncelle' : 'Bu tarayıcı oyun için fazla eski');
      await told.waitFor().catch(() => { throw new Error(`it says nothing about ${what}`); });
      await context.close();
    }
  },

  'whoever puts it where it cannot play is told so, and http leads to https': async ({ browser, address }) => {
    const page = await browser.newPage();
    await page.goto(new URL('../../build/site/index.html', import.meta.url).href);
    await page.getByText('needs an https host').waitFor();
    await page.route('http://brisola.test/**', async (route) => route.fulfill({ response: await route.fetch({ url: address + new URL(route.request().url()).pathname }) }));
    const led = page.waitForRequest('https://brisola.test/');
    await page.goto('http://brisola.test/');
    await led;
    await page.unrouteAll({ behavior: 'ignoreErrors' });  // the page may still ask for a file
    await page.close();
  },

  'a script that an extension brings into the page may fail': async ({ page }) => {
    await page.evaluate(() => dispatchEvent(new ErrorEvent('error', {
      error: new Error('its own'), filename: `${location.href} line 1 > injectedScript`,  // so Firefox calls it
    })));
    expect(!await page.locator('.failure').count(), 'the game has stopped');
  },

  'a page that the browser has opened ahead waits for its player': async ({ browser, address }) => {
    const page = await browser.newPage();
    await page.addInitScript(() => Object.defineProperty(document, 'prerendering', { value: true }));
    await page.goto(address);
    await page.waitForTimeout(1000);
    expect(!await page.evaluate(async () => (await navigator.locks.query()).held.length), 'it plays already');
    await page.evaluate(() => document.dispatchEvent(new Event('prerenderingchange')));
    await page.waitForSelector('#loading', { state: 'detached' });
    await page.close();
  },

  'a browser that darkens every page leaves this one as it is': async ({ page, address }) => {
    const dark = await chromium.launch({ executablePath, args: ['--blink-settings=forceDarkModeEnabled=true'] });
    const other = await dark.newPage({ colorScheme: 'dark' });
    await open(other, address);
    const colour = async (page) => {
      const { x, y, height } = await page.locator('[data-name="menu-new"]').boundingBox();
      return (await page.screenshot({ clip: { x: x + 6, y: y + height / 2, width: 1, height: 1 }, scale: 'css' })).toString('base64');
    };
    expect(await colour(other) === await colour(page), 'the button has lost its colour');
    await dark.close();
  },

  'page and game open in the language that a device names in its own way': async ({ browser, address }) => {
    const cases = { ru: /начать/i, es: /empezar/i, tr: /başla/i, 'pt-br': /começar/i, kk: /start/i, '': /start/i };
    for (const [named, begin] of Object.entries(cases)) {
      const context = await browser.newContext({ serviceWorkers: 'block' }), page = await context.newPage();
      await page.addInitScript((named) => Object.defineProperty(navigator, 'language', { value: named }), named);
      await page.goto(address, { waitUntil: 'commit' });
      // What he reads first stays what he reads.
      const first = await page.waitForFunction(() => document.querySelector('[data-name="menu-new"]')?.innerText);
      expect(begin.test(await first.jsonValue()), `"${named}" reads ${await first.jsonValue()}`);
      await context.close();
    }
  },

  'whoever opens it where careers do not last is told so': async ({ browser, address }) => {
    const mobile = 'AppleWebKit/605.1.15 (KHTML, like Gecko) Mobile/15E148', safari = 'AppleWebKit/605.1.15 (KHTML, like Gecko) Version/18.1 Safari/605.1.15';
    const cases = [
      [`Mozilla/5.0 (iPhone; CPU iPhone OS 18_1 like Mac OS X) ${mobile} Safari/604.1`, /^An iPhone deletes/],
      [`Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7) ${safari}`, /^An iPad deletes/],
      [`Mozilla/5.0 (iPhone; CPU iPhone OS 18_1 like Mac OS X) ${mobile} Chat 35.1`, /another app/],
      ['Mozilla/5.0 (Linux; Android 14; SM-A146U; wv) AppleWebKit/537.36 (KHTML, like Gecko) Version/4.0 Chrome/131.0 Mobile Safari/537.36', /another app/],
      ['Mozilla/5.0 (Linux; Android 10; K) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/131.0 Mobile Safari/537.36', /^$/],
    ];
    for (const [userAgent, expected] of cases) {
      const context = await browser.newContext({ userAgent, locale: 'en-GB', hasTouch: true, serviceWorkers: 'block' }), page = await context.newPage();
      await open(page, address);
      const told = (await page.locator('.alert').allTextContents()).join().replace(/\s+/g, ' ');
      expect(expected.test(told), `${userAgent} reads "${told}"`);
      await context.close();
    }
  },

  'of two languages the one that he taps last stays': async ({ browser, address }) => {
    const context = await browser.newContext({ locale: 'en-GB', hasTouch: true, serviceWorkers: 'block' });
    const page = await context.newPage();
    let comes;  // the first one takes its time
    await page.route('**/translations/tr/**', (route) => { comes = () => route.continue(); });
    await open(page, address);
    await tap(page.locator('[data-name="menu-settings"]'));
    await tap(page.locator('.page--settings .foldout__header').first());
    for (const language of ['tr', 'ru']) await tap(page.locator(`[data-name="language-${language}"]`));
    const texts = page.waitForResponse('**/translations/tr/**');
    await comes();
    await (await texts).finished();
    await page.waitForTimeout(500);
    expect(await page.evaluate(() => document.documentElement.lang) === 'ru', 'he reads the one that he had tapped before');
    await context.close();
  },

  'texts that came with other content are not taken for those of this one': async ({ browser, address }) => {
    const context = await browser.newContext({ locale: 'en-GB', hasTouch: true, serviceWorkers: 'block' });
    const page = await context.newPage();
    await page.route('**/translations/tr/all.txt', async (route) => {
      const response = await route.fetch(), texts = await response.text();
      await route.fulfill({ response, body: texts.replace(/(\0achievements\.json\0)\d+/, '$1another\0Yanlış') });
    });
    await open(page, address);
    await tap(page.locator('[data-name="menu-settings"]'));
    await tap(page.locator('.page--settings .foldout__header').first());
    await tap(page.locator('[data-name="language-tr"]'));
    await page.waitForFunction(() => document.documentElement.lang === 'tr');
    await page.keyboard.press('Escape');
    await tap(page.locator('[data-name="menu-album"]'));
    await page.locator('.page').last().getByText(/[а-я]/).first().waitFor();
    await context.close();
  },

  'it speaks as the phone does, until the player chooses': async ({ browser, address }) => {
    const context = await browser.newContext({ locale: 'en-GB', hasTouch: true, serviceWorkers: 'block' });
    const page = await context.newPage();
    await open(page, address);
    expect(/settings/i.test(await words(page)), `it said ${await words(page)}`);
    const choose = async (language) => {
      await tap(page.locator('[data-name="menu-settings"]'));
      await tap(page.locator('.page--settings .foldout__header').first());
      await tap(page.locator(`[data-name="language-${language}"]`));
      await page.waitForFunction((language) => document.documentElement.lang === language, language);
    };
    await choose('ru');
    await open(page);
    expect(/настройки/i.test(await words(page)), 'his choice is forgotten');
    await choose('en');
    await open(page);
    expect(/settings/i.test(await words(page)), 'the other language did not come back');
    await choose('tr');
    await page.evaluate(() => localStorage.clear());
    await page.route('**/translations/tr/all.txt', (route) => route.abort());
    await open(page);
    expect(/settings/i.test(await words(page)), `without the texts of his choice he reads ${await words(page)}`);
  },
});
