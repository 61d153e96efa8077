// Elements with the class "fit" hold names: the type is as large as the place allows, down to three
// quarters of its size, and only then ends in an ellipsis. Code sets no font size on them.
const LEAST = 0.75;

// All are measured at once: a measurement between two changes would lay out the page each time.
function fit(nodes) {
  for (const node of nodes) node.style.fontSize = '';
  const sizes = nodes.map((node) => ({
    share: node.clientWidth / Math.max(1, node.scrollWidth),
    full: parseFloat(getComputedStyle(node).fontSize),
  }));
  nodes.forEach((node, index) => {
    const { share, full } = sizes[index];
    if (share < 1 && node.clientWidth) node.style.fontSize = `${full * Math.max(LEAST, share * 0.995)}px`;
  });
  for (const node of nodes) node.fittedTo = node.clientWidth;
}

export function fitter() {
  const waiting = new Set(), watched = new Set();
  const resizes = new ResizeObserver((entries) => {
    const changed = entries.map((entry) => entry.target).filter((node) => node.fittedTo !== node.clientWidth);
    if (changed.length) fit(changed);
  });
  document.fonts.addEventListener('loadingdone', () => fit([...watched]));
  return {
    // The node's text or classes have changed.
    changed(node) {
      if (node.classList.contains('fit')) {
        waiting.add(node);
        if (!watched.has(node)) { watched.add(node); resizes.observe(node); }
      } else if (watched.delete(node)) {
        resizes.unobserve(node);
        node.style.fontSize = '';
      }
    },
    forget(node) {
      waiting.delete(node);
      if (watched.delete(node)) resizes.unobserve(node);
    },
    settle() {
      if (waiting.size) fit([...waiting]);
      waiting.clear();
    },
  };
}
