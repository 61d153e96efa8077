// Where keys and screen readers are: in what lies on top. What opens takes them along, a page to its heading, and what
// closes gives them back. Fingers have no such place.

const isLayer = (node) => node.gameId && node.matches('.page, .overlay');
const isSeen = (node) => node?.isConnected && (!node.checkVisibility || node.checkVisibility({ checkVisibilityCSS: true }));

export function focus(root) {
  let top = null, opens = false, given = null, title = '', byFinger = true;
  const places = new WeakMap();  // where he was on what is covered
  root.addEventListener('pointerdown', () => { byFinger = true; }, true);
  root.addEventListener('click', ({ detail }) => { byFinger = detail > 0; }, true);
  document.addEventListener('keydown', () => { byFinger = false; follow(); }, true);  // it is pressed where they are

  function take(node) {
    if (!node) return;
    if (!node.matches('button, input')) node.tabIndex = -1;
    node.focus({ preventScroll: true });
    given = node;
  }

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
    opens = false;
    title = words;
  }
  return follow;
}
