import { useEffect } from 'react';

/** Calls back once after the delay. A new callback or delay restarts it; no delay cancels it. */
export function useTimeout(callback: () => void, delay?: number) {
  useEffect(() => {
    if (delay === undefined) return;
    const timer = setTimeout(callback, delay);
    return () => clearTimeout(timer);
  }, [callback, delay]);
}
