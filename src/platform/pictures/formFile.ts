import type { AppendFile } from './formFile.web';
import { findPicture } from './keptPictures';

export const appendFile: AppendFile = async (form, field, { location, name, type }) => {
  const file = findPicture(location);
  // fetch reads only these fields of a form part. The cast is needed as the types expect a Blob.
  const part = { name, type, bytes: () => file.bytes() };
  form.append(field, part as unknown as Blob);
};
