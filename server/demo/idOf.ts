import { createHash } from 'node:crypto';

/** The same names give the same id at every start, and with it the same colours in the app. */
export function idOf(...names: string[]) {
  const hash = createHash('sha256').update(names.join('/')).digest('hex');
  return hash.replace(/^(.{8})(.{4}).(.{3}).(.{3})(.{12}).*$/, '$1-$2-4$3-8$4-$5');
}
