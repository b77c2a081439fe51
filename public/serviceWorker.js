// Opens the app from kept files when the server can't be reached. Each build has a cache of its own,
// named after its first script. The script is kept before the page, so every kept page can start.
// index.html adds the other files that it loads, and drops older builds.

const PATIENCE_MS = 3000;

const ignore = () => undefined;

async function keepBuild(build, page, script) {
  const files = await caches.open(build);
  if (script) await files.put(build, script);
  await files.put('/', page);
  // If an older build is served again, the later ones were withdrawn.
  const builds = await caches.keys();
  for (const name of builds.slice(builds.indexOf(build) + 1)) await caches.delete(name);
}

/** The page of the latest build. */
async function findKeptPage() {
  const builds = await caches.keys();
  const pages = await Promise.all(builds.map((cacheName) => caches.match('/', { cacheName })));
  return pages.findLast(Boolean);
}

async function requestPage({ request, preloadResponse }) {
  return (await preloadResponse) ?? fetch(request);
}

async function download(url, signal) {
  const file = await fetch(url, { signal });
  if (!file.ok) throw new Error(`The server answered ${file.status}.`);
  return new Response(await file.blob(), file);
}

/** Rejects unless the page can start, because a connection can be lost before its script arrives. */
async function makeReady(page, signal) {
  if (page.status >= 500) throw new Error(`The server answered ${page.status}.`);
  const isHtml = page.headers.get('Content-Type')?.includes('html');
  const html = isHtml ? await page.clone().text() : '';
  const [, build] = html.match(/<script src="(\/_expo\/[^"]+)"/) ?? [];
  // The server has pages that are not the app's.
  if (!build) return page;
  const isKept = await caches.match(build);
  const script = isKept ? undefined : await download(build, signal);
  // Without storage space the app still opens with a connection.
  await keepBuild(build, page.clone(), script).catch(ignore);
  return page;
}

let lateDownload;

async function open(event) {
  // It may hang, and the browser requests a file only once at a time.
  lateDownload?.abort();
  const download = new AbortController();
  const patience = new Promise((resolve) => setTimeout(resolve, PATIENCE_MS)).then(() => {
    lateDownload = download;
  });
  const answer = requestPage(event);
  const ready = Promise.race([answer, patience])
    .then((page) => page && makeReady(page, download.signal))
    .catch(ignore);
  // A script that arrives too late is there for the next start.
  event.waitUntil(ready);
  const kept = await findKeptPage().catch(ignore);
  if (!kept) return answer;
  return (await Promise.race([ready, patience])) ?? kept;
}

const load = async (request) => (await caches.match(request).catch(ignore)) ?? fetch(request);

addEventListener('install', () => skipWaiting());

addEventListener('activate', (event) => {
  // Requests a page while this worker still starts.
  event.waitUntil(registration.navigationPreload?.enable());
});

addEventListener('fetch', (event) => {
  const { method, mode, url } = event.request;
  if (method !== 'GET') return;
  if (mode === 'navigate') event.respondWith(open(event));
  // The names of these files contain a hash, so a kept one is never out of date.
  else if (/^\/(_expo|assets)\//.test(url.replace(location.origin, '')))
    event.respondWith(load(event.request));
});
