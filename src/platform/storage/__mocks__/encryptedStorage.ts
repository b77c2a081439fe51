import type { EncryptedStorage } from '../encryptedStorage.web';

const entries = new Map<string, string>();

const readAll: EncryptedStorage['readAll'] = async <Entry>(
  prefix: string,
  parse = (text: string) => text as Entry,
) => {
  const found = [...entries].filter(([name]) => name.startsWith(prefix));
  return new Map(found.map(([name, text]) => [name, parse(text)]));
};

export const encryptedStorage = {
  readAll: jest.fn(readAll),
  write: jest.fn(async (changes: Map<string, string | null>) => {
    for (const [name, text] of changes) {
      if (text === null) entries.delete(name);
      else entries.set(name, text);
    }
  }),
} satisfies EncryptedStorage;
