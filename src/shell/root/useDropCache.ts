import { useRef } from 'react';
import { useStore } from 'react-redux';
import { isOnline } from '@/platform/device/connectivity';
import { dropCacheThunk } from '@/state/dropCache';
import type { AppStore } from '@/state/store';

/**
 * What "Try again" does after a crash: it drops the cached data, which may be the cause. Offline
 * that data can't be fetched again, so the first try keeps it.
 */
export function useDropCache() {
  const store = useStore() as AppStore;
  const hasTried = useRef(false);

  return async () => {
    const isFirstTry = !hasTried.current;
    hasTried.current = true;
    if (isFirstTry && !(await isOnline())) return;
    store.dispatch(dropCacheThunk());
    // Browsers reload next, and would read the old data back.
    await store.persistor?.flush();
  };
}
