// Every page of the game over three careers, in Russian and English: nothing breaks, no text is missing,
// nothing sticks out at the side, and every button has a name. LANGUAGES=uk,tr looks at others.
import { flow, lookAtAll } from './page.mjs';

// What a player would see of it. Names that step down in size, what scrolls sideways, what is printed on
// shirts and the boards at a touchline may be wider.
const faults = (language) => {
  const root = document.querySelector('.root');
  const found = [];
  const tell = (what, node) => found.push(`${what}: ${node.className} "${node.textContent.trim().slice(0, 60)}"`);
  const untranslated = { ru: /^$/, uk: /[ЫыЭэЁёЪъ]/ }[language] || /[А-Яа-яЁё]/;
  const right = root.getBoundingClientRect().right + 1;
  const left = root.getBoundingClientRect().left - 1;
  for (const node of root.querySelectorAll('.page *, .sheet *')) {
    const text = [...node.childNodes].filter((child) => child.nodeType === 3).map((child) => child.data).join('').trim();
    if (!text || !node.getClientRects().length || node.closest('.page--behind')) continue;
    if (/\{\d/.test(text)) tell('unfilled', node);
    if (untranslated.test(text)) tell('not translated', node);
    if (node.closest('.spoken, .scroll-view--across, .tabs, .chips, .shelf, .shirt-back, .hero-card__number, .wallet__number, .post__number, .calendar__row, .debut__number, .boards, svg')) continue;
    const box = node.getBoundingClientRect();
    if (box.right > right || box.left < left) tell('sticks out', node);
    if (!node.classList.contains('fit') && node.scrollWidth > node.clientWidth + 2 && node.clientWidth &&
        getComputedStyle(node).display !== 'inline') tell('is too wide for its place', node);
  }
  for (const button of root.querySelectorAll('button'))
    if (!(button.getAttribute('aria-label') || button.textContent).trim()) tell('has no name', button);
  return found;
};

// The second career is read on a phone with the largest letters: they leave 280 pixels.
const steps = {};
for (const day of ['first', 'second', 'twentieth'])
  for (const language of (process.env.LANGUAGES || 'ru,en').split(','))
    steps[`the pages of the ${day} career in ${language}`] = async ({ page, address, errors }) => {
      if (day === 'second') await page.setViewportSize({ width: 280, height: 600 });
      await lookAtAll(page, `${address}/?page&day=${day}&language=${language}`, errors, () => page.evaluate(faults, language));
    };

await flow(steps, 'build/dev-site');
