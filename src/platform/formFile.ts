import { File } from 'expo-file-system';
import type { AppendFile } from './formFile.web';

export const appendFile: AppendFile = async (form, field, { location, name, type }) => {
  const file = new File(location.startsWith('/') ? `file://${location}` : location);
  // What fetch reads of a part; the types know only the parts of browsers.
  const part = { name, type, bytes: () => file.bytes() };
  form.append(field, part as unknown as Blob);
};
