import { useCallback, useState } from 'react';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { localSyncByKeySelector } from '@/state/slices/localSync';
import { syncKeyForSplitTemplates } from '@/state/sync/syncKeys';
import { getSplitTemplatesThunk, splitTemplatesSelector } from './splitTemplates';

/** A list's stored groups. `refetch` is stable. `emptyProps` are for `GroupListEmpty`. */
export function useGetSplitTemplates(listId: string) {
  const dispatch = useAppDispatch();
  const groups = useAppSelector((state) => splitTemplatesSelector(state, listId));
  const { isInitialized, needsSync } = useAppSelector((state) =>
    localSyncByKeySelector(state, syncKeyForSplitTemplates(listId)),
  );
  const [hasFailed, setHasFailed] = useState(false);
  const refetch = useCallback(() => {
    setHasFailed(false);
    dispatch(getSplitTemplatesThunk(listId)).catch((error) => {
      reportUnexpected(error);
      setHasFailed(true);
    });
  }, [dispatch, listId]);

  const emptyProps = { isInitialized, hasFailed, onFetchAgain: refetch };
  return { groups, isStale: !isInitialized || needsSync, refetch, emptyProps };
}
