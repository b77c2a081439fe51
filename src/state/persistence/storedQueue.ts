import { crashlytics } from '@/platform/services/crashReports';
import { encryptedStorage } from '@/platform/storage/encryptedStorage';
import { keyStore } from '@/platform/storage/keyStore';
import { getSavedAt, type ListQueueEntry } from '../transactions/queueEntries';

// Each queue entry is one entry of the encrypted storage, so a damaged one loses nothing else.
const PREFIX = 'queue/';

// In browsers a picture's path is a data URL, which is the whole picture. The queue is read again
// before each change, so the pictures of an entry are stored apart, and read only if it has changed.
// In the entry, a line break stands for each picture. JSON itself has none, because it escapes them.
const PICTURES_PREFIX = 'queuePictures/';
const PICTURE = /"data:[^"]*"/g;
const NO_PICTURE = '"data:,"';

/** An entry's JSON by its queue id. Null if it is unreadable or, in a write, to be removed. */
export type QueueTexts = Map<string, string | null>;

const isEntry = (text: string) => {
  try {
    return Boolean(JSON.parse(text)?.queue_id);
  } catch {
    return false;
  }
};

/** The entries as this tab last read or wrote them, without their pictures and with them. */
const known = new Map<string, { stored: string; text: string | null }>();

async function readEntry(id: string, stored: string) {
  const last = known.get(id);
  if (last?.stored === stored) return last.text;
  const name = PICTURES_PREFIX + id;
  const pictures = stored.includes('\n')
    ? (await encryptedStorage.readAll(name)).get(name)?.split('\n')
    : undefined;
  const whole = stored.replace(/\n/g, () => pictures?.shift() ?? NO_PICTURE);
  const text = isEntry(whole) ? whole : null;
  known.set(id, { stored, text });
  return text;
}

/** Resolves to undefined if the storage can't be read. */
export async function readQueueTexts(): Promise<QueueTexts | undefined> {
  try {
    const entries = [...(await encryptedStorage.readAll(PREFIX))].map(async ([name, stored]) => {
      const id = name.slice(PREFIX.length);
      return [id, stored && (await readEntry(id, stored))] as const;
    });
    return new Map(await Promise.all(entries));
  } catch (error) {
    crashlytics.recordError(error, 'stored queue not read');
  }
}

const picturesIn = (text?: string | null) => text?.match(PICTURE)?.join('\n') ?? null;

export async function writeQueueTexts(texts: QueueTexts) {
  const changes: QueueTexts = new Map();
  for (const [id, text] of texts) {
    changes.set(PREFIX + id, text?.replace(PICTURE, '\n') ?? null);
    const pictures = picturesIn(text);
    // An entry is written several times while it is sent, and its pictures can have megabytes.
    if (pictures !== picturesIn(known.get(id)?.text)) changes.set(PICTURES_PREFIX + id, pictures);
  }
  await encryptedStorage.write(changes);
  for (const [id, text] of texts) {
    const stored = changes.get(PREFIX + id);
    if (stored) known.set(id, { stored, text });
    else known.delete(id);
  }
}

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
