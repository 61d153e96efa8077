// Colours as a style sheet may write them, as four numbers from 0 to 1.
const known = new Map();
let pen = null;

function read(text) {
  // A text that is no colour leaves the one that was there: two tries tell.
  pen ||= document.createElement('canvas').getContext('2d', { willReadFrequently: true });
  const tries = ['#000', '#fff'].map((before) => {
    pen.fillStyle = before;
    pen.fillStyle = text;
    return pen.fillStyle;
  });
  if (tries[0] !== tries[1]) return [];
  const [, red, green, blue, alpha = 1] = /^rgba?\(([\d.]+), ([\d.]+), ([\d.]+)(?:, ([\d.]+))?/.exec(tries[0]) || [];
  if (red) return [red / 255, green / 255, blue / 255, +alpha];
  // Some browsers tell other colours than were painted, to hide whose they are: only the rest is asked for that way.
  const [, ...parts] = /^#(..)(..)(..)$/.exec(tries[0]) || [];
  if (parts.length) return [...parts.map((part) => parseInt(part, 16) / 255), 1];
  pen.clearRect(0, 0, 1, 1);
  pen.fillRect(0, 0, 1, 1);
  return Array.from(pen.getImageData(0, 0, 1, 1).data, (part) => part / 255);
}

// Empty when the text is no colour.
export function readColour(text) {
  const colour = text.trim();
  if (!known.has(colour)) known.set(colour, read(colour));
  return known.get(colour);
}
