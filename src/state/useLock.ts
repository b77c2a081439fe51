import { useState } from 'react';

/** Guards against double presses: drops calls while `action` runs and for a moment afterwards. */
export function useLock(action: () => Promise<void>, ms = 250) {
  const [run] = useState(createLock);
  return () => run(action, ms);
}

function createLock() {
  let lockedUntil = 0;
  return async (action: () => Promise<void>, ms: number) => {
    if (performance.now() < lockedUntil) return;
    lockedUntil = Number.POSITIVE_INFINITY;
    try {
      await action();
    } finally {
      lockedUntil = performance.now() + ms;
    }
  };
}
