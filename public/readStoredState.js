// A worker that reads and decrypts the app's stored state while the page loads the app's code. The
// state is written by encryptedStorage.web.ts, which also takes it from here.

const ENTRIES_PER_READ = 50;

const result = (request) =>
  new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });

/** Posts the entries in batches, each a list of names and texts. */
async function readStoredState() {
  const opening = indexedDB.open('zelvantoStore');
  // There is none before the app's first start, and the app has to create it.
  opening.onupgradeneeded = () => opening.transaction.abort();
  const database = await result(opening);
  const key = await result(database.transaction('keys').objectStore('keys').get('state'));
  const entries = database.transaction('entries').objectStore('entries');
  const names = await result(entries.getAllKeys(IDBKeyRange.bound('root', 'root\uffff')));

  async function postBatch(start) {
    const batch = names.slice(start, start + ENTRIES_PER_READ);
    const sealed = await result(entries.getAll(IDBKeyRange.bound(batch[0], batch.at(-1))));
    const texts = sealed.map(({ iv, data }) =>
      crypto.subtle.decrypt({ name: 'AES-GCM', iv }, key, data).then(
        (bytes) => new TextDecoder().decode(bytes),
        () => null,
      ),
    );
    postMessage((await Promise.all(texts)).map((text, index) => [batch[index], text]));
  }

  const starts = names.map((_, index) => index).filter((index) => index % ENTRIES_PER_READ === 0);
  await Promise.all(starts.map(postBatch));
}

readStoredState().then(
  () => postMessage('end'),
  () => postMessage('failed'),
);
