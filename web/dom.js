// Shows the game's tree on the page. The game hands over its changes as one list of words and one
// string with all new texts (src/Platform/Web/WebHost.cpp writes them); this script applies them and
// tells the game what the player does.
//
// Texts are only ever set as text nodes and attributes: nothing in them is markup.
import { fitter } from './fit.js';
import { repaint } from './replay.js';

const Op = {
  create: 1, text: 2, classes: 3, style: 4, children: 5, attributes: 6, value: 7, forget: 8,
  intern: 9, paint: 10, picture: 11, usePicture: 12, name: 13,
};
// In the order of ElementKind.
const TAGS = ['div', 'div', 'button', 'span', 'div', 'input', 'input'];
const KIND_SLIDER = 5, KIND_FIELD = 6;
// Bits of what an element listens to, beyond what is always told.
const LISTENS = { move: 1, enter: 2, size: 4, scroll: 8 };
const KEYBOARDS = ['text', 'text', 'numeric'];

export function showGame(game, root) {
  const nodes = new Map();
  const styleNames = game.styleNames();
  const interned = [''];
  const pictures = [];
  const names = fitter();
  let worker = null;
  const scale = () => Math.min(3, window.devicePixelRatio || 1);

  const idOf = (node) => {
    while (node && !node.gameId) node = node.parentNode;
    return node ? node.gameId : 0;
  };

  // ---- What the game tells ----

  function create(id, kind) {
    const node = document.createElement(TAGS[kind]);
    node.gameId = id;
    if (kind === KIND_SLIDER) node.type = 'range';
    if (kind === KIND_FIELD) {
      node.type = 'text';
      node.autocomplete = 'off';
      node.spellcheck = false;
    }
    if (TAGS[kind] === 'button') node.type = 'button';
    nodes.set(id, node);
    return node;
  }

  // An element's own text stands before its children.
  function setText(node, text) {
    if (!node.ownText) {
      if (!text) return;
      node.ownText = document.createTextNode(text);
      node.insertBefore(node.ownText, node.canvas ? node.canvas.nextSibling : node.firstChild);
    } else node.ownText.data = text;
  }

  // Moves only what stands elsewhere: a moved node would lose its focus, scroll and transitions.
  function setChildren(node, ids) {
    const wanted = ids.map((id) => nodes.get(id));
    const keep = new Set(wanted);
    for (let child = node.firstChild; child;) {
      const next = child.nextSibling;
      if (child.gameId && !keep.has(child)) child.remove();
      child = next;
    }
    let place = node.firstChild;
    const skipOwn = () => { while (place && !place.gameId) place = place.nextSibling; };
    skipOwn();
    for (const child of wanted) {
      if (child === place) {
        place = place.nextSibling;
        skipOwn();
      } else node.insertBefore(child, place);
    }
  }

  const sizes = new ResizeObserver((entries) => {
    for (const { target, contentRect } of entries)
      if (target.gameId) game.resized(target.gameId, contentRect.width, contentRect.height);
    game.flush();
  });

  function canvasOf(node, moving) {
    if (node.canvas) return node.canvas;
    const canvas = document.createElement('canvas');
    canvas.className = 'paint';
    node.prepend(canvas);
    node.classList.add('painted');
    node.canvas = canvas;
    if (moving && canvas.transferControlToOffscreen) {
      worker ||= new Worker(new URL('./paint-worker.js', import.meta.url), { type: 'module' });
      const offscreen = canvas.transferControlToOffscreen();
      worker.postMessage({ id: node.gameId, canvas: offscreen }, [offscreen]);
      canvas.elsewhere = true;
    }
    return canvas;
  }

  function paint(node, width, height, moving, words) {
    const canvas = canvasOf(node, moving);
    if (canvas.elsewhere) {
      const own = words.slice();
      worker.postMessage({ id: node.gameId, width, height, scale: scale(), words: own }, [own.buffer]);
    } else repaint(canvas, width, height, scale(), words);
  }

  function listen(node, bits) {
    const before = node.listens || 0;
    node.listens = bits;
    if ((bits ^ before) & LISTENS.size) bits & LISTENS.size ? sizes.observe(node) : sizes.unobserve(node);
    if (bits & ~before & LISTENS.move) node.addEventListener('pointermove', (event) => pointer(event, 2));
    if (bits & ~before & LISTENS.enter) {
      node.addEventListener('pointerenter', (event) => pointer(event, 5, node));
      node.addEventListener('pointerleave', (event) => pointer(event, 6, node));
    }
  }

  function apply(words, texts) {
    let at = 0, textAt = 0;
    const number = new Float32Array(words.buffer, words.byteOffset, words.length);
    const text = () => {
      const length = words[at++];
      return texts.slice(textAt, textAt += length);
    };
    // A class that was put on since the last picture must be seen once before it goes, or its
    // transition never starts.
    let settled = false;
    const settle = () => {
      if (!settled) getComputedStyle(root).opacity;
      settled = true;
    };
    while (at < words.length) {
      const op = words[at++];
      if (op === Op.intern) { interned.push(text()); continue; }
      if (op === Op.picture) {
        pictures.push(`url("data:image/svg+xml,${encodeURIComponent(text())}")`);
        continue;
      }
      const id = words[at++];
      if (op === Op.create) { create(id, words[at++]); continue; }
      if (op === Op.forget) {
        const node = nodes.get(id);
        if (node?.canvas?.elsewhere) worker.postMessage({ id, gone: true });
        if (node) { sizes.unobserve(node); names.forget(node); node.remove(); }
        nodes.delete(id);
        continue;
      }
      const node = nodes.get(id);
      switch (op) {
        case Op.text: setText(node, text()); names.changed(node); break;
        case Op.name: node.dataset.name = text(); break;
        case Op.classes: {
          const classes = interned[words[at++]];
          if (node.fresh && node.fresh !== classes) settle();
          node.fresh = classes;
          node.className = node.canvas ? classes + ' painted' : classes;
          names.changed(node);
          break;
        }
        case Op.style: {
          const property = styleNames[words[at++]], value = text();
          if (value) node.style.setProperty(property, value);
          else node.style.removeProperty(property);
          break;
        }
        case Op.children: {
          const count = words[at++];
          setChildren(node, Array.from(words.subarray(at, at += count)));
          break;
        }
        case Op.attributes: {
          const flags = words[at++];
          if ('disabled' in node) node.disabled = !(flags & 1);
          node.style.pointerEvents = flags & 2 ? 'none' : '';
          if (flags & 4) node.tabIndex = -1;
          listen(node, flags >> 4);
          node.title = text();
          if (node.type === 'text') {
            node.placeholder = text();
            node.inputMode = KEYBOARDS[words[at++]];
            const most = words[at++];
            if (most) node.maxLength = most; else node.removeAttribute('maxlength');
          } else if (node.type === 'range') {
            node.min = number[at++];
            node.max = number[at++];
            node.step = number[at] ? number[at] : 'any';
            ++at;
          }
          break;
        }
        case Op.value: {
          const value = text();
          // Writing while letters are composed would double them.
          if (!node.composing && node.value !== value) node.value = value;
          break;
        }
        case Op.paint: {
          const width = number[at++], height = number[at++], moving = words[at++], count = words[at++];
          paint(node, width, height, moving, words.subarray(at, at += count));
          break;
        }
        case Op.usePicture: {
          const picture = words[at++];
          node.style.backgroundImage = picture ? pictures[picture - 1] : '';
          node.classList.toggle('pictured', picture > 0);
          break;
        }
      }
    }
    names.settle();
  }

  // ---- What the game asks ----

  const rectOf = (node, content) => {
    const rect = node.getBoundingClientRect();
    if (!content) return [rect.x, rect.y, rect.width, rect.height];
    const style = getComputedStyle(node), px = (value) => parseFloat(value) || 0;
    const left = px(style.paddingLeft) + px(style.borderLeftWidth), top = px(style.paddingTop) + px(style.borderTopWidth);
    return [left, top,
      Math.max(0, node.offsetWidth - left - px(style.paddingRight) - px(style.borderRightWidth)),
      Math.max(0, node.offsetHeight - top - px(style.paddingBottom) - px(style.borderBottomWidth))];
  };
  const channels = (text) => {
    const parts = text.match(/[\d.]+/g);
    return parts && /^rgb/.test(text.trim())
      ? [parts[0] / 255, parts[1] / 255, parts[2] / 255, parts.length > 3 ? +parts[3] : 1] : null;
  };

  const ask = {
    rect: (id, content) => rectOf(nodes.get(id), content),
    style(id) {
      const style = getComputedStyle(nodes.get(id)), px = (value) => parseFloat(value) || 0;
      return [+style.opacity, px(style.fontSize), ...(channels(style.color) || [0, 0, 0, 1]),
        ...(channels(style.borderLeftColor) || [0, 0, 0, 1]),
        style.display !== 'none', style.visibility !== 'hidden', style.position === 'absolute',
        px(style.paddingLeft), px(style.paddingTop), px(style.paddingRight), px(style.paddingBottom),
        px(style.marginLeft), px(style.marginTop), px(style.marginRight), px(style.marginBottom)].map(Number);
    },
    colour: (id, property) => channels(getComputedStyle(nodes.get(id)).getPropertyValue(property)) || [],
    textWidth(id) {
      const node = nodes.get(id), range = document.createRange();
      range.selectNodeContents(node);
      const before = node.style.whiteSpace;
      node.style.whiteSpace = 'nowrap';
      const width = range.getBoundingClientRect().width;
      node.style.whiteSpace = before;
      return [width];
    },
    scroll: (id) => [nodes.get(id).scrollLeft, nodes.get(id).scrollTop],
  };
  const command = {
    scrollTo(id, x, y) { nodes.get(id).scrollTo(x, y); },
    scrollIntoView(id) { nodes.get(id).scrollIntoView({ block: 'nearest' }); },
    focus(id, on) { on ? nodes.get(id).focus({ preventScroll: false }) : nodes.get(id).blur(); },
    capture(id, pointerId, on) {
      try {
        on ? nodes.get(id).setPointerCapture(pointerId) : nodes.get(id).releasePointerCapture(pointerId);
      } catch { /* the finger is gone already */ }
    },
  };

  // ---- What the player does ----

  function pointer(event, kind, node) {
    const id = node ? node.gameId : idOf(event.target);
    if (id) game.pointer(kind, id, event.clientX, event.clientY, event.pointerId | 0, event.isPrimary && !(event.button > 0));
  }
  root.addEventListener('click', (event) => pointer(event, 0));
  root.addEventListener('pointerdown', (event) => pointer(event, 1));
  root.addEventListener('pointerup', (event) => pointer(event, 3));
  root.addEventListener('pointercancel', (event) => pointer(event, 4));
  root.addEventListener('focusin', (event) => game.focused(idOf(event.target), true));
  root.addEventListener('focusout', (event) => game.focused(idOf(event.target), false));
  root.addEventListener('compositionstart', (event) => { event.target.composing = true; });
  root.addEventListener('compositionend', (event) => {
    event.target.composing = false;
    game.typed(idOf(event.target), event.target.value);
  });
  root.addEventListener('input', (event) => game.typed(idOf(event.target), event.target.value));
  root.addEventListener('change', (event) => game.committed(idOf(event.target)));
  root.addEventListener('scroll', (event) => {
    const node = event.target;
    if (node.gameId) game.scrolled(node.gameId, node.scrollLeft, node.scrollTop);
  }, { capture: true, passive: true });
  root.addEventListener('contextmenu', (event) => { if (!event.target.matches('input')) event.preventDefault(); });

  const rootNode = create(1, 0);
  root.replaceChildren(rootNode);
  return { apply, ask, command, nodes };
}
