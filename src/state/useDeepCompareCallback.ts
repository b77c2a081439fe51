import { useCallback } from 'react';
import { useDeepCompareMemoize } from './useDeepCompareMemo';

/** The operation as it was when its inputs last really changed. */
export function useDeepCompareCallback<Operation extends (...args: never[]) => unknown>(
  operation: Operation,
  inputs: unknown[],
): Operation {
  const stable = useDeepCompareMemoize(inputs);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the caller names them
  return useCallback(operation, [stable]);
}
