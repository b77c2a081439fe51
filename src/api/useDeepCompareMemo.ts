import { isEqual } from 'es-toolkit/predicate';
import { useMemo, useState } from 'react';

/** Gives the same object until the value really changes. */
export function useDeepCompareMemoize<Value>(value: Value): Value {
  const [held, hold] = useState(() => value);
  if (isEqual(held, value)) return held;
  hold(() => value);
  return value;
}

/** Computes anew only when an entry of the dependencies really changes. */
export function useDeepCompareMemo<Result>(factory: () => Result, dependencies: unknown[]): Result {
  const stable = useDeepCompareMemoize(dependencies);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the caller names them
  return useMemo(() => factory(), [stable]);
}
