// Texts that leave the game: through the device's own sheet, or by the clipboard.
import { phone } from './phone.js';

// Browsers without a clipboard for pages, or one that refuses, still copy what is marked.
function copyMarked(text) {
  const field = document.createElement('textarea');
  field.value = text;
  field.style.position = 'fixed';
  field.style.opacity = 0;
  document.body.append(field);
  field.select();
  document.execCommand('copy');
  field.remove();
}

export function copy(text) {
  if (navigator.clipboard) navigator.clipboard.writeText(text).catch(() => copyMarked(text));
  else copyMarked(text);
}

// Answers at once: 0 when there is no such sheet. One that was closed has been answered, too.
export function share(title, text) {
  const what = phone ? { title, text } : { text };  // a browser's sheet sends the title, too: as a mail's subject
  if (!navigator.canShare?.(what)) return 0;
  navigator.share(what).catch((failure) => { if (failure.name !== 'AbortError') copy(text); });
  return 1;
}
