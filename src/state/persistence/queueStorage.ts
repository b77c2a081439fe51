import type { UnknownAction } from '@reduxjs/toolkit';
import { reportUnexpected } from '@/api/reportUnexpected';
import { keptPictures } from '@/platform/pictures/keptPictures';
import { withLock } from '@/platform/storage/locks';
import { markStale } from '../slices/localSync';
import { syncKeyForListItems } from '../sync/syncKeys';
import { type ListQueue, listQueueEntries, replaceListQueue } from '../transactions/listQueue';
import { getQueuedPicture, type ListQueueEntry } from '../transactions/queueEntries';
import type { PersistedStore, Persistor } from './persistor';
import { retriedWrites } from './retriedWrites';
import { noteMissedEntries, type QueueTexts, readQueueTexts, writeQueueTexts } from './storedQueue';

/** Gets the queue as it is on the disk, with other tabs' changes, and returns how to change it. */
type QueueChange = (queue: ListQueue) => UnknownAction | undefined;

/** How thunks change the offline queue. */
export type QueueStorage = {
  /** Resolves once the change is on the disk. Otherwise undoes it and rejects. */
  save: (change: QueueChange) => Promise<void>;
  /** For what has happened either way: never undone, and written later if the write fails. */
  record: (change: QueueChange) => Promise<void>;
  /** Takes over what other browser tabs have changed. */
  refresh: () => Promise<void>;
};

function apply({ dispatch, getState }: PersistedStore, change: QueueChange) {
  const action = change(getState().listQueue);
  if (action) dispatch(action);
}

/** For a store that is not persisted. */
export const queueInMemory = (store: PersistedStore): QueueStorage => ({
  save: async (change) => apply(store, change),
  record: async (change) => apply(store, change),
  refresh: async () => undefined,
});

/**
 * Persists the queue apart from the cached data. All tabs of a browser share it, so each change
 * reads it again, changes it and writes it under one lock.
 */
export function persistQueue(
  store: PersistedStore,
  cacheRestored: Promise<void>,
): Persistor & QueueStorage {
  /** What is on the disk. An entry of the store that is another object has yet to be written. */
  const stored = new Map<string, { entry: ListQueueEntry; text: string }>();
  let wasMissed = (_entry: ListQueueEntry) => false;

  const entriesById = () =>
    new Map(listQueueEntries(store.getState().listQueue).map((entry) => [entry.queue_id, entry]));

  function takeOver(texts: QueueTexts | undefined) {
    if (!texts) return;
    const entries = entriesById();
    let hasChanged = false;
    for (const id of new Set([...stored.keys(), ...texts.keys()])) {
      const text = texts.get(id);
      const known = stored.get(id);
      const isUnwritten = entries.get(id) !== known?.entry;
      if (text === null || text === known?.text || isUnwritten) continue;
      hasChanged = true;
      if (text === undefined) {
        // Another tab has sent it, and only that tab has the transaction.
        if (known) store.dispatch(markStale(syncKeyForListItems(known.entry.list_id)));
        stored.delete(id);
        entries.delete(id);
      } else {
        const entry: ListQueueEntry = JSON.parse(text);
        if (wasMissed(entry)) entry.isRecovered = true;
        stored.set(id, { entry, text });
        entries.set(id, entry);
      }
    }
    if (hasChanged) store.dispatch(replaceListQueue([...entries.values()]));
  }

  async function writeChanges() {
    const entries = entriesById();
    const texts: QueueTexts = new Map();
    for (const id of new Set([...stored.keys(), ...entries.keys()])) {
      const entry = entries.get(id);
      if (entry !== stored.get(id)?.entry) texts.set(id, entry ? JSON.stringify(entry) : null);
    }
    if (texts.size === 0) return;
    await writeQueueTexts(texts);

    const before = [...stored.values()].map(({ entry }) => entry);
    for (const [id, text] of texts) {
      const entry = entries.get(id);
      if (entry && text) stored.set(id, { entry, text });
      else stored.delete(id);
    }
    removeUnusedPictures(before, [...entries.values()]);
  }

  const flush = retriedWrites(() => withLock('queue', writeChanges), 'queue');

  const restored = Promise.all([readQueueTexts(), cacheRestored])
    .then(async ([texts]) => {
      wasMissed = await noteMissedEntries(texts);
      takeOver(texts);
    })
    .catch(reportUnexpected)
    .then(() => {
      let seen = store.getState().listQueue;
      store.subscribe(() => {
        if (store.getState().listQueue === seen) return;
        seen = store.getState().listQueue;
        flush();
      });
      // An older version kept the queue with the cached data.
      flush();
    });

  const withFreshQueue = (task: () => Promise<void>) =>
    withLock('queue', async () => {
      takeOver(await readQueueTexts());
      await task();
    });

  return {
    restored,
    flush,
    refresh: () => withFreshQueue(async () => undefined),
    save: (change) =>
      withFreshQueue(async () => {
        const before = listQueueEntries(store.getState().listQueue);
        apply(store, change);
        await writeChanges().catch((error) => {
          store.dispatch(replaceListQueue(before));
          throw error;
        });
      }),
    record: (change) =>
      withFreshQueue(async () => {
        apply(store, change);
        // The change has also started a flush, which reports a failure and tries again.
        await writeChanges().catch(() => undefined);
      }),
  };
}

function removeUnusedPictures(before: ListQueueEntry[], after: ListQueueEntry[]) {
  const used = new Set(after.map((entry) => getQueuedPicture(entry)?.path));
  try {
    for (const entry of before) {
      const picture = getQueuedPicture(entry);
      if (picture && !used.has(picture.path)) keptPictures.remove(picture.path);
    }
  } catch (error) {
    reportUnexpected(error);
  }
}
