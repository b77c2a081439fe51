import { encryptedStorage } from '@/platform/storage/encryptedStorage';
import { keyStore } from '@/platform/storage/keyStore';

// Faults of the encrypted storage. Each lasts until `mendDisk` or the end of the test.

const write = jest.mocked(encryptedStorage.write);
const readAll = jest.mocked(encryptedStorage.readAll);
const writeIntact = write.getMockImplementation() as typeof encryptedStorage.write;
const readIntact = readAll.getMockImplementation() as typeof encryptedStorage.readAll;

/** Fails every write that includes an entry whose name has this prefix. */
export const failWritesOf = (prefix: string) =>
  write.mockImplementation(async (...args) => {
    const [changes] = args;
    if ([...changes.keys()].some((name) => name.startsWith(prefix))) throw new Error('disk full');
    return writeIntact(...args);
  });

export const failReads = () => readAll.mockRejectedValue(new Error('locked'));

/** Makes the entries unreadable whose name has this ending. */
export const damageEntries = (ending: string) =>
  readAll.mockImplementation(async (...args) => {
    const entries = await readIntact(...args);
    for (const name of entries.keys()) if (name.endsWith(ending)) entries.set(name, null);
    return entries;
  });

export function mendDisk() {
  write.mockImplementation(writeIntact);
  readAll.mockImplementation(readIntact);
}

export async function emptyDisk() {
  await writeIntact(new Map([...(await readIntact('')).keys()].map((name) => [name, null])));
  await keyStore.removeItem('zelvantoStore', 'failedQueueRead');
  await keyStore.removeItem('oauth', 'user');
}

afterEach(mendDisk);
