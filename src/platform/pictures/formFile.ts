import { File, Paths } from 'expo-file-system';
import type { AppendFile } from './formFile.web';

// iOS changes the app's folder path on every update, and a queued picture may predate the update.
const findFile = (location: string) =>
  new File(
    location
      .replace(/^\//, 'file:///')
      .replace(/^.*\/Library\/Caches\//, () => `${Paths.cache.uri}/`),
  );

export const appendFile: AppendFile = async (form, field, { location, name, type }) => {
  const file = findFile(location);
  // fetch reads only these fields of a form part. The cast is needed as the types expect a Blob.
  const part = { name, type, bytes: () => file.bytes() };
  form.append(field, part as unknown as Blob);
};
