import { useCallback, useInsertionEffect, useRef } from 'react';

/**
 * A function that keeps its identity and calls the callback of the latest render. For gestures and
 * `useFocusEffect`, where `useEffectEvent` is not allowed. Don't call it while rendering.
 */
export function useStableCallback<Args extends unknown[], Result>(
  callback: (...args: Args) => Result,
) {
  const latest = useRef(callback);
  // Runs before all other effects, which may call the function.
  useInsertionEffect(() => {
    latest.current = callback;
  });
  return useCallback((...args: Args) => latest.current(...args), []);
}
