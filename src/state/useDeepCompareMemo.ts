import { isEqual } from 'es-toolkit/predicate';
import { useMemo, useRef } from 'react';

/** Returns the same reference while the value stays deep-equal. */
export function useDeepCompareMemoize<Value>(value: Value): Value {
  // Compares with a ref while rendering. With state instead, a value that holds a new function in
  // every render would re-render without end.
  'use no memo';
  const held = useRef(value);
  if (!isEqual(held.current, value)) held.current = value;
  return held.current;
}

/** Unused. The screens use `useMemo`, or leave it to the compiler. */
export function useDeepCompareMemo<Result>(factory: () => Result, dependencies: unknown[]): Result {
  // The compiler would compute again for every new factory, not only for new dependencies.
  'use no memo';
  const stable = useDeepCompareMemoize(dependencies);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the caller passes the dependencies
  return useMemo(() => factory(), [stable]);
}
