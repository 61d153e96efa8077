// What style sheets can't do: show what has left, slide the tape from tab to tab, and roll figures.
// The game has changed already; all of this is only its picture. Times and curves stand in ui/motion.css.
import { near } from './desk.js';

const reduced = matchMedia('(prefers-reduced-motion: reduce)');

// The figures of a number, each with those between on a strip that rolls past its place.
const isDigit = (letter) => letter >= '0' && letter <= '9';
export const wordsOf = (text) => text.replace(/[\d\s.,]/g, '');
const valueOf = (text) => parseFloat(text.replace(/[^\d]/g, ''));

function between(from, to, less) {
  const figures = [from];
  if (!isDigit(from) || !isDigit(to)) return from === to ? figures : [from, to];
  for (let figure = +from; figure !== +to;) figures.push(figure = (figure + (less ? 9 : 1)) % 10);
  return figures;
}

function strip(figures, less, height) {
  const rolling = document.createElement('i');
  rolling.className = `drum__strip${figures.length < 2 ? ' drum__strip--still' : less ? ' drum__strip--down' : ''}`;
  rolling.style.setProperty('--way', `${(1 - figures.length) * height}px`);
  for (const figure of less ? figures.reverse() : figures) {
    const line = rolling.appendChild(document.createElement('i'));
    line.textContent = figure;
    line.style.lineHeight = `${height}px`;
  }
  return rolling;
}

const range = document.createRange();
function placeOf(text, from, to, corner) {
  range.setStart(text, from);
  range.setEnd(text, to);
  const { left, top, width, height } = range.getBoundingClientRect();
  return { left: (left - corner.left) / near, top: (top - corner.top) / near, width: width / near, height: height / near };
}

export function motion() {
  let leaving = [], chosen = [], changed = new Map();
  const moves = () => !reduced.matches && !document.querySelector('.still');

  const whenStill = (nodes, done) =>
    Promise.allSettled(nodes.flatMap((node) => node.getAnimations()).map((one) => one.finished)).then(done);

  // The tape starts where the last tab had it.
  function wayOf(to) {
    const last = to.parentNode?.lastChosen, from = last?.parentNode === to.parentNode ? last : to;
    return { to, way: from.offsetLeft - to.offsetLeft, wide: from.offsetWidth / to.offsetWidth };
  }
  function slide({ to, way, wide }) {
    to.style.setProperty('--from', `${way}px`);
    to.style.setProperty('--wide', wide);
  }

  const isSeen = (node) => !node.checkVisibility ||
    node.checkVisibility({ checkVisibilityCSS: true, contentVisibilityAuto: true });

  // Where each figure stands and what it rolls past; nowhere when it isn't the same number any more.
  function slotsOf(node, before) {
    const text = node.ownText, now = text.data, less = valueOf(now) < valueOf(before), slots = [];
    if (!isFinite(valueOf(now) + valueOf(before)) || wordsOf(now) !== wordsOf(before)) return { node, slots };
    const corner = node.getBoundingClientRect();
    const was = (at) => before[before.length - now.length + at] ?? now[at];
    const stays = (at) => now[at]?.trim() && was(at) === now[at];
    for (let i = 0, next; i < now.length; i = next) {
      for (next = i + 1; stays(i) && stays(next);) ++next;  // what stays of a word is one piece
      const figures = stays(i) ? [now.slice(i, next)] : between(was(i), now[i], less);
      slots.push({ place: placeOf(text, i, next, corner), figures });
    }
    return { node, slots, less };
  }

  function roll({ node, slots, less }) {
    node.drum?.remove();
    if (!slots.length) return;
    const drum = node.drum = node.appendChild(document.createElement('i'));
    drum.className = 'drum';
    drum.ariaHidden = true;
    for (const { place, figures } of slots) {
      const slot = drum.appendChild(document.createElement('i'));
      slot.className = 'drum__slot';
      for (const side in place) slot.style[side] = `${place[side]}px`;
      slot.append(strip(figures, less, place.height));
    }
    node.classList.add('rolling');
  }

  const stop = (node, drum) => whenStill([...drum.querySelectorAll('.drum__strip')], () => {
    drum.remove();
    if (node.drum === drum) node.classList.remove('rolling');
  });

  return {
    // Taken out of the game, it stays as a picture that hears nothing until it has gone: `away` says how.
    leave(node) {
      node.gameId = 0;
      node.inert = true;
      leaving.push(node);
    },
    choose(node, on) {
      if (on) chosen.push(node);
      else if (node.parentNode) node.parentNode.lastChosen = node;
    },
    change(node, before) { if (!changed.has(node)) changed.set(node, before); },

    // The browser draws next.
    start() {
      for (const node of leaving) {
        node.classList.add('away');
        whenStill([node, ...node.children], () => node.remove());
      }
      leaving = [];
      if (!chosen.length && !changed.size) return;
      if (moves()) {
        // All is measured before anything is written: the page is laid out once.
        const ways = chosen.map(wayOf);
        const rolls = [...changed].filter(([node]) => isSeen(node)).map((one) => slotsOf(...one));
        ways.forEach(slide);
        rolls.forEach(roll);
        for (const { node, slots } of rolls) if (slots.length) stop(node, node.drum);
      }
      chosen = [];
      changed.clear();
    },
  };
}
