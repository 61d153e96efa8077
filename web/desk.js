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

export function desk(root) {
  if ('currentCSSZoom' in root && tellsPlacesAsSeen(root)) {
    addEventListener('resize', comeNear);
    comeNear();
  }
}
