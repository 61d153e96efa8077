// The toolkit on a real page: what a finger and a keyboard do arrives, and what code changes is seen.
import { expect, flow, open, toSee, touch, withAQuickThumb } from './page.mjs';

const named = (page, name) => page.locator(`[data-name="${name}"]`);
const tap = async (page, name) => {
  await toSee(page);
  await named(page, name).tap();
};
const frames = (page, count = 2) => page.evaluate(async (left) => {
  while (left--) await new Promise(requestAnimationFrame);
}, count);

// Waits until the game has heard it.
async function heard(page, what) {
  await page.waitForFunction(
    (wanted) => document.querySelector('[data-name="heard"]').textContent === wanted, what, { timeout: 3000 },
  ).catch(async () => {
    throw new Error(`heard "${await named(page, 'heard').textContent()}" instead of "${what}"`);
  });
}

// A finger that goes down, along some points and up.
async function drag(page, points) {
  const browser = await page.context().newCDPSession(page);
  const touch = (type, at) => browser.send('Input.dispatchTouchEvent', { type, touchPoints: at ? [{ x: at[0], y: at[1] }] : [] });
  await touch('touchStart', points[0]);
  for (const point of points.slice(1)) {
    await touch('touchMove', point);
    await frames(page, 1);
  }
  await touch('touchEnd');
}

