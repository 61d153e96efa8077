// Fetches the game and says how far it is.
let expected = 1, loaded = 0;
const bar = document.querySelector('.loading__bar i');

// Comes back with the sizes of all files that ship with the game.
export async function expectFiles(names) {
  const sizes = await (await fetch('files.json')).json();
  expected = names.reduce((sum, name) => sum + sizes[name], 0);
  return sizes;
}

// As a response whose bytes are counted while they arrive.
export async function download(name) {
  const response = await fetch(name);
  if (!response.ok) throw new Error(`${name}: ${response.status}`);
  const counter = new TransformStream({
    transform(bytes, controller) {
      loaded += bytes.length;
      bar.style.width = `${Math.min(100, 100 * loaded / expected)}%`;
      controller.enqueue(bytes);
    },
  });
  // Not every host knows what a program is.
  const type = name.endsWith('.wasm') ? 'application/wasm' : 'application/octet-stream';
  return new Response(response.body.pipeThrough(counter), { headers: { 'Content-Type': type } });
}
