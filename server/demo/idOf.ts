import { createHash } from 'node:crypto';

/**
 * A deterministic UUID, so that the colours the app derives from ids are the same at every start.
 */
export function idOf(...names: string[]) {
  const hash = createHash('sha256').update(names.join('/')).digest('hex');
  return hash.replace(/^(.{8})(.{4}).(.{3}).(.{3})(.{12}).*$/, '$1-$2-4$3-8$4-$5');
}