await flow({
  'a tap is heard where it belongs': async ({ page }) => {
    await tap(page, 'press');
    await heard(page, 'pressed');
    await tap(page, 'on-cover');  // in front of the page, in something that ignores the finger
    await heard(page, 'on the cover');
    await named(page, 'off').tap({ force: true });
    await frames(page);
    await heard(page, 'on the cover');
  },

  'texts are never markup and keep their lines': async ({ page }) => {
    const outside = named(page, 'outside');
    expect(await outside.locator('img').count() === 0, 'a text became an element');
    expect((await outside.innerText()).endsWith('\n  &amp;'), 'the text has changed');
    const selected = () => page.evaluate(() => getSelection().toString());
    await outside.dblclick();
    expect(await selected() === '', 'a text of the game can be selected');
    await named(page, 'hero').fill('Иван');
    await named(page, 'hero').dblclick({ position: { x: 20, y: 20 } });
    expect(await selected() === 'Иван', 'what was typed cannot be selected');
  },

  'a text that somebody has translated gives way to the next one': async ({ page }) => {
    await tap(page, 'press');
    await heard(page, 'pressed');
    await named(page, 'heard').evaluate((node) => node.firstChild.replaceWith(Object.assign(document.createElement('font'), { textContent: 'gedrückt' })));
    await tap(page, 'on-cover');
    await heard(page, 'on the cover');
  },

  'the page has what the game has, in the same order': async ({ page }) => {
    const differences = await page.evaluate(async () => {
      const text = (name) => document.querySelector(`[data-name="${name}"]`).textContent.replace(/\s/g, ' '), found = [];
      for (let round = 0; round < 300; ++round) {
        document.querySelector('[data-name="shuffle"]').click();
        if (text('heard') !== text('shuffled')) found.push(`${text('heard')} became ${text('shuffled')}`);
      }
      return found;
    });
    expect(!differences.length, `${differences.length} times, first: ${differences[0]}`);
  },

  'a long name steps down in size, and back when it is short': async ({ page }) => {
    const name = named(page, 'long-name'), size = () => name.evaluate((node) => parseFloat(getComputedStyle(node).fontSize));
    const small = await size();
    expect(small < 16 && small >= 12, `the letters are ${small} px high`);
    expect(await name.evaluate((node) => node.scrollWidth <= node.clientWidth), 'the name does not fit');
    await tap(page, 'shorten');
    await frames(page);
    expect(await size() === 16, 'a short name stays small');
    await name.evaluate((node) => { node.style.width = 'max-content'; });
    await tap(page, 'translate');
    await frames(page);
    expect(await size() === 16, 'a name steps down in a place that is exactly as wide');
  },

  'a name within a text keeps the capitals of its home': async ({ page }) => {
    const text = named(page, 'long-name');
    for (const wanted of ['Rakip: Lille', 'Ajax', 'Rakip: Lille']) {
      await tap(page, 'translate');
      await frames(page);
      expect(await text.textContent() === wanted, `it says ${await text.textContent()}`);
      const foreign = await text.locator('[lang=en]').allTextContents();
      expect(foreign.join() === (wanted === 'Ajax' ? '' : 'Lille'), `foreign are ${foreign}`);
    }
  },

  'letters arrive as they are typed, also composed ones': async ({ page, context }) => {
    const keyboard = await context.newCDPSession(page);
    await tap(page, 'hero');
    for (const text of ['И', 'Ив', 'Ива'])
      await keyboard.send('Input.imeSetComposition', { text, selectionStart: text.length, selectionEnd: text.length });
    await heard(page, 'Ива');
    await keyboard.send('Input.insertText', { text: 'Иван' });
    await heard(page, 'Иван');
    expect(await named(page, 'hero').inputValue() === 'Иван', 'the field doubles letters');
    await page.keyboard.press('Enter');
    await heard(page, 'left');

    const amount = named(page, 'amount');
    await amount.tap();
    await page.keyboard.type('12500');
    await frames(page);
    expect(await amount.inputValue() === '12 500', 'the amount is not grouped');
    await page.keyboard.press('ArrowLeft');
    await page.keyboard.type('7', { delay: 40 });
    await page.keyboard.type('8', { delay: 40 });
    expect(await amount.inputValue() === '1 250 780', `the caret jumped: ${await amount.inputValue()}`);
  },

  'a field that goes while it is typed into harms nothing': async ({ page }) => {
    await tap(page, 'hero');
    await page.keyboard.type('Ив');
    await named(page, 'reload').dispatchEvent('click');
    await frames(page);
    await tap(page, 'press');
    await heard(page, 'pressed');
  },

  'a list keeps its place when it is made anew': async ({ page }) => {
    const list = named(page, 'list'), place = () => list.evaluate((node) => Math.round(node.scrollTop));
    const box = await list.boundingBox();
    await drag(page, [700, 600, 500, 450, 400].map((y) => [box.x + 100, Math.min(y, box.y + box.height - 20)]));
    await page.waitForFunction(() => /^at /.test(document.querySelector('[data-name="heard"]').textContent));
    for (let before = -1; before !== await place();) {  // the finger gave it a swing
      before = await place();
      await page.waitForTimeout(200);
    }
    await list.evaluate((node) => { node.scrollTop = 2000; });
    await heard(page, 'at 2000');
    await tap(page, 'refill');
    await frames(page, 3);
    expect(await place() === 2000, `it went to ${await place()}`);
    await tap(page, 'end');
    await frames(page, 3);
    expect(await list.evaluate((node) => node.scrollHeight - node.clientHeight - node.scrollTop < 2), 'it is not at its end');
  },

  'a mouse turns a list from beside it, and by its arrow': async ({ browser, address }) => {
    const page = await browser.newPage({ viewport: { width: 1440, height: 900 } });
    await open(page, address);
    const list = named(page, 'list'), goesOn = async (from) => {
      await page.waitForFunction((from) => document.querySelector('[data-name="list"]').scrollTop > from, from, { timeout: 3000 });
      return list.evaluate((node) => node.scrollTop);
    };
    await page.mouse.move(100, 450);
    await page.mouse.wheel(0, 50);
    const turned = await goesOn(0), box = await list.boundingBox();
    await list.evaluate((node) => { for (const row of node.children) row.disabled = true; });  // what lies under it may be off
    await page.mouse.click(box.x + box.width / 2, box.y + box.height - 14);
    await goesOn(turned + 100);
  },

  'a finger draws, and the drawing is on the page': async ({ page }) => {
    const pad = named(page, 'pad');
    await pad.evaluate((node) => { node.style.touchAction = 'none'; });
    for (const high of [844, 1824]) {  // the higher window brings the game nearer
      await page.setViewportSize({ width: high / 2, height: high });
      await frames(page);
      const box = await pad.boundingBox();
      await drag(page, [20, 60, 100, 140, 180].map((x) => [box.x + x, box.y + 40]));
      await heard(page, 'drawn');
      const colour = await pad.evaluate((node) => {
        const canvas = node.querySelector('canvas'), scale = canvas.width / node.getBoundingClientRect().width;
        return Array.from(canvas.getContext('2d').getImageData(100 * scale, 40 * scale, 1, 1).data).join();
      });
      expect(colour === '200,255,47,255', `the line's colour is ${colour} in a window ${high} high`);
    }
  },

  'a page that stands still lets the phone rest, and answers at once': async ({ page }) => {
    await page.waitForTimeout(2000);
    const drawn = await page.evaluate(async () => {
      const frame = window.requestAnimationFrame;
      let frames = 0;
      window.requestAnimationFrame = (next) => frame((time) => { ++frames; next(time); });
      await new Promise((done) => setTimeout(done, 1000));
      return frames;
    });
    expect(drawn > 2 && drawn < 20, `it has drawn ${drawn} frames in a second`);
    await tap(page, 'press');
    await heard(page, 'pressed');
  },

  'a match is painted off the page': async ({ page }) => {
    await tap(page, 'match');
    const pictures = await named(page, 'pitch').evaluate(async (node) => {
      const copy = new OffscreenCanvas(100, 100).getContext('2d', { willReadFrequently: true }), seen = new Set();
      for (let wait = 0; wait < 60; ++wait) {
        await new Promise(requestAnimationFrame);
        const canvas = node.querySelector('canvas');
        if (canvas) copy.drawImage(canvas, 0, 0, 100, 100);
        seen.add(copy.getImageData(0, 0, 100, 100).data.join());
      }
      return seen.size;
    });
    expect(pictures > 10, `it shows ${pictures} pictures in a second`);
  },

  'art that stands still is a picture': async ({ page }) => {
    await tap(page, 'build');
    await frames(page);
    const crest = named(page, 'crest-3').first();
    expect(await crest.evaluate((node) => node.querySelector('svg path').getBoundingClientRect().width > 0), 'the crest has no picture');
  },

  'colours are known where the browser tells nobody what is painted': async ({ page }) => {
    const colour = await page.evaluate(async () => {
      CanvasRenderingContext2D.prototype.getImageData = () => ({ data: [1, 2, 3, 4] });
      return (await import('./colour.js')).readColour('rebeccapurple').map((part) => Math.round(part * 255));
    });
    expect(colour.join() === '102,51,153,255', `purple became ${colour}`);
  },

  'a class that is taken back starts its transition': async ({ page }) => {
    // Between two frames, so that the class comes and goes before it is drawn.
    const started = await page.evaluate(async () => {
      let cards = 0;
      document.addEventListener('transitionrun', (event) => { cards += event.propertyName === 'transform'; });
      for (let time = 0; time < 10; ++time) {
        await new Promise((done) => setTimeout(done, 40 + time * 1.7));
        document.querySelector('[data-name="enter"]').click();
      }
      await new Promise((done) => setTimeout(done, 100));
      return cards;
    });
    expect(started === 10, `${10 - started} of 10 cards stood there at once`);
  },

  'a sheet that closes under the finger leaves the page below alone': async ({ page }) => {
    await tap(page, 'on-cover');
    await heard(page, 'on the cover');
    await tap(page, 'open-sheet');
    await named(page, 'sheet').waitFor();
    const { x, y } = await named(page, 'press').boundingBox();
    await page.touchscreen.tap(x + 5, y + 5);
    await named(page, 'sheet').waitFor({ state: 'detached' });
    await frames(page);
    await heard(page, 'on the cover');
    await page.touchscreen.tap(x + 5, y + 5);
    await heard(page, 'pressed');
  },

  'the second half of a tap hits nothing that has just come, or slipped under the finger': withAQuickThumb(async ({ page }) => {
    const ask = named(page, 'ask'), answer = named(page, 'answer'), more = named(page, 'more');
    await touch(page, ask, 3);
    await heard(page, 'asked');
    await toSee(page);
    const { x, y } = await ask.boundingBox();
    await touch(page, { x: x + 5, y: y + 5 });
    await heard(page, 'answered');
    expect(await answer.count() === 0, 'it was asked again');
    await touch(page, more, 4);
    await frames(page);
    expect(await more.textContent() === '4', `four touches on one thing counted as ${await more.textContent()}`);
    await ask.press('Enter');
    await answer.press('Enter');
    await heard(page, 'answered');
  }),

  'a finger that scrolls over a slider leaves it alone': async ({ page }) => {
    const volume = named(page, 'volume'), box = await volume.boundingBox(), before = await volume.inputValue();
    const [x, y] = [box.x + box.width * .8, box.y + box.height / 2];
    await drag(page, [0, 10, 30, 60, 90].map((way) => [x, y - way]));
    await frames(page);
    expect(await volume.inputValue() === before, `it went to ${await volume.inputValue()}`);
    await drag(page, [0, 5, 15, 30].map((way) => [x - way, y]));
    expect(await volume.inputValue() !== before, 'it can not be moved');
    await heard(page, String(Number(Number(await volume.inputValue()).toFixed(3))));
  },

  'a hundred reloads leave nothing behind': async ({ page, context }) => {
    const browser = await context.newCDPSession(page);
    await browser.send('Performance.enable');
    const reload = (times) => page.evaluate(async (left) => {
      while (left--) {
        document.querySelector('[data-name="reload"]').click();
        await new Promise(requestAnimationFrame);
        await new Promise(requestAnimationFrame);
      }
    }, times);
    const measure = async () => {
      await page.waitForTimeout(2500);  // canvases that have gone keep their pictures for a moment
      await browser.send('HeapProfiler.collectGarbage');
      const { metrics } = await browser.send('Performance.getMetrics');
      return Object.fromEntries(metrics.map(({ name, value }) => [name, value]));
    };
    await reload(10);
    const before = await measure();
    await reload(100);
    const after = await measure();
    expect(after.Nodes <= before.Nodes + 20, `${before.Nodes} nodes became ${after.Nodes}`);
    expect(after.JSEventListeners <= before.JSEventListeners, 'listeners stay behind');
    expect(after.JSHeapUsedSize < before.JSHeapUsedSize + 300_000, `${before.JSHeapUsedSize} bytes became ${after.JSHeapUsedSize}`);
  },
}, 'build/toolkit-site');
