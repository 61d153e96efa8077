// Counts the starts that ended before the player could do anything: what ended them would end each one. So the third in a
// row comes in safe mode, without his packs and his folder, and after it the page gives him his careers (boot.js).
//
// A page that hangs or dies runs no script any more. So each start is marked until he has done something in it, or leaves it
// himself. The mark counts only in the same run of the browser, which a cookie tells: Chromium writes local storage down once
// a minute, and whoever has closed the app before would seem to have met a crash. Nor does the cookie do alone: Firefox keeps
// one that a page deletes while it is left.
const NOTE = 'ended-starts', MARK = 'game-starts', SAFE = 2, MOST = 3;
const A_WHILE = 10_000;  // ms that the game goes on after his first tap
let ended = 0, isOpen = false;
let ifLeft = 0;  // how many have ended if he leaves now

const version = () => document.documentElement.dataset.version;  // another one begins anew
function write(number, mark = '') {
  try {
    document.cookie = `${MARK}=${mark || '; max-age=0'}`;
    number || mark ? localStorage.setItem(NOTE, `${number} ${version()} ${mark}`) : localStorage.removeItem(NOTE);
  } catch { /* nor are there careers */ }
}
function read() {
  try {
    const [number, of, mark] = localStorage.getItem(NOTE).split(' ');
    return of === String(version()) ? Number(number) + Boolean(mark && document.cookie.includes(MARK)) : 0;
  } catch { return 0; }
}
function settle(number) {
  if (isOpen) write(number);
  isOpen = false;
}
// A phone may end what nobody looks at.
const follow = () => { if (isOpen) document.hidden ? write(ifLeft) : write(ended, 'open'); };

export function startBegins() {
  ended = ifLeft = read();
  write(ended);
  isOpen = ended < MOST;
  follow();
  document.addEventListener('visibilitychange', follow);
  addEventListener('pagehide', startIsLeft);
}
export const startIsLeft = () => settle(ifLeft);
// The game is there. The start after safe mode has his packs again: if it ends, the next one hasn't.
export function startIsDone() {
  ifLeft = ended === SAFE ? SAFE - 1 : 0;
  addEventListener('click', () => setTimeout(startIsLeft, A_WHILE), { capture: true, once: true });
}
// True when no other is tried.
export function startEnds() {
  const wasLast = isOpen && ended + 1 === MOST;
  settle(ended + 1);
  return wasLast;
}

export const inSafeMode = () => ended >= SAFE;
export const isGivenUp = () => ended === MOST;
export const tryInSafeMode = () => write(SAFE);
