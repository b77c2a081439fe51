import { File, Paths } from 'expo-file-system';
import type { AppendFile } from './formFile.web';

// iOS moves the folders of an app with every update, and a picture may wait that long in the queue.
const findFile = (location: string) =>
  new File(
    location
      .replace(/^\//, 'file:///')
      .replace(/^.*\/Library\/Caches\//, () => `${Paths.cache.uri}/`),
  );

export const appendFile: AppendFile = async (form, field, { location, name, type }) => {
  const file = findFile(location);
  // What fetch reads of a part; the types know only the parts of browsers.
  const part = { name, type, bytes: () => file.bytes() };
  form.append(field, part as unknown as Blob);
};
