// Shows the game's tree on the page. The game hands over its changes as one list of words and one
// string with all new texts (src/Platform/Web/WebHost.cpp writes them); this script applies them and
// tells the game what the player does.
//
// Texts are only ever set as text nodes and attributes: nothing in them is markup. Drawings are markup,
// made of nothing but the painter's numbers.
import { readColour } from './colour.js';
import { near } from './desk.js';
import { finger } from './finger.js';
import { fitter } from './fit.js';
import { focus } from './focus.js';
import { motion } from './motion.js';
import { letGo, repaint } from './replay.js';

const Op = {
  create: 1, name: 2, text: 3, classes: 4, style: 5, children: 6, attributes: 7, value: 8, scroll: 9,
  forget: 10, intern: 11, paint: 12, picture: 13, usePicture: 14, speech: 15,
};
const Flag = { enabled: 1, ignoresPointer: 2, touchable: 4, tellsMoves: 8, tellsEntering: 16, tellsSize: 32 };
const Canvas = { onPage: 0, moves: 1, scene: 2 };
// In the order of EventKind.
const Happened = { click: 0, down: 1, move: 2, up: 3, cancel: 4, enter: 5, leave: 6 };
// In the order of ElementKind.
const TAGS = ['div', 'div', 'button', 'span', 'div', 'input', 'input'];
const KIND_SCROLL = 4, KIND_SLIDER = 5, KIND_FIELD = 6;
// In the order of Keyboard.
const KEYBOARDS = ['text', 'text', 'numeric'];

// Browsers pass over a style that is none. Developers hear of it.
const strict = location.hostname === 'localhost';

const px = (value) => parseFloat(value) || 0;

