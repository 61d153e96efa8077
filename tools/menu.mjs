// Writes down how the game draws the menu of a new player, in each language: node tools/menu.mjs SITE
// He reads it while the game is still on its way (web/boot.js, `showMenuAhead`).
import { webcrypto } from 'node:crypto';
import { readdir, readFile, writeFile } from 'node:fs/promises';
import { resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import { handOver } from '../web/hand-over.js';

// Node would show the line where it happened first: all of brisola.js, and through a pipe not what it was.
process.on('uncaughtException', (error) => { console.error(error); process.exit(1); });

const site = resolve(process.argv[2]);
const { default: createGame } = await import(pathToFileURL(`${site}/brisola.js`));
const program = await WebAssembly.compile(await readFile(`${site}/brisola.wasm`));
const content = await readFile(`${site}/brisola.data`);

const nothing = () => 0;
const host = (known) => new Proxy(known, { get: (_, name) => known[name] || nothing });
globalThis.crypto ||= webcrypto;  // Debian 12 has Node 18
globalThis.matchMedia = () => ({ addEventListener: nothing });
globalThis.location = { protocol: 'https:', origin: 'there', pathname: '/' };  // the menu has a link to share
Object.defineProperty(globalThis, 'navigator', { value: { userAgent: '', sendBeacon: nothing } });

const menus = {};
for (const language of ['ru', ...await readdir(`${site}/content/translations`)]) {
  const texts = `/content/translations/${language}`, all = language === 'ru' ? '' : await readFile(`${site}${texts}/all.txt`);
  globalThis.document = { documentElement: { lang: language, dataset: {} } };
  const { _game_style_name: nameOf, UTF8ToString: read } = await createGame({
    instantiateWasm(imports, done) {
      WebAssembly.instantiate(program, imports).then(done);
      return {};
    },
    preRun: [({ FS }) => {
      FS.mkdir('/data');
      FS.writeFile('/content.zip', content);
      FS.mkdirTree(texts);
      if (all) FS.writeFile(`${texts}/all.txt`, all);
    }],
    failed(what) { throw new Error(what); },
    handOver, started: nothing, speak: nothing, inSafeMode: nothing, keeping: nothing, stateOf: nothing, answer: nothing, audio: host({}), outside: host({}),
    page: host({ ask: () => [], apply: (words, texts) => { menus[language] ||= { words: [...words], texts }; } }),
  });
  menus.styles ||= [];
  for (let name; (name = read(nameOf(menus.styles.length)));) menus.styles.push(name);
}
await writeFile(`${site}/menu.js`, `export default ${JSON.stringify(menus)};`);
