// Opens the app from a kept build, without asking the server. A new build takes over once all of its
// files have arrived, and its scripts match their hashes.

// scripts/browserApp.mjs writes these above this code. In development nothing is kept.
const { BUILD, FILES = {}, SERVER_PATHS = /^/ } = self;

async function downloadPage() {
  const page = await fetch('/', { cache: 'reload' });
  const html = await page.text();
  // A host may alter the page, so it is checked by the script that it names.
  if (!html.includes(BUILD)) throw new Error('The server sent the page of another build.');
  // A copy, because browsers refuse to open a page that came by a redirect.
  return new Response(html, page);
}

async function downloadFile(url, cache) {
  // Some hosts and mobile networks recompress pictures, so only scripts have to be exact.
  const integrity = url.endsWith('.js') ? FILES[url] : '';
  const file = await fetch(url, { cache, integrity });
  const isPage = file.headers.get('Content-Type')?.includes('html');
  if (!file.ok || isPage) throw new Error(`The server did not send ${url}.`);
  // The build is stored once all of its files have arrived.
  await file.clone().blob();
  // Not a copy, or Chrome would compile the scripts anew at every start.
  return file;
}

function download(url) {
  if (url === '/') return downloadPage();
  // A file's name changes with its content, so what the HTTP cache has is taken without asking the
  // server. A download that ended with the last visit then goes on, instead of beginning again.
  return downloadFile(url, 'force-cache').catch(() =>
    // The cache can hold a wrong answer, such as the sign-in page of a hotel.
    downloadFile(url, 'reload'),
  );
}

const dropBuilds = (builds) => Promise.all(builds.map((build) => caches.delete(build)));

async function keepBuild() {
  const files = [];
  // One at a time, because the app can still be loading its first screens.
  for (const url of Object.keys(FILES)) files.push([url, await download(url)]);
  try {
    // An older build that is released again becomes the latest.
    await caches.delete(BUILD);
    for (const [url, file] of files) await (await caches.open(BUILD)).put(url, file);
  } catch (error) {
    // The storage is full. Without kept builds the app opens from the server, which has the new one.
    await dropBuilds(await caches.keys());
    throw error;
  }
  skipWaiting();
}

async function takeOver() {
  await clients.claim();
  // Otherwise the browser asks the server for a page that is not used.
  await registration.navigationPreload?.disable();
  // Open tabs can still need files of the build before this one.
  await dropBuilds((await caches.keys()).slice(0, -2));
}

const findKept = async (url) =>
  (await caches.match(url, { cacheName: BUILD })) ?? caches.match(url);

const load = async (request, url) => (await findKept(url).catch(() => undefined)) ?? fetch(request);

/** Without https this is a developer's machine, where another project can get the same port. */
async function isOthersAddress() {
  if (location.protocol === 'https:') return false;
  const worker = await fetch(location.href, { cache: 'no-store' });
  return !worker.headers.get('Content-Type')?.includes('javascript');
}

async function openPage(request) {
  // Without an answer the server is only off.
  const isOthers = await isOthersAddress().catch(() => false);
  if (!isOthers) return load(request, '/');
  // Not awaited, because it can take Chrome five seconds.
  registration.unregister();
  await dropBuilds(await caches.keys());
  return fetch(request);
}

addEventListener('install', (event) => event.waitUntil(keepBuild()));
addEventListener('activate', (event) => event.waitUntil(takeOver()));
addEventListener('fetch', (event) => {
  const { method, mode, url } = event.request;
  const { origin, pathname } = new URL(url);
  if (method !== 'GET' || origin !== location.origin || SERVER_PATHS.test(pathname)) return;
  event.respondWith(mode === 'navigate' ? openPage(event.request) : load(event.request, url));
});
