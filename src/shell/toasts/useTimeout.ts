import { useEffect } from 'react';

/**
 * Calls back once after the delay. A new callback, delay or subject restarts it; no delay cancels it.
 */
export function useTimeout(callback: () => void, delay?: number, subject?: unknown) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new subject has its own time
  useEffect(() => {
    if (delay === undefined) return;
    const timer = setTimeout(callback, delay);
    return () => clearTimeout(timer);
  }, [callback, delay, subject]);
}
