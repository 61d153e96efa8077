// Every text of every page can be read, whatever colour the club has: each is measured against what is really
// painted behind it.
import { flow, lookAtAll } from './page.mjs';

// Small letters need more than large or bold ones. What is printed on shirts, stands and packets is a picture.
const textsOnScreen = () => {
  const found = [];
  const home = (node) => node.closest('.sheet, .page');
  const words = document.createTreeWalker(document.querySelector('.root'), NodeFilter.SHOW_TEXT);
  for (let text; (text = words.nextNode());) {
    const node = text.parentElement;
    if (!text.data.trim() || !home(node) || node.closest('svg, .page--behind, .shirt-back, .emblem, .hero-card__number, .wallet__number, .post__number, .debut__number, .match-hub-stadium__word, .packet__count')) continue;
    const { fontSize, fontWeight, color, visibility } = getComputedStyle(node);
    let opacity = 1;
    for (let up = node; up; up = up.parentElement) opacity *= getComputedStyle(up).opacity;
    if (visibility === 'hidden' || !opacity) continue;
    const range = document.createRange();
    range.selectNodeContents(text);
    const lowest = (node.closest('.scroll-view')?.getBoundingClientRect().bottom ?? innerHeight) - 40;  // there it fades out
    for (const { left, top, width, height } of range.getClientRects()) {
      const over = document.elementFromPoint(left + width / 2, top + height / 2);
      if (left < 0 || top < 0 || left + width > innerWidth || top + height > lowest || !over || home(over) !== home(node)) continue;
      if (!over.contains(node) && !node.contains(over)) continue;  // something lies over it
      const size = parseFloat(fontSize), large = size >= 24 || (size >= 18.66 && fontWeight >= 700);
      found.push({ text: text.data.trim(), classes: `${node.className} < ${node.parentElement.className}`, box: [left, top, width, height], color, opacity, least: large ? 3 : 4.5 });
    }
  }
  return found;
};

// A tenth of what lies behind a text may be worse: an edge, a lamp.
const contrasts = async ([picture, texts]) => {
  const image = await createImageBitmap(await (await fetch(`data:image/png;base64,${picture}`)).blob());
  const pen = (width, height) => new OffscreenCanvas(width, height).getContext('2d', { willReadFrequently: true });
  const ground = pen(image.width, image.height), ink = pen(1, 1);
  ground.drawImage(image, 0, 0);
  const light = (colour) => colour.map((v) => (v <= 10 ? v / 3295 : ((v / 255 + 0.055) / 1.055) ** 2.4))
    .reduce((sum, v, i) => sum + v * [0.2126, 0.7152, 0.0722][i], 0.05);
  return texts.map(({ box: [x, y, width, height], color, opacity }) => {
    ink.clearRect(0, 0, 1, 1);
    ink.fillStyle = color;
    ink.fillRect(0, 0, 1, 1);
    const own = ink.getImageData(0, 0, 1, 1).data, cover = opacity * own[3] / 255;
    const behind = ground.getImageData(x, y + height * 0.15, Math.max(1, width), Math.max(1, height * 0.7)).data;
    const ratios = [], step = 4 * Math.ceil(behind.length / 4 / 97);  // some hundred points of it
    for (let i = 0; i < behind.length; i += step) {
      const there = [...behind.subarray(i, i + 3)];
      const one = light(there), other = light(there.map((v, k) => v + (own[k] - v) * cover));
      ratios.push(Math.max(one, other) / Math.min(one, other));
    }
    return ratios.sort((a, b) => a - b)[Math.floor(ratios.length / 10)];
  });
};

// `desk` is a page of another window, where the picture is read.
async function unreadable(page, desk) {
  const texts = await page.evaluate(textsOnScreen);
  const bare = await page.addStyleTag({ content: '* { -webkit-text-fill-color: #0000 !important; text-shadow: none !important; }' });
  const picture = (await page.screenshot({ scale: 'css' })).toString('base64');
  await bare.evaluate((style) => style.remove());
  const ratios = await desk.evaluate(contrasts, [picture, texts]);
  const still = new Set((await page.evaluate(textsOnScreen)).map(({ box }) => String(box)));
  return texts.flatMap(({ text, classes, least, box }, i) =>
    ratios[i] < least && still.has(String(box)) ? [`"${text.slice(0, 40)}" has ${ratios[i].toFixed(2)} of ${least}: ${classes}`] : []);
}

// The last colour is as near to chalk as to ink.
const steps = {};
for (const [colour, club] of Object.entries({ white: 'volgograd1', black: 'cairo2', teal: 'perezzeledon1' }))
  steps[`every text can be read over ${colour}`] = async ({ page, browser, address, errors }) => {
    await page.setViewportSize({ width: 390, height: 1400 });
    const desk = await browser.newPage();
    await lookAtAll(page, `${address}/?page&day=second&club=${club}`, errors, () => unreadable(page, desk));
  };

await flow(steps, 'build/dev-site');
