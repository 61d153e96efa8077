// Makes the game play without a network. It keeps one whole version; a new one is fetched beside it and
// takes over when the game is started the next time.
const FILES = new Map(Object.entries({ /* files: their SHA-256; tools/site */ }));
// Hosts answer for index.html with the address of its folder, and a page that came so can't be opened again; or they
// put scripts of their own into it. So it comes along.
const PAGE = { /* page: index.html; tools/site */ };
const CACHE = 'brisola';
// By what is in it: a new version fetches only what has changed.
const keyOf = (file) => new URL(`${file}?${encodeURIComponent(FILES.get(file))}`, registration.scope).href;

importScripts('xz.js');
const unpack = ({ body }) => new Response(new self['xz-decompress'].XzReadableStream(body), { headers: { 'Content-Type': 'application/wasm' } });

addEventListener('install', (event) => event.waitUntil((async () => {
  const cache = await caches.open(CACHE), put = [];
  const files = await Promise.allSettled([...FILES].map(async ([file, hash]) => {
    const key = keyOf(file);
    if (await cache.match(key)) return;
    const response = file === 'index.html' ? new Response(PAGE, { headers: { 'Content-Type': 'text/html; charset=utf-8' } })
      : await fetch(new Request(new URL(file, registration.scope), { integrity: `sha256-${hash}`, cache: 'no-cache' }));
    await cache.put(key, file.endsWith('.xz') ? unpack(response) : response);
    put.push(key);
  }));
  const faults = files.flatMap(({ reason }) => reason || []);
  const isFull = faults.some(({ name }) => /Quota|NO_DEVICE_SPACE/.test(name));  // the latter in Firefox
  // The last room on a phone belongs to the careers: without it none could be saved. An older version that is
  // active doesn't know how to tidy up.
  if (isFull) for (const key of put) await cache.delete(key).catch(() => {});
  // What earlier tries have left goes, too. A version that waits would lose its files: it tidies up when it takes over.
  if (isFull && !registration.waiting)
    registration.active ? registration.active.postMessage('tidy up') : await caches.delete(CACHE);
  if (faults.length) throw faults[0];
})()));

async function tidyUp() {
  const cache = await caches.open(CACHE), ours = new Set([...FILES.keys()].map(keyOf));
  // With no room at all Firefox can't delete the first one, but it can the next.
  for (const request of await cache.keys()) if (!ours.has(request.url)) await cache.delete(request).catch(() => {});
}

addEventListener('activate', (event) => event.waitUntil((async () => {
  await tidyUp();
  // The first visit goes on without a network, too. A page that has a version already keeps it.
  if (!(await clients.matchAll()).length) await clients.claim();
})()));

// The page asks the next version to take over before it starts the game; one that found no room asks this one to tidy up.
addEventListener('message', (event) => { event.data === 'tidy up' ? event.waitUntil(tidyUp()) : skipWaiting(); });

addEventListener('fetch', (event) => {
  const url = new URL(event.request.url);
  if (event.request.method !== 'GET' || !url.href.startsWith(registration.scope)) return;
  const asked = url.href.slice(registration.scope.length).replace(/[?#].*/, '') || 'index.html';
  const file = FILES.has(asked) ? asked : `${asked}.xz`;  // kept unpacked
  if (!FILES.has(file) || asked.endsWith('.xz')) return;
  event.respondWith((async () => await (await caches.open(CACHE)).match(keyOf(file)) || fetch(event.request))());
});
