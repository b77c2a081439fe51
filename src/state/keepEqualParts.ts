import { isPlainObject } from 'es-toolkit/predicate';

type Parts = Record<string, unknown>;

const areOfOneKind = (a: unknown, b: unknown) =>
  Array.isArray(a) ? Array.isArray(b) : isPlainObject(a) && isPlainObject(b);

/**
 * Gives `next` with every part that equals what was stored in its place replaced by the stored
 * object, so that only what shows a changed part redraws. When all is equal, it gives `stored`.
 */
export function keepEqualParts<Value>(stored: unknown, next: Value): Value {
  if (stored === next || !areOfOneKind(stored, next)) return next;
  const before = stored as Parts;
  const after = next as Parts;
  const merged = (Array.isArray(next) ? [] : {}) as Parts;
  const keys = Object.keys(after);
  const keysBefore = Object.keys(before);
  let isEqual = keys.length === keysBefore.length;
  keys.forEach((key, index) => {
    merged[key] = keepEqualParts(before[key], after[key]);
    // The order counts too: some records are read in the order of their keys.
    isEqual &&= keysBefore[index] === key && merged[key] === before[key];
  });
  return (isEqual ? before : merged) as Value;
}
