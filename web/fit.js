// Elements with the class "fit" hold names: the type is as large as the place allows, down to
// "--least" of its size, else two thirds (three quarters below 12 px), and only then ends in an ellipsis. With a
// "--fold", what would be smaller than either on one line stands on two. Code sets no font size on them.
const leastOf = (size) => Math.min(0.75 * size, Math.max(0.66 * size, 12));

// Firefox makes all letters as much larger as a phone's settings say, and tells the size that they then have.
const probe = document.body.appendChild(document.createElement('i'));
probe.style.fontSize = '100px';
const larger = parseFloat(getComputedStyle(probe).fontSize) / 100;
probe.remove();

function setSize(node, size, folded = false) {
  if (!!node.folded !== folded) {
    node.folded = folded;
    node.style.whiteSpace = folded ? 'normal' : '';
  }
  if (node.fitted === size) return;  // even the same style would have the row laid out again
  node.fitted = size;
  node.style.fontSize = size || '';
}

// What overflows by less than a pixel ends in an ellipsis too, but the widths of nodes are whole numbers.
const range = document.createRange();
function overflows(node, clientWidth, scrollWidth) {
  if (scrollWidth > clientWidth) return true;
  range.selectNodeContents(node);
  return range.getBoundingClientRect().width > node.getBoundingClientRect().width + 0.01;
}

// The size, and whether it takes two lines.
function lookFor(node) {
  const { clientWidth, scrollWidth } = node;
  node.fittedTo = clientWidth;
  if (!clientWidth || !overflows(node, clientWidth, scrollWidth)) return [node.fitted, node.folded];
  const style = getComputedStyle(node), size = parseFloat(style.fontSize) / larger;
  if (!node.fitted) node.least = (size * parseFloat(style.getPropertyValue('--least')) || leastOf(size)) / larger;
  const padding = parseFloat(style.paddingLeft) + parseFloat(style.paddingRight);
  const wanted = size * (clientWidth - padding) / (scrollWidth - padding) * 0.985;
  const fold = Math.max(node.least, parseFloat(style.getPropertyValue('--fold')));  // without one: NaN
  if (wanted < fold && !node.folded && node.textContent.includes(' ')) return [`${fold}px`, true];
  return [`${Math.max(node.least, wanted)}px`, node.folded];
}

// All are measured at once: a measurement between two changes would lay out the page each time.
function fit(nodes) {
  for (const node of nodes) setSize(node, undefined);
  // Twice, and once more where something stands among the letters and keeps its size, as a help mark does: it
  // leaves them less.
  for (let tight = nodes, round = 0; tight.length && round < 3; ++round) {
    const looks = tight.map(lookFor);
    tight.forEach((node, index) => setSize(node, ...looks[index]));
    tight = tight.filter((node) => node.fitted && (round < 1 || node.childElementCount));
  }
  for (const node of nodes) node.fittedIn = document.timeline.currentTime;
}

export function fitter() {
  const waiting = new Set(), watched = new Set();
  // Tells of each node once when it is first laid out, so rows far away cost nothing.
  const resizes = new ResizeObserver((entries) => {
    const changed = entries.map((entry) => entry.target).filter((node) => {
      // Smaller letters can make the place itself smaller: that is no reason to fit them again.
      if (node.fitted && node.fittedIn === document.timeline.currentTime) node.fittedTo = node.clientWidth;
      return node.fittedTo !== node.clientWidth;
    });
    if (!changed.length) return;
    fit(changed);
    for (const node of changed) node.fittedTo = node.clientWidth;  // told of in the next frame
  });
  const watch = (node) => {
    node.fittedTo = -1;
    resizes.observe(node);
  };
  const isLaidOut = (node) => !node.checkVisibility || node.checkVisibility({ contentVisibilityAuto: true });
  document.fonts.addEventListener('loadingdone', () => fit([...watched].filter(isLaidOut)));
  return {
    // The node's text or classes have changed.
    changed(node) {
      if (!node.classList.contains('fit')) {
        if (watched.delete(node)) resizes.unobserve(node);
        setSize(node, undefined);
      } else if (watched.has(node)) waiting.add(node);
      else {
        watched.add(node);
        watch(node);
      }
    },
    forget(node) {
      waiting.delete(node);
      if (watched.delete(node)) resizes.unobserve(node);
    },
    settle() {
      if (!waiting.size) return;
      const known = [...waiting].filter((node) => node.fittedTo !== -1);  // the others will be told of
      waiting.clear();
      for (const node of known) setSize(node, undefined);  // before the first question: that lays out the page
      const now = [];
      for (const node of known) {
        if (isLaidOut(node)) now.push(node);
        else {
          resizes.unobserve(node);
          watch(node);
        }
      }
      if (now.length) fit(now);
    },
  };
}
