// Replays a painter's stream on a canvas. Used by the page and by the worker that paints beside it.
const colours = new Map();

function colour(word) {
  let text = colours.get(word);
  if (!text) {
    text = '#' + word.toString(16).padStart(8, '0');
    colours.set(word, text);
  }
  return text;
}

function shaded(words, at, gradient) {
  gradient.addColorStop(0, colour(words[at]));
  gradient.addColorStop(1, colour(words[at + 1]));
  return gradient;
}

const RADIANS = Math.PI / 180;

export function replay(context, words) {
  const numbers = new Float32Array(words.buffer, words.byteOffset, words.length);
  for (let i = 0; i < words.length;) {
    switch (words[i++]) {
      case 0: context.fillStyle = colour(words[i++]); break;
      case 1: context.strokeStyle = colour(words[i++]); break;
      case 2: context.lineWidth = numbers[i++]; break;
      case 3: context.lineCap = words[i++] ? 'round' : 'butt'; break;
      case 4: context.lineJoin = words[i++] ? 'round' : 'miter'; break;
      case 5: context.beginPath(); break;
      case 6: context.moveTo(numbers[i], numbers[i + 1]); i += 2; break;
      case 7: context.lineTo(numbers[i], numbers[i + 1]); i += 2; break;
      case 8: context.quadraticCurveTo(numbers[i], numbers[i + 1], numbers[i + 2], numbers[i + 3]); i += 4; break;
      case 9:
        context.bezierCurveTo(numbers[i], numbers[i + 1], numbers[i + 2], numbers[i + 3], numbers[i + 4], numbers[i + 5]);
        i += 6;
        break;
      case 10:
        context.arc(numbers[i], numbers[i + 1], Math.max(0, numbers[i + 2]), numbers[i + 3] * RADIANS, numbers[i + 4] * RADIANS);
        i += 5;
        break;
      case 11: context.closePath(); break;
      case 12: context.fill(); break;
      case 13: context.stroke(); break;
      case 14: context.save(); break;
      case 15: context.clip(); break;
      case 16: context.restore(); break;
      case 17:
        context.fillStyle = shaded(words, i + 4,
          context.createLinearGradient(numbers[i], numbers[i + 1], numbers[i + 2], numbers[i + 3]));
        i += 6;
        break;
      case 18:
        context.fillStyle = shaded(words, i + 3,
          context.createRadialGradient(numbers[i], numbers[i + 1], 0, numbers[i], numbers[i + 1], Math.max(0, numbers[i + 2])));
        i += 5;
        break;
    }
  }
}

export function repaint(canvas, width, height, scale, words) {
  const across = Math.round(width * scale), down = Math.round(height * scale);
  if (canvas.width !== across || canvas.height !== down) {
    canvas.width = across;
    canvas.height = down;
  }
  // Asked once: Firefox refuses a second time when the canvas was handed to a worker.
  const context = canvas.pen ||= canvas.getContext('2d');
  context.setTransform(1, 0, 0, 1, 0, 0);
  context.clearRect(0, 0, across, down);
  context.save();  // each painting starts with the same pen
  context.setTransform(scale, 0, 0, scale, 0, 0);
  replay(context, words);
  context.restore();
}

// A canvas holds its picture, ten megabytes on a sharp screen, until the browser tidies up, which can take
// minutes. Whoever leaves the page slowly is still seen for a moment.
export function letGo(canvas) {
  const MOMENT = 2000;
  setTimeout(() => { canvas.width = canvas.height = 0; }, MOMENT);
}
