// Brings the program, ready to run, the content, the texts of the language that this worker is named after,
// and the sizes of all files that ship with the game.
// Millions of bytes are read here, beside the page: its own thread is free for the picture meanwhile.
const [language, isUnpacked] = name.split(' ');
const [PROGRAM, CONTENT, TEXTS] = ['brisola.wasm', 'brisola.data', `content/translations/${language}/all.txt`]
  .map((file) => (isUnpacked ? file : `${file}.xz`));
const sizes = get('files.json').then((response) => response.json());
let loaded = 0, told = 0;

async function get(file) {
  const response = await fetch(file);
  if (!response.ok) throw new Error(`${file}: ${response.status}`);
  return response;
}

// Tells the page which part of the files has arrived, not more often than it draws.
async function tell() {
  if (performance.now() < told + 16) return;
  told = performance.now();
  const { [PROGRAM]: program, [CONTENT]: content, [TEXTS]: texts = 0 } = await sizes;
  postMessage({ part: loaded / (program + content + texts) });
}

// The unpacker takes one file after the other, so the largest waits until it has the others.
async function open(file, others) {
  const response = await get(file);
  if (isUnpacked) return response;
  await others;
  const counter = new TransformStream({
    transform(bytes, controller) {
      loaded += bytes.length;
      tell();
      controller.enqueue(bytes);
    },
  });
  return new Response(new self['xz-decompress'].XzReadableStream(response.body.pipeThrough(counter)), { headers: { 'Content-Type': 'application/wasm' } });
}
const bytesOf = async (file) => (await open(file)).arrayBuffer();

const content = bytesOf(CONTENT);
// Russian stands in the program; a language that isn't finished yet has no file.
const texts = sizes.then((files) => (TEXTS in files ? bytesOf(TEXTS) : null));
// With a file that it keeps, Chromium also keeps what it has compiled of it; but only if no script has read it before.
const program = WebAssembly.compileStreaming(open(PROGRAM, Promise.all([content, texts])));
if (!isUnpacked) importScripts('xz.js');  // while they are on their way
const isHeard = new Promise((resolve) => { onmessage = resolve; });  // on a first visit it is here before the page's scripts
Promise.all([program, content, texts, sizes, isHeard])
  .then(([program, content, texts, sizes]) => postMessage({ program, content, texts, sizes }, texts ? [content, texts] : [content]))
  .catch((error) => isHeard.then(() => postMessage({ failed: error.message })));
