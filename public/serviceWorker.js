// Opens the app without a connection, from the files that index.html has kept.

async function open({ request, preloadResponse }) {
  try {
    return (await preloadResponse) ?? (await fetch(request));
  } catch (error) {
    return (await caches.match('/')) ?? Promise.reject(error);
  }
}

const load = async ({ request }) => (await caches.match(request)) ?? fetch(request);

addEventListener('activate', (event) => {
  // Requests a page while this worker still starts.
  event.waitUntil(registration.navigationPreload?.enable());
});

addEventListener('fetch', (event) => {
  if (event.request.mode === 'navigate') event.respondWith(open(event));
  // With a connection, the browser loads scripts faster by itself: it keeps them compiled.
  else if (!navigator.onLine) event.respondWith(load(event));
});