export function showGame(game, root) {
  const nodes = new Map();
  const styleNames = game.styleNames();
  const classLists = [''];
  const pictures = [], template = document.createElement('template');
  let copies = 0;
  const names = fitter(), motions = motion(), touch = finger(root), follow = focus(root);
  let frame = 0;  // counts how often the page has been drawn
  let worker = null;
  const scale = () => Math.min(3, (window.devicePixelRatio || 1) * near);

  const idOf = (node) => {
    while (node && !node.gameId) node = node.parentNode;
    return node ? node.gameId : 0;
  };

  // ---- What the game tells ----

  function create(id, kind) {
    const node = document.createElement(TAGS[kind]);
    node.gameId = id;
    node.tellsSize = false;
    if (kind === KIND_SCROLL) {
      node.place = { x: 0, y: 0 };
      // A list without a button is reached by keys itself.
      setTimeout(() => { if (!node.querySelector('button, input')) node.tabIndex = 0; }, 0);
    }
    if (kind === KIND_SLIDER) node.type = 'range';
    if (kind === KIND_FIELD) {
      node.type = 'text';
      node.autocomplete = 'off';
      node.spellcheck = false;
      node.setAttribute('autocorrect', 'off');  // an iPhone would make another word of a name
      node.enterKeyHint = 'done';
    }
    if (TAGS[kind] === 'button') node.type = 'button';
    nodes.set(id, node);
    return node;
  }

  function forget(id) {
    const node = nodes.get(id);
    if (!node) return;
    nodes.delete(id);
    if (node.canvas?.elsewhere) worker.postMessage({ id, gone: true });
    else if (node.canvas?.getContext) letGo(node.canvas);
    if (node.tellsSize) sizes.unobserve(node);
    if (node.fits) names.forget(node);
  }

  // No line begins with a dash, a dot or an arrow, or ends with a short word or with a number that belongs to the next.
  const tied = (text) => text.length < 10 ? text : text.replace(/ (?=[—·] |[→›])/g, '\u00a0')
    .replace(/(?:^|[\s(«])(?:(?:[вксоуиаійз]|на|за|из|із|зі|от|до|по|не|но|ни|ні|во|ко|со|об) )+/gi,
      (words) => words[0] + words.slice(1).replaceAll(' ', '\u00a0'))
    .replace(/(\d) (?=[a-zа-яёєіїґ])/g, '$1\u00a0')
    .replace(/(\d[-–]|%–|−)(?=[%\dа-яёєії])/g, '$1\u2060');

  // A minute has one sign, whoever wrote it; the other stands askew in the game's letters.
  const timed = (text) => text.replaceAll('′', "'");

  // Names within a text keep the capitals of their home. The game marks them.
  const NAME = /[\u2068\u2069]/;
  function withNames(text) {
    const whole = document.createElement('span');
    text.split(NAME).forEach((part, index) => {
      const place = index % 2 ? whole.appendChild(document.createElement('span')) : whole;
      if (place !== whole) place.lang = 'en';
      place.append(part);
    });
    return whole;
  }

  // An element's own text stands before its children.
  function setText(node, text) {
    // Whoever translates the page puts nodes of his own in the text's place.
    if (node.ownText && node.ownText.parentNode !== node) {
      for (const child of [...node.childNodes]) if (!('gameId' in child || child === node.canvas)) child.remove();
      node.ownText = null;
    }
    if (node.rolls && node.ownText?.data) motions.change(node, node.ownText.data);
    const hasNames = NAME.test(text);
    if (hasNames || node.ownText?.firstChild) {
      node.ownText?.remove();
      node.ownText = null;
    }
    if (node.ownText) node.ownText.data = text;
    else if (text) {
      node.ownText = hasNames ? withNames(text) : document.createTextNode(text);
      node.insertBefore(node.ownText, node.canvas ? node.canvas.nextSibling : node.firstChild);
    }
  }

  function setClasses(node, { text, fits, rolls, leaves, chosen, unseen }) {
    node.className = node.canvas ? text + ' painted' : text;
    if (fits || node.fits) names.changed(node);
    if (chosen !== !!node.chosen) motions.choose(node, chosen);
    if (node.unseen && !unseen) touch.came(node);
    Object.assign(node, { fits, rolls, leaves, chosen, unseen });
  }

  function put(node, child, place) {
    node.insertBefore(child, place);
    touch.came(child);
  }
  // Moves only what stands elsewhere: a moved node would lose its focus, scroll and transitions.
  function setChildren(node, ids) {
    if (!node.firstChild) {
      for (const id of ids) put(node, nodes.get(id), null);
      return;
    }
    const wanted = Array.from(ids, (id) => nodes.get(id));
    const keep = new Set(wanted);
    for (let child = node.firstChild; child;) {
      const next = child.nextSibling;
      if (child.gameId && !keep.has(child)) {
        if (child.leaves) motions.leave(child);
        else child.remove();
      }
      child = next;
    }
    let place = node.firstChild;
    const skipOwn = () => { while (place && !place.gameId) place = place.nextSibling; };
    skipOwn();
    for (const child of wanted) {
      if (child === place) {
        place = place.nextSibling;
        skipOwn();
      } else put(node, child, place);
    }
  }

  // That there is more below: the style sheet knows it by itself, but not in Firefox, nor on iPhones before iOS 26.
  const sheetKnows = CSS.supports('animation-timeline: scroll()');
  function tellWhatIsBelow() {
    for (const view of root.querySelectorAll('.scroll-view, .page--offers'))
      view.toggleAttribute('data-more', view.scrollHeight - view.clientHeight - view.scrollTop > 8);
  }

  const sizes = new ResizeObserver((entries) => {
    for (const { target, contentRect } of entries) {
      target.painting = { width: target.clientWidth, height: target.clientHeight };
      game.resized(target.gameId, contentRect.width, contentRect.height);
    }
    game.flush();
  });

  // What is painted lies under the element's children.
  function setCanvas(node, canvas) {
    node.canvas?.remove();
    canvas.setAttribute('class', 'paint');
    canvas.setAttribute('aria-hidden', 'true');  // its element has the name
    node.prepend(canvas);
    node.classList.add('painted');
    node.canvas = canvas;
  }

  // Everyone gets a copy of the drawing: as a part of the page it is shown many times faster than as a
  // file, and sharp at every size. What it refers to by name must then be its own.
  function usePicture(node, svg) {
    ++copies;
    template.innerHTML = svg.replace(/(id="|href="#|url\(#)/g, `$1${copies}-`);
    setCanvas(node, template.content.firstChild);
  }

  // Without a message it was not fetched, and no match would have a pitch: the game has just opened, and does so again.
  function beginPainter() {
    const painter = new Worker(new URL('./paint-worker.js', import.meta.url), { type: 'module' });
    painter.onerror = ({ message }) => message || setTimeout(() => location.reload(), 1000);
    return painter;
  }

  function canvasOf(node, onPage) {
    if (node.canvas?.getContext) return node.canvas;
    const canvas = document.createElement('canvas');
    setCanvas(node, canvas);
    if (!onPage && canvas.transferControlToOffscreen) {
      worker ||= beginPainter();
      const offscreen = canvas.transferControlToOffscreen();
      worker.postMessage({ id: node.gameId, canvas: offscreen }, [offscreen]);
      canvas.elsewhere = true;
    }
    return canvas;
  }

  function paint(node, kind, words) {
    const { width, height } = node.painting, canvas = canvasOf(node, kind === Canvas.onPage);
    const detail = kind === Canvas.moves ? Math.min(2, scale()) : scale();  // nobody sees more of what moves
    if (!canvas.elsewhere) return repaint(canvas, width, height, detail, words);
    const own = words.slice();
    worker.postMessage({ id: node.gameId, width, height, scale: detail, words: own }, [own.buffer]);
  }

  const entering = (event) => pointer(Happened.enter, event, event.currentTarget.gameId);
  const leaving = (event) => pointer(Happened.leave, event, event.currentTarget.gameId);

  function setFlags(node, flags) {
    if ('disabled' in node) node.disabled = !(flags & Flag.enabled);
    if (flags & Flag.ignoresPointer) node.dataset.touch = 'no';
    else if (flags & Flag.touchable) node.dataset.touch = 'yes';
    else delete node.dataset.touch;
    node.tellsMoves = flags & Flag.tellsMoves;
    const listen = flags & Flag.tellsEntering ? 'addEventListener' : 'removeEventListener';
    node[listen]('pointerenter', entering);
    node[listen]('pointerleave', leaving);
    if (node.tellsSize !== !!(flags & Flag.tellsSize)) {
      node.tellsSize = !node.tellsSize;
      if (node.tellsSize) sizes.observe(node);
      else sizes.unobserve(node);
    }
  }

  // Whether a thing is chosen is called by another name for each kind of thing. A button that gives its role
  // opens what lies under it.
  const CHOSEN = { button: 'aria-expanded', tab: 'aria-selected', radio: 'aria-checked', switch: 'aria-checked', link: 'aria-current' };

  function setSpeech(node, chosen, role, name, language) {
    // A page has one title, and headings below it.
    const level = { title: 1, heading: 2 }[role] || 0;
    if (level) role = 'heading';
    const set = (attribute, value) => { if (value) node.setAttribute(attribute, value); else node.removeAttribute(attribute); };
    set('role', role);
    set('aria-level', level);
    set('aria-hidden', role === 'presentation');  // said elsewhere
    set('aria-modal', role === 'dialog');  // what lies below waits
    set('aria-label', name);
    set('lang', language);
    if (chosen) node.setAttribute(CHOSEN[role] || (node.type ? 'aria-pressed' : 'aria-current'), chosen === 2);
  }

  // A value that code writes while the player types must not move the caret to the end.
  function setValue(node, value) {
    if (node.composing || node.value === value) return;  // composed letters would double
    const fromEnd = node.value.length - (node.selectionEnd ?? 0);
    node.value = value;
    if (node === document.activeElement && node.type === 'text') {
      const caret = Math.max(0, value.length - fromEnd);
      node.setSelectionRange(caret, caret);
    }
  }

  // The browser's own would move every view around it too, also what never scrolls.
  function scrollIntoView(node) {
    let view = node.parentNode?.closest('.scroll-view, .scroll-view--across');
    if (!view) return;
    if (getComputedStyle(view).overflowY === 'visible') view = view.parentNode;  // on a short phone the whole page scrolls
    const inner = node.getBoundingClientRect(), outer = view.getBoundingClientRect();
    const bottom = outer.bottom - (parseFloat(getComputedStyle(view).scrollPaddingBottom) || 0) * near;
    const way = (from, to, least, most) => (from < least ? from - least : to > most ? Math.min(to - most, from - least) : 0);
    view.scrollLeft += way(inner.left, inner.right, outer.left, outer.right) / near;
    view.scrollTop += way(inner.top, inner.bottom, outer.top, bottom) / near;
  }

  let changed = false;
  function apply(words, texts) {
    changed = true;
    const numbers = new Float32Array(words.buffer);
    let at = 0, textAt = 0;
    const text = () => {
      const length = words[at++];
      return texts.slice(textAt, textAt += length);
    };
    const dressedAgain = [], scrolled = new Map();
    while (at < words.length) {
      const op = words[at++];
      if (op === Op.intern) {
        const classes = text();
        const has = (name) => ` ${classes} `.includes(` ${name} `);
        classLists.push({ text: classes, fits: has('fit'), rolls: has('rolls'), leaves: has('leaves'), chosen: has('tab--on'),
          unseen: has('hidden') || has('page--behind') });
        continue;
      }
      if (op === Op.picture) {
        const number = words[at++];
        pictures[number] = text();
        continue;
      }
      const id = words[at++];
      if (op === Op.create) { create(id, words[at++]); continue; }
      if (op === Op.forget) { forget(id); continue; }
      const node = nodes.get(id);
      switch (op) {
        case Op.name: node.dataset.name = text(); break;
        case Op.text:
          setText(node, tied(timed(text())));
          if (node.fits) names.changed(node);
          break;
        case Op.classes: {
          const classes = classLists[words[at++]];
          if (node.dressed === frame) dressedAgain.push([node, classes]);
          else setClasses(node, classes);
          node.dressed = frame;
          break;
        }
        case Op.style: {
          const property = styleNames[words[at++]], value = text();
          if (value) node.style.setProperty(property, value);
          else node.style.removeProperty(property);
          if (strict && value && !CSS.supports(property, value)) console.error(`[Brisola] no style: ${property}: ${value}`);
          break;
        }
        case Op.children: {
          const count = words[at++];
          setChildren(node, words.subarray(at, at += count));
          let view = node;
          while (view && !view.place) view = view.parentNode;
          if (view && !scrolled.has(view) && (view.place.x || view.place.y)) scrolled.set(view, false);
          break;
        }
        case Op.attributes:
          setFlags(node, words[at++]);
          if (node.type === 'text') {
            node.placeholder = text();
            node.inputMode = KEYBOARDS[words[at++]];
            const most = words[at++];
            if (most) node.maxLength = most;
            else node.removeAttribute('maxlength');
          } else if (node.type === 'range') {
            node.min = numbers[at++];
            node.max = numbers[at++];
            node.step = numbers[at++] || 'any';
          }
          break;
        case Op.speech: setSpeech(node, words[at++], text(), text(), text()); break;
        case Op.value:
          setValue(node, text());
          if (node.fits) names.changed(node);
          break;
        case Op.scroll:
          node.place = { x: numbers[at++], y: numbers[at++] };
          scrolled.set(node, true);
          break;
        case Op.paint: {
          const kind = words[at++], count = words[at++];
          paint(node, kind, words.subarray(at, at += count));
          break;
        }
        case Op.usePicture: usePicture(node, pictures[words[at++]]); break;
      }
    }
    // A class that has not been drawn yet must have been styled before it goes, or the transition that
    // it starts never runs.
    for (const [node] of dressedAgain) getComputedStyle(node).opacity;
    for (const [node, classes] of dressedAgain) setClasses(node, classes);
    names.settle();
    for (const [view, byGame] of scrolled) scroll(view, byGame);
  }

  // Content that was made anew keeps its place, also when the page was measured without it.
  function scroll(view, byGame) {
    const { x, y } = view.place;
    if (view.scrollLeft !== x || view.scrollTop !== y) view.scrollTo({ left: x, top: y, behavior: 'instant' });
    if (byGame) tellScroll(view);
  }
  function tellScroll(view) {
    view.place = { x: view.scrollLeft, y: view.scrollTop };
    game.scrolled(view.gameId, view.place.x, view.place.y);
  }

  // ---- What the game asks ----

  function contentRect(node) {
    const style = getComputedStyle(node);
    const left = px(style.paddingLeft) + px(style.borderLeftWidth), top = px(style.paddingTop) + px(style.borderTopWidth);
    return [left, top,
      Math.max(0, node.offsetWidth - left - px(style.paddingRight) - px(style.borderRightWidth)),
      Math.max(0, node.offsetHeight - top - px(style.paddingBottom) - px(style.borderBottomWidth))];
  }

  const answers = {
    contentRect,
    screenRect(node) {
      const { x, y, width, height } = node.getBoundingClientRect();
      return [x, y, width, height].map((length) => length / near);
    },
    visible: (node) => [getComputedStyle(node).visibility !== 'hidden'],
    colour: (node, property) => readColour(getComputedStyle(node).getPropertyValue(property)),
  };
  const commands = {
    scrollIntoView,
    focus: (node) => node.focus(),
    blur: (node) => node.blur(),
    capture(node, pointerId) {
      try { node.setPointerCapture(pointerId); } catch { /* the finger is gone already */ }
    },
    release(node, pointerId) {
      if (node.hasPointerCapture(pointerId)) node.releasePointerCapture(pointerId);
    },
  };

  // ---- What the player does ----

  function pointer(kind, event, id = idOf(event.target)) {
    const primary = kind === Happened.click || (event.isPrimary && event.button <= 0);
    const isPressed = kind === Happened.click && event.detail === 0;  // by a key or a screen reader
    if (id) game.pointer(kind, id, event.clientX / near, event.clientY / near, isPressed ? -1 : event.pointerId | 0, primary);
  }
  // While a page slides in, the one under it is still seen: a second tap there would open another.
  root.addEventListener('click', (event) => {
    if (!event.target.closest('.page--behind') && touch.takes(event)) pointer(Happened.click, event);
  });
  const told = { pointerdown: Happened.down, pointerup: Happened.up, pointercancel: Happened.cancel };
  for (const [name, kind] of Object.entries(told)) root.addEventListener(name, (event) => pointer(kind, event));
  root.addEventListener('pointermove', (event) => {
    for (let node = event.target; node && node !== root; node = node.parentNode)
      if (node.tellsMoves) return pointer(Happened.move, event);
  });
  let opened = null;  // the field that the next click belongs to
  root.addEventListener('focusin', (event) => {
    opened = event.target;
    game.focused(idOf(event.target), true);
  });
  // What he has not typed himself is selected whole by the tap that opens the field: he types over it. Before the
  // click the browser would set the caret again.
  root.addEventListener('click', ({ target }) => {
    const isFirst = target === opened && target.selectionStart === target.selectionEnd;
    opened = null;
    if (isFirst && target.matches('.given')) target.setSelectionRange(0, target.value.length);
  });
  root.addEventListener('focusout', (event) => game.focused(idOf(event.target), false));
  root.addEventListener('compositionstart', (event) => { event.target.composing = true; });
  root.addEventListener('compositionend', (event) => {
    event.target.composing = false;
    game.typed(idOf(event.target), event.target.value);
  });
  root.addEventListener('input', ({ target }) => { if (!touch.holds(target)) game.typed(idOf(target), target.value); });
  root.addEventListener('keydown', (event) => {
    if (event.key === 'Enter' && !event.isComposing && event.target.type === 'text') event.target.blur();
  });
  root.addEventListener('change', (event) => game.committed(idOf(event.target)));
  root.addEventListener('scroll', (event) => { if (event.target.place) tellScroll(event.target); }, { capture: true, passive: true });
  root.addEventListener('contextmenu', (event) => { if (!event.target.matches('input')) event.preventDefault(); });

  root.replaceChildren(create(1, 0));

  return {
    apply,
    frameDone() {  // the browser draws next; true when it has something new to draw
      ++frame;
      if (!sheetKnows && frame % 8 === 0) tellWhatIsBelow();
      touch.drawn();
      motions.start();
      follow();
      const had = changed;
      changed = false;
      return had;
    },
    // Nothing is known of what is not on the page yet.
    ask: (question, id, detail) => (nodes.has(id) ? answers[question](nodes.get(id), detail) : []),
    tell: (command, id, number) => nodes.has(id) && commands[command](nodes.get(id), number),
  };
}
