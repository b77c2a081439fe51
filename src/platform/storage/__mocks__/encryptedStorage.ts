import type { EncryptedStorage } from '../encryptedStorage.web';

const entries = new Map<string, string>();

export const encryptedStorage = {
  readAll: jest.fn(
    async (prefix: string) =>
      new Map<string, string | null>([...entries].filter(([name]) => name.startsWith(prefix))),
  ),
  write: jest.fn(async (changes: Map<string, string | null>) => {
    for (const [name, text] of changes) {
      if (text === null) entries.delete(name);
      else entries.set(name, text);
    }
  }),
} satisfies EncryptedStorage;
