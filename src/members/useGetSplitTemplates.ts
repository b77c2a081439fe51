import { useCallback } from 'react';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { localSyncByKeySelector } from '@/state/slices/localSync';
import { syncKeyForSplitTemplates } from '@/state/sync/syncKeys';
import { getSplitTemplatesThunk, splitTemplatesSelector } from './splitTemplates';

/** A list's stored groups. `refetch` is stable and runs in the background: it shows no failure. */
export function useGetSplitTemplates(listId: string) {
  const dispatch = useAppDispatch();
  const groups = useAppSelector((state) => splitTemplatesSelector(state, listId));
  const { isInitialized, needsSync } = useAppSelector((state) =>
    localSyncByKeySelector(state, syncKeyForSplitTemplates(listId)),
  );
  const refetch = useCallback(() => {
    dispatch(getSplitTemplatesThunk(listId)).catch(reportUnexpected);
  }, [dispatch, listId]);

  return { groups, isInitialized, isStale: !isInitialized || needsSync, refetch };
}
