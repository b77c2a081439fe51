import { existsSync } from 'node:fs';
import type { KeptPictures } from '../keptPictures.web';

/** Makes no copies and deletes nothing. */
export const keptPictures = {
  keep: jest.fn(async (path: string) => path),
  exists: existsSync,
  remove: jest.fn<void, [string]>(),
} satisfies KeptPictures;
