// Paints what moves in every frame, and rich scenes, off the page's thread.
import { letGo, repaint } from './replay.js';

const canvases = new Map();

onmessage = ({ data }) => {
  if (data.canvas) canvases.set(data.id, data.canvas);
  else if (data.gone) {
    letGo(canvases.get(data.id));
    canvases.delete(data.id);
  } else repaint(canvases.get(data.id), data.width, data.height, data.scale, data.words);
};
