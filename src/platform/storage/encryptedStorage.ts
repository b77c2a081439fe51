import { AESEncryptionKey, AESSealedData, aesDecryptAsync, aesEncryptAsync } from 'expo-crypto';
import { openDatabaseAsync } from 'expo-sqlite';
import type { EncryptedStorage } from './encryptedStorage.web';
import { keyStore } from './keyStore';
import { withLock } from './locks';
import { openOnce } from './openOnce';

const NAME = 'zelvantoStore';
const REMOVE = 'DELETE FROM entries WHERE name BETWEEN ? AND ?';

async function getOrMakeKey() {
  const stored = await keyStore.getItem(NAME, NAME);
  if (stored) return AESEncryptionKey.import(stored, 'base64');
  const fresh = await AESEncryptionKey.generate();
  await keyStore.setItem(NAME, NAME, await fresh.encoded('base64'));
  return fresh;
}

const openStore = openOnce(async () => {
  const key = await getOrMakeKey();
  const database = await openDatabaseAsync(`${NAME}.db`);
  await database.execAsync(
    `PRAGMA journal_mode = WAL;
     CREATE TABLE IF NOT EXISTS entries (name TEXT PRIMARY KEY, sealed BLOB NOT NULL);`,
  );
  return { database, key };
});

async function encrypt(key: AESEncryptionKey, text: string): Promise<Uint8Array> {
  const sealed = await aesEncryptAsync(new TextEncoder().encode(text), key);
  return sealed.combined();
}

async function decrypt(key: AESEncryptionKey, sealed: Uint8Array) {
  try {
    const data = AESSealedData.fromCombined(sealed);
    const bytes = await aesDecryptAsync(data, key);
    // Before Android 10 the result is longer than the text: it ends in zeros, which are no JSON.
    const length = data.combinedSize - data.ivSize - data.tagSize;
    return new TextDecoder().decode(bytes.subarray(0, length));
  } catch {
    // The entry is damaged or was encrypted with a key that is lost.
    return null;
  }
}

export const encryptedStorage: EncryptedStorage = {
  async readAll<Entry>(prefix: string, parse = (text: string) => text as Entry) {
    const { database, key } = await openStore();
    const rows = await database.getAllAsync<{ name: string; sealed: Uint8Array }>(
      'SELECT name, sealed FROM entries WHERE name >= ? AND name < ?',
      prefix,
      `${prefix}\uffff`,
    );
    const entries = rows.map(async ({ name, sealed }) => {
      const text = await decrypt(key, sealed);
      return [name, text === null ? null : parse(text)] as const;
    });
    return new Map(await Promise.all(entries));
  },

  async write(changes) {
    const { database, key } = await openStore();
    const rows = await Promise.all(
      [...changes].map(
        async ([name, text]) => [name, text === null ? null : await encrypt(key, text)] as const,
      ),
    );
    // A second transaction would not wait for the first, but fail with "database is locked".
    await withLock(NAME, () =>
      database.withExclusiveTransactionAsync(async (transaction) => {
        for (const [name, sealed] of rows) {
          if (sealed)
            await transaction.runAsync('REPLACE INTO entries VALUES (?, ?)', name, sealed);
          else
            await transaction.runAsync(REMOVE, name, name.endsWith('/') ? `${name}\uffff` : name);
        }
      }),
    );
    return true;
  },
};
