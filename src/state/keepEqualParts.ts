import { isPlainObject } from 'es-toolkit/predicate';

type Parts = Record<string, unknown>;

const areOfOneKind = (a: unknown, b: unknown) =>
  Array.isArray(a) ? Array.isArray(b) : isPlainObject(a) && isPlainObject(b);

/**
 * Structural sharing: returns `next`, reusing each part of `stored` that is deep-equal, so that
 * only components showing a changed part re-render. Returns `stored` if everything is equal.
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
    // Key order is compared too, because some maps are iterated in key order.
    isEqual &&= keysBefore[index] === key && merged[key] === before[key];
  });
  return (isEqual ? before : merged) as Value;
}
