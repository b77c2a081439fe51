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
  write: jest.fn(async (changes: Map<string, string | null>, expected?: string) => {
    if (expected && !entries.has(expected)) return false;
    for (const [name, text] of changes) {
      if (text !== null) entries.set(name, text);
      else if (!name.endsWith('/')) entries.delete(name);
      else for (const below of (await readAll(name)).keys()) entries.delete(below);
    }
    return true;
  }),
} satisfies EncryptedStorage;
