// Brings the program, ready to run, the content, the texts of the language that this worker is named after,
// and the sizes of all files that ship with the game.
// Millions of bytes are read here, beside the page: its own thread is free for the picture meanwhile.
const [language, isUnpacked] = name.split(' ');
const PROGRAM = isUnpacked ? 'brisola.wasm' : 'brisola.wasm.xz', CONTENT = 'brisola.data';
const sizes = get('files.json').then((response) => response.json());
let loaded = 0, told = 0, arriving = 2, silence = 0;

async function get(file) {
  const response = await fetch(file);
  if (!response.ok) throw new Error(`${file}: ${response.status}`);
  return response;
}

// Tells the page which part of the two files has arrived, not more often than it draws.
async function tell() {
  if (performance.now() < told + 16) return;
  told = performance.now();
  const { [PROGRAM]: program, [CONTENT]: content } = await sizes;
  postMessage({ part: loaded / (program + content) });
}

function counted({ body }) {
  const counter = new TransformStream({
    transform(bytes, controller) {
      loaded += bytes.length;
      silence = 0;
      tell();
      controller.enqueue(bytes);
    },
    flush() { --arriving; },
  });
  return body.pipeThrough(counter);
}

// Over a line that has gone dead a browser waits for minutes, and he would look at a bar that stands. A phone that slept
// has not waited: its sleep is one late tick.
const PATIENCE = 20;  // seconds
if (!isUnpacked) setInterval(() => { if (arriving && ++silence === PATIENCE) postMessage({ isSilent: true }); }, 1000);

// With a file that it keeps, Chromium also keeps what it has compiled of it; but only if no script has read it before.
async function openProgram() {
  const response = await get(PROGRAM);
  if (isUnpacked) {
    sizes.then((files) => { loaded += files[PROGRAM]; });  // it needs no counting
    return response;
  }
  importScripts('xz.js');
  return new Response(new self['xz-decompress'].XzReadableStream(counted(response)), { headers: { 'Content-Type': 'application/wasm' } });
}
const program = WebAssembly.compileStreaming(openProgram());
const content = get(CONTENT).then((packed) => new Response(counted(packed).pipeThrough(new DecompressionStream('gzip'))).arrayBuffer());
// Russian stands in the program; a language that isn't finished yet has no file.
const texts = sizes.then(async (files) => {
  const file = `content/translations/${language}/all.json`;
  return file in files ? (await get(file)).arrayBuffer() : null;
});
Promise.all([program, content, texts, sizes])
  .then(([program, content, texts, sizes]) => postMessage({ program, content, texts, sizes }, texts ? [content, texts] : [content]))
  .catch((error) => postMessage({ failed: error.message }));
