// What a desk has and a phone hasn't: a high window, and a mouse.

// A window higher than any phone brings the game nearer. On the page places are told as they are seen; sizes, and what
// the game knows, are those of a phone. Browsers that mix the two up leave it as it is.
export let near = 1;
const HIGHEST = 912, WIDTH = 430;

function tellsPlacesAsSeen(root) {
  root.style.zoom = 2;
  const tells = root.getBoundingClientRect().width > 1.5 * root.offsetWidth;
  root.style.zoom = '';
  return tells;
}

function comeNear() {
  near = Math.max(1, Math.min(innerHeight / HIGHEST, innerWidth / WIDTH));
  document.documentElement.style.setProperty('--near', near);
}

// What scrolls, the innermost first: on a low window all of a page may.
const viewsOf = (root) => [...root.querySelectorAll('.scroll-view, .page--offers')].reverse()
  .filter((view) => view.scrollHeight > view.clientHeight && getComputedStyle(view).overflowY === 'auto');
const middleOf = (view) => {
  const { x, y, width, height, bottom } = view.getBoundingClientRect();
  return { x: x + width / 2, y: y + height / 2, bottom };
};

export function desk(root) {
  if ('currentCSSZoom' in root && tellsPlacesAsSeen(root)) {
    addEventListener('resize', comeNear);
    comeNear();
  }

  // The wheel turns the page from beside it, too, and from over the button at its foot.
  addEventListener('wheel', ({ target, deltaY, deltaMode, ctrlKey }) => {
    const views = viewsOf(root);
    if (ctrlKey || views.some((view) => view.contains(target))) return;
    const isSeen = (view) => {
      const { x, y } = middleOf(view);
      return view.contains(document.elementFromPoint(x, y));
    };
    views.find(isSeen)?.scrollBy(0, deltaY * (deltaMode ? 40 : 1) / near);
  }, { passive: true });

  // The arrow over what is cut off: with a mouse one presses it. A button under it that is off would tell of no click.
  let isArrow = false;
  addEventListener('pointerdown', ({ target, pointerType, button, clientX, clientY }) => {
    const view = pointerType === 'mouse' && !button && viewsOf(root).find((one) => one.contains(target));
    isArrow = false;
    if (!view || view.scrollHeight - view.clientHeight - view.scrollTop <= 8) return;
    const { x, bottom } = middleOf(view);
    isArrow = Math.abs(clientX - x) <= 24 * near && bottom - clientY <= 30 * near;
    if (isArrow) view.scrollBy({ top: view.clientHeight * 0.8, behavior: 'smooth' });
  }, true);
  addEventListener('click', (event) => { if (isArrow && event.detail) event.stopPropagation(); }, true);
}
