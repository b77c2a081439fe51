import { useCallback } from 'react';
import { useAppDispatch } from '../hooks';
import { updateData } from '../slices/localSync';

/** Marks data as stale or as loaded. Both functions are stable, so effects can depend on them. */
export function useLocalSync() {
  const dispatch = useAppDispatch();
  const setNeedsSync = useCallback(
    (keys: string | string[], needsSync = true) => {
      dispatch(updateData([keys].flat().map((key) => ({ key, needsSync }))));
    },
    [dispatch],
  );
  const setIsInitialized = useCallback(
    (keys: string | string[], isInitialized = true) => {
      dispatch(updateData([keys].flat().map((key) => ({ key, isInitialized }))));
    },
    [dispatch],
  );
  return { setNeedsSync, setIsInitialized };
}
