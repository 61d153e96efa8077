// What a finger means. Keys, screen readers and scripts tap without one, and count at once (but for focus.js).
//
// It takes what it saw: what has just come, or just slipped under it, takes no tap yet. The second half of a
// quick one would answer the next question, or close what the first has opened.
import { wordsOf } from './motion.js';

export const TO_SEE = 300;
const SAME_PLACE = 24, A_LITTLE_WAY = 8;

const now = () => performance.now();
const thingOf = (node) => node.closest('button, input, [data-touch="yes"]') || node;
// What he sees of it. Figures are left out: "+1" can be tapped as fast as one likes.
const faceOf = (thing) => ['expanded', 'pressed', 'checked', 'selected']
  .map((state) => thing.getAttribute(`aria-${state}`)) + wordsOf(thing.textContent);

export function finger(root) {
  let touched = null;  // when it came down
  let last = null;     // the tap before: where, on what, how that looked, and since when its answer is seen

  function cameAt(node) {
    let latest = 0;
    for (; node && node !== root; node = node.parentNode) latest = Math.max(latest, node.cameAt || 0);
    return latest;
  }
  const isAnother = (thing, { clientX, clientY }) => last && (thing === last.thing
    ? faceOf(thing) !== last.face
    : Math.hypot(clientX - last.x, clientY - last.y) < SAME_PLACE);

  // Browsers move a slider at the first touch, though the finger may be about to scroll the page: nobody
  // hears of it before it has gone along the slider, or up again.
  let slider = null;
  function letGo() {
    const { node } = slider;
    slider = null;
    node.dispatchEvent(new Event('input', { bubbles: true }));
  }
  const down = (event) => {
    touched = event.timeStamp;
    const node = event.target;
    if (node.type === 'range' && event.pointerType === 'touch') slider = { node, value: node.value, x: event.clientX };
  };
  const taken = () => {
    touched = null;
    if (slider) slider.node.value = slider.value;
    slider = null;
  };
  const listen = (name, hear) => root.addEventListener(name, hear, true);
  listen('pointerdown', down);
  listen('pointermove', (event) => { if (slider && Math.abs(event.clientX - slider.x) > A_LITTLE_WAY) letGo(); });
  listen('pointerup', () => { if (slider) letGo(); });
  listen('pointercancel', taken);  // the browser scrolls with it

  return {
    came(node) { node.cameAt = now(); },
    // The browser draws next: the answer to the last tap is seen.
    drawn() { if (last) last.seenAt ??= now(); },
    takes(click) {
      const at = touched ?? click.timeStamp, thing = thingOf(click.target);
      touched = null;
      if (click.detail === 0) return true;
      const since = Math.max(cameAt(thing), isAnother(thing, click) ? last.seenAt ?? Infinity : 0);
      if (at - since < TO_SEE) return false;
      last = { thing, face: faceOf(thing), x: click.clientX, y: click.clientY, seenAt: null };
      return true;
    },
    holds: (node) => slider?.node === node,
  };
}
