import { crashlytics } from '@/platform/services/crashReports';
import { encryptedStorage } from '@/platform/storage/encryptedStorage';
import { keyStore } from '@/platform/storage/keyStore';
import { getSavedAt, type ListQueueEntry } from '../transactions/queueEntries';

// Each queue entry is one entry of the encrypted storage, so a damaged one loses nothing else.
const PREFIX = 'queue/';

/** An entry's JSON by its queue id. Null if it is unreadable or, in a write, to be removed. */
export type QueueTexts = Map<string, string | null>;

const isEntry = (text: string) => {
  try {
    return Boolean(JSON.parse(text)?.queue_id);
  } catch {
    return false;
  }
};

/** Resolves to undefined if the storage can't be read. */
export async function readQueueTexts(): Promise<QueueTexts | undefined> {
  try {
    const stored = await encryptedStorage.readAll(PREFIX, (text) => (isEntry(text) ? text : null));
    return new Map([...stored].map(([key, text]) => [key.slice(PREFIX.length), text]));
  } catch (error) {
    crashlytics.recordError(error, 'stored queue not read');
  }
}

export const writeQueueTexts = (texts: QueueTexts) =>
  encryptedStorage.write(new Map([...texts].map(([id, text]) => [PREFIX + id, text])));

/** The last start at which entries could not be read. Without `ids`, none could be. */
type FailedRead = { at: number; ids?: string[] };

// In the key store, because the encrypted storage is what has failed.
const FAILED_READ = ['zelvantoStore', 'failedQueueRead'] as const;

/** Notes which entries this start could not read, and returns a test for entries missed before. */
export async function noteMissedEntries(texts: QueueTexts | undefined) {
  const ids = texts && [...texts.keys()].filter((id) => texts.get(id) === null);
  const now: FailedRead | undefined = ids?.length === 0 ? undefined : { at: Date.now(), ids };
  let earlier: FailedRead | null = null;
  try {
    earlier = JSON.parse((await keyStore.getItem(...FAILED_READ)) ?? 'null');
    if (now) await keyStore.setItem(...FAILED_READ, JSON.stringify(now));
  } catch {
    // The key store is locked. There is no token then either, so nothing is sent in this session.
  }
  return (entry: ListQueueEntry) =>
    [earlier, now].some(
      (read) =>
        read && getSavedAt(entry) <= read.at && (read.ids?.includes(entry.queue_id) ?? true),
    );
}
