import { useEffect } from 'react';

/** Calls back once, after the delay. Another callback or delay starts it anew, none stops it. */
export function useTimeout(callback: () => void, delay?: number) {
  useEffect(() => {
    if (delay === undefined) return;
    const timer = setTimeout(callback, delay);
    return () => clearTimeout(timer);
  }, [callback, delay]);
}
