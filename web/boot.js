// Starts the game on the page and runs its frames.
import createGame from './brisola.js';
import { showGame } from './dom.js';

const root = document.getElementById('game');
let ended = false;

// After a crash the game is called no more: what was saved is safe.
function fail(what) {
  if (ended) return;
  ended = true;
  console.error('[Brisola]', what);
  root.replaceChildren();
  const page = document.createElement('div');
  page.className = 'failure';
  const text = document.createElement('p');
  text.textContent = 'Игра остановилась из-за ошибки. Всё, что было сохранено, цело.';
  const again = document.createElement('button');
  again.textContent = 'Открыть снова';
  again.onclick = () => location.reload();
  page.append(text, again);
  root.append(page);
}

const module = {
  failed: fail,
  started() {
    const call = (name) => (...values) => {
      if (ended) return 0;
      try { return module['_game_' + name](...values); } catch (error) { fail(error.stack || error); return 0; }
    };
    const pointer = call('pointer'), focused = call('focused'), typed = call('typed');
    const game = {
      pointer: (kind, id, x, y, pointerId, primary) => pointer(kind, id, x, y, pointerId, primary ? 1 : 0),
      focused: (id, on) => focused(id, on ? 1 : 0),
      typed(id, text) {
        const bytes = module.lengthBytesUTF8(text) + 1, place = module._malloc(bytes);
        module.stringToUTF8(text, place, bytes);
        typed(id, place);
        module._free(place);
      },
      committed: call('committed'), scrolled: call('scrolled'), resized: call('resized'), flush: call('flush'),
      styleNames() {
        const names = [];
        for (let i = 0, name; (name = module.UTF8ToString(module._game_style_name(i))); ++i) names.push(name);
        return names;
      },
    };
    module.page = showGame(game, root);
    const frame = call('frame'), paused = call('paused'), back = call('back');
    const tick = (time) => {
      frame(time);
      module.page.frameDone();
      if (!ended) requestAnimationFrame(tick);
    };
    requestAnimationFrame(tick);
    document.addEventListener('visibilitychange', () => paused(document.hidden ? 1 : 0));
    addEventListener('pagehide', () => paused(1));
    // The back gesture is a key: the page keeps one step of history in front of it.
    history.pushState(null, '');
    addEventListener('popstate', () => {
      if (back()) history.pushState(null, '');
      else history.back();
    });
    addEventListener('keydown', (event) => { if (event.key === 'Escape') back(); });
    document.getElementById('loading')?.remove();
  },
};
addEventListener('error', (event) => fail(event.error?.stack || event.message));
addEventListener('unhandledrejection', (event) => fail(event.reason?.stack || event.reason));

createGame(module).catch(fail);
