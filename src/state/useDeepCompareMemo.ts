import { isEqual } from 'es-toolkit/predicate';
import { useMemo, useRef } from 'react';

/** Returns the same reference while the value stays deep-equal. */
export function useDeepCompareMemoize<Value>(value: Value): Value {
  // A ref, not state: setting state during render loops forever if the value has an inline
  // function.
  const held = useRef(value);
  if (!isEqual(held.current, value)) held.current = value;
  return held.current;
}

/** `useMemo` with a deep comparison of the dependencies. */
export function useDeepCompareMemo<Result>(factory: () => Result, dependencies: unknown[]): Result {
  const stable = useDeepCompareMemoize(dependencies);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the caller passes the dependencies
  return useMemo(() => factory(), [stable]);
}
