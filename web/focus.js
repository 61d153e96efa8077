// Where keys and screen readers are: in what lies on top. What opens takes them along, a page to its heading, and what
// closes gives them back. Fingers have no such place.
import { TO_SEE } from './finger.js';

const isLayer = (node) => node.gameId && node.matches('.page, .overlay');
const isSeen = (node) => node?.isConnected && (!node.checkVisibility || node.checkVisibility({ checkVisibilityCSS: true }));

export function focus(root) {
  let top = null, opens = false, given = null, givenAt = 0, title = '', byFinger = true;
  let held = null, under = '';  // where he is, and the heading that he has come there under
  const places = new WeakMap();  // where he was on what is covered
  root.addEventListener('pointerdown', () => {
    byFinger = true;
    held = null;
  }, true);
  root.addEventListener('click', ({ detail }) => {
    byFinger = detail > 0;
    follow();  // screen readers press no key before
  }, true);
  // It is pressed where they are, but not on what they have only just been given: nobody has seen it yet.
  document.addEventListener('keydown', (event) => {
    byFinger = false;
    follow();
    const isNew = document.activeElement === given && event.timeStamp - givenAt < TO_SEE;
    if (isNew && (event.key === 'Enter' || event.key === ' ')) event.preventDefault();
  }, true);

  function take(node) {
    if (!node) return;
    if (!node.matches('button, input')) node.tabIndex = -1;
    node.focus({ preventScroll: true });
    given = node;
    givenAt = performance.now();
  }
  // A choice that fills the page anew is made anew with it.
  const again = (choice) => choice.matches('[role=radio]') && [...top.querySelectorAll('[role=radio][aria-checked=true]')]
    .find((one) => isSeen(one) && one.textContent === choice.textContent);

  // The browser draws next.
  function follow() {
    const layers = [...root.firstChild.children].filter(isLayer), now = layers.pop(), at = document.activeElement;
    if (now !== top) {
      if (top?.contains(at)) places.set(top, at);
      if (now) now.inert = false;
      top = now;
      opens = true;
    }
    if (byFinger || !isSeen(now)) return;
    if (opens) for (const layer of layers) layer.inert = true;  // styled anew as a whole: fingers needn't wait for it
    const isHere = now.contains(at) && isSeen(at), before = places.get(now);
    const heading = [...now.querySelectorAll('[role=heading]')].find(isSeen), words = heading?.textContent || '';
    if (opens && !isHere) take(isSeen(before) ? before : now.querySelector('[role=dialog]') || heading || now);
    else if (!opens && words !== title && (!isHere || at === given)) take(heading);
    else if (!isHere && held && !isSeen(held)) take(words === under ? again(held) : heading);
    if (isHere && at !== held) under = words;
    held = isHere ? at : null;
    opens = false;
    title = words;
  }
  return follow;
}
