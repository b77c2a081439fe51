import { isEqual } from 'es-toolkit/predicate';
import { useMemo, useRef } from 'react';

/** Gives the same object until the value really changes. */
export function useDeepCompareMemoize<Value>(value: Value): Value {
  // Not a state: setting one while drawing draws anew, without end when a function is made each time.
  const held = useRef(value);
  if (!isEqual(held.current, value)) held.current = value;
  return held.current;
}

/** Computes anew only when an entry of the dependencies really changes. */
export function useDeepCompareMemo<Result>(factory: () => Result, dependencies: unknown[]): Result {
  const stable = useDeepCompareMemoize(dependencies);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the caller names them
  return useMemo(() => factory(), [stable]);
}
