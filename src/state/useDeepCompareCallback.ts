import { useCallback } from 'react';
import { useDeepCompareMemoize } from './useDeepCompareMemo';

/** `useCallback` with a deep comparison of the dependencies. */
export function useDeepCompareCallback<Operation extends (...args: never[]) => unknown>(
  operation: Operation,
  inputs: unknown[],
): Operation {
  // The compiler would renew the operation when anything it uses changes, not only its inputs.
  'use no memo';
  const stable = useDeepCompareMemoize(inputs);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the caller passes the dependencies
  return useCallback(operation, [stable]);
}
