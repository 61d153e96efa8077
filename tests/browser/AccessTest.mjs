// Everybody can play: no page breaks what axe-core knows of the rules for screen readers, keys and eyes.
// Whether texts can be read over what is painted, ContrastTest.mjs measures.
import { createRequire } from 'node:module';
import { flow, lookAtAll } from './page.mjs';

const axeCore = createRequire(import.meta.url).resolve('axe-core/axe.min.js');
const RULES = ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa', 'wcag22aa', 'best-practice'];

const violations = async (rules) => {
  const { violations } = await window.axe.run(document, { runOnly: rules, elementRef: true, resultTypes: ['violations'], rules: { 'color-contrast': { enabled: false } } });
  // It reads two lines of a button without a blank between them, and then misses them in the name.
  const letters = (text) => text.replace(/\s/g, '').toLowerCase();
  const isSaid = ({ ariaLabel, textContent }) => letters(ariaLabel || '').includes(letters(textContent));
  return violations.flatMap(({ id, nodes }) => nodes
    .filter(({ element }) => id !== 'label-content-name-mismatch' || !isSaid(element))
    .map(({ html }) => `${id}: ${html.slice(0, 160)}`));
};

await flow({
  'axe-core finds nothing to mend on any page': async ({ page, address, errors }) => {
    await page.addInitScript({ path: axeCore });
    await lookAtAll(page, `${address}/?page&day=twentieth&language=en`, errors, () => page.evaluate(violations, RULES));
  },
}, 'build/dev-site');
