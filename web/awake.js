// Keeps the screen on while the game wants it: in a match nobody touches it for minutes.
import { phone } from './phone.js';

let wanted = false, lock = null;

async function hold() {
  if (!wanted || lock || document.hidden || !navigator.wakeLock) return;
  try {
    const held = lock = await navigator.wakeLock.request('screen');
    held.onrelease = () => { if (lock === held) lock = null; };
    if (!wanted) letGo();
  } catch { /* the phone saves its battery */ }
}
function letGo() {
  lock?.release();
  lock = null;
}

// The browser lets go of a page that is hidden.
document.addEventListener('visibilitychange', hold);

export function stayAwake(on) {
  if (on === wanted) return;
  wanted = on;
  if (phone) phone.stayAwake(on);
  else on ? hold() : letGo();
}
