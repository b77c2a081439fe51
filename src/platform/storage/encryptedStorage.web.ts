import { chunk } from 'es-toolkit/array';
import { delay } from 'es-toolkit/promise';
import { openOnce } from './openOnce';

/** Encrypted key-value storage on the device, for a few megabytes of text. */
export type EncryptedStorage = {
  /**
   * Reads the entries whose name starts with `prefix`, and parses each while it waits for the next.
   * Null marks one that can't be decrypted. Rejects if the storage can't be read.
   */
  readAll: <Entry = string>(
    prefix: string,
    parse?: (text: string) => Entry,
  ) => Promise<Map<string, Entry | null>>;
  /**
   * Writes all changes in one transaction. A null value removes the entry, or every entry whose name
   * starts like this if the name ends in a slash. With `expected`, nothing is written if another
   * browser tab has removed the entry of that name. Resolves to whether the changes were written.
   */
  write: (changes: Map<string, string | null>, expected?: string) => Promise<boolean>;
};

/** One batch is decrypted while the browser reads the next, which saves a third of the time. */
const ENTRIES_PER_READ = 50;

/** The prefix of the cached state, by far the largest part of what is stored. */
const STATE = 'root';

declare global {
  interface Window {
    /** The entries of `STATE`, which the page reads while the app's code loads. */
    storedState?: ReadableStream<[name: string, text: string | null][]>;
  }
}

const startingWith = (prefix: string) => IDBKeyRange.bound(prefix, `${prefix}\uffff`);

type Sealed = { iv: Uint8Array<ArrayBuffer>; data: ArrayBuffer };

const result = <Value>(request: IDBRequest<Value>) =>
  new Promise<Value>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });

const finished = (transaction: IDBTransaction) =>
  new Promise<void>((resolve, reject) => {
    transaction.oncomplete = () => resolve();
    transaction.onabort = () => reject(transaction.error);
  });

function openDatabase() {
  const request = indexedDB.open('zelvantoStore', 1);
  request.onupgradeneeded = () => {
    request.result.createObjectStore('keys');
    request.result.createObjectStore('entries');
  };
  return result(request);
}

/** The key is non-extractable: the page can use it but not export it. */
async function getOrMakeKey(database: IDBDatabase): Promise<CryptoKey> {
  const fresh = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
    'encrypt',
    'decrypt',
  ]);
  // Another tab may be starting at the same time: both use the key that is stored first.
  const keys = database.transaction('keys', 'readwrite').objectStore('keys');
  const stored = await result<CryptoKey | undefined>(keys.get('state'));
  if (!stored) await result(keys.add(fresh, 'state'));
  return stored ?? fresh;
}

type Store = { database: IDBDatabase; key: CryptoKey };

async function open(): Promise<Store> {
  const database = await openDatabase();
  return { database, key: await getOrMakeKey(database) };
}

/** The number of half-second waits for an answer before giving up. */
let maxWaits = 10;

/**
 * Rejects if the browser doesn't answer, as some never do. After the first time, half a second is
 * enough. The wait is cut into steps, because a busy page gets its answers late too.
 */
async function inTime<Answer>(ask: () => Promise<Answer>) {
  let isWaiting = true;
  async function giveUp(): Promise<never> {
    for (let step = 0; isWaiting && step < maxWaits; step++) await delay(500);
    if (isWaiting) maxWaits = 1;
    throw new Error('The browser does not answer.');
  }
  try {
    return await Promise.race([ask(), giveUp()]);
  } finally {
    isWaiting = false;
  }
}

/** Each connection is waited for only once: a browser that never answers would delay every save. */
function connect() {
  let asked: Promise<Store> | undefined;
  return openOnce(() => {
    if (asked) return Promise.race([asked, Promise.reject(new Error('Still no answer.'))]);
    const opening = open();
    asked = opening;
    opening.catch(() => {
      asked = undefined;
    });
    return inTime(() => opening);
  });
}
let openStore = connect();

/** Runs the task again on a new connection if it fails, because the browser can close one any time. */
async function withStore<Result>(task: (store: Store) => Promise<Result>) {
  const store = await openStore();
  return task(store).catch(async () => {
    openStore = connect();
    return task(await openStore());
  });
}

async function encrypt(key: CryptoKey, text: string): Promise<Sealed> {
  const iv = crypto.getRandomValues(new Uint8Array(12));
  const data = await crypto.subtle.encrypt(
    { name: 'AES-GCM', iv },
    key,
    new TextEncoder().encode(text),
  );
  return { iv, data };
}

const decrypt = (key: CryptoKey, { iv, data }: Sealed) =>
  crypto.subtle.decrypt({ name: 'AES-GCM', iv }, key, data).then(
    (bytes) => new TextDecoder().decode(bytes),
    () => null,
  );

type Take = (name: string, text: string | null) => void;

async function readEntries({ database, key }: Store, prefix: string, take: Take) {
  const entries = database.transaction('entries').objectStore('entries');
  const names = await result(entries.getAllKeys(startingWith(prefix)));
  const batches = chunk(names, ENTRIES_PER_READ).map(async (batch) => {
    const range = IDBKeyRange.bound(batch[0], batch.at(-1));
    const sealed = await result<Sealed[]>(entries.getAll(range));
    const texts = await Promise.all(sealed.map((entry) => decrypt(key, entry)));
    texts.forEach((text, index) => {
      take(batch[index] as string, text);
    });
  });
  await Promise.all(batches);
}

/**
 * Passes on the state that the page has read before the app's code ran. Resolves to whether it could.
 * That copy is used only once, because the stored state may have changed since.
 */
async function takeStoredState(take: Take) {
  const reader = window.storedState?.getReader();
  window.storedState = undefined;
  try {
    if (!reader) return false;
    const read = () => inTime(() => reader.read());
    for (let batch = await read(); batch.value; batch = await read()) {
      for (const [name, text] of batch.value) take(name, text);
    }
    return true;
  } catch {
    return false;
  }
}

export const encryptedStorage: EncryptedStorage = {
  async readAll<Entry>(prefix: string, parse = (text: string) => text as Entry) {
    const entries = new Map<string, Entry | null>();
    const take: Take = (name, text) => entries.set(name, text === null ? null : parse(text));
    // Opened meanwhile, so that a browser that doesn't answer is waited for only once.
    const [isTaken] = await Promise.all([prefix === STATE && takeStoredState(take), openStore()]);
    if (!isTaken) await withStore((store) => readEntries(store, prefix, take));
    return entries;
  },

  write: (changes, expected) =>
    withStore(async ({ database, key }) => {
      const sealed = await Promise.all(
        [...changes].map(
          async ([name, text]) => [name, text === null ? null : await encrypt(key, text)] as const,
        ),
      );
      const transaction = database.transaction('entries', 'readwrite');
      const entries = transaction.objectStore('entries');
      if (expected && !(await result(entries.getKey(expected)))) return false;
      for (const [name, entry] of sealed) {
        if (entry) entries.put(entry, name);
        else entries.delete(name.endsWith('/') ? startingWith(name) : name);
      }
      await finished(transaction);
      return true;
    }),
};
