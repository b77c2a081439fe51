import { readFile } from 'node:fs/promises';
import type { AppendFile } from '../formFile.web';

export const appendFile: AppendFile = async (form, field, { location, name, type }) => {
  form.append(field, new Blob([await readFile(location)], { type }), name);
};
