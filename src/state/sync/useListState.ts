import { useCallback, useState } from 'react';
import { apiClient } from '@/api/apiClient';
import { isNetworkError } from '@/api/errors';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useAppDispatch, useAppSelector } from '../hooks';
import { localSyncByKeySelector, updateData } from '../slices/localSync';
import { getPaginationMetadata } from '../slices/metadata';
import { useDeepCompareCallback } from '../useDeepCompareCallback';
import { useDelayedFocusEffect, whenIdle } from './useDelayedFocusEffect';

type ListStateOptions = {
  /** The sync key of what the list shows. `onFetch` has to mark it as fresh. */
  key: string;
  onFetch: (page: number, reset: boolean) => Promise<unknown>;
  /** Whether the store already has data to show. */
  hasData: boolean;
  /** Runs after every fetch, failed ones too. */
  onFetchCompleted?: () => void;
  /** Runs in parallel with the first fetch, if the screen has no data yet. */
  onInteraction?: () => Promise<unknown>;
  delay?: number;
};

/** Refetches a paginated list while its screen is open, and loads more pages on demand. */
export function useListState({
  key,
  onFetch,
  hasData,
  onFetchCompleted,
  onInteraction,
  delay = 1000,
}: ListStateOptions) {
  const dispatch = useAppDispatch();
  const { isInitialized, needsSync } = useAppSelector((state) =>
    localSyncByKeySelector(state, key),
  );
  const { currentPage, totalPages } = useAppSelector((state) => getPaginationMetadata(state, key));
  const [hasFetchedOnce, setHasFetchedOnce] = useState(hasData || isInitialized);
  const [hasNetworkError, setHasNetworkError] = useState(false);
  const [hasFailed, setHasFailed] = useState(false);
  const [isFetching, setIsFetching] = useState(false);
  const [isRefreshing, setIsRefreshing] = useState(false);
  const [isFetchingMore, setIsFetchingMore] = useState(false);

  const load = useCallback(
    (page: number, reset: boolean) => {
      setIsFetching(true);
      const { signIn } = apiClient;
      let hasAnswer = false;
      return onFetch(page, reset)
        .then(() => {
          hasAnswer = true;
          setHasFailed(false);
          setHasNetworkError(false);
        })
        .catch((error) => {
          setHasFailed(true);
          if (!isNetworkError(error)) throw error;
          setHasNetworkError(true);
        })
        .finally(() => {
          if (!signIn.hasEnded) {
            onFetchCompleted?.();
            // `onFetch` marks what it has loaded. After a failure the next fetch is not urgent.
            if (!hasAnswer) dispatch(updateData({ key, needsSync: false }));
          }
          setIsFetching(false);
          setIsRefreshing(false);
          setIsFetchingMore(false);
          setHasFetchedOnce(true);
        });
    },
    [dispatch, key, onFetch, onFetchCompleted],
  );

  const keepCurrent = useDeepCompareCallback(
    () =>
      whenIdle(() => {
        // A background fetch: its errors are not shown to the user.
        load(1, false).catch(reportUnexpected);
        if (!hasFetchedOnce) onInteraction?.().catch(reportUnexpected);
      }),
    [load, hasFetchedOnce, onInteraction],
  );
  useDelayedFocusEffect(keepCurrent, {
    delay: hasFetchedOnce && !needsSync ? delay : 100,
    // Also fetches again if the data is still stale after a fetch.
    shouldRunOnFocus: needsSync && !isFetching,
  });

  return {
    isRefreshing,
    isFetchingMore,
    isFetching,
    hasFetchedAll: hasFetchedOnce && currentPage === totalPages,
    hasFetchedOnce,
    hasNetworkError,
    /** The last fetch failed, on the network or at the server. */
    hasFailed,
    refreshPages: async () => {
      setIsRefreshing(true);
      await load(1, true);
    },
    resetPages: () => load(1, true),
    fetchMore: async () => {
      if (currentPage >= totalPages) return;
      setIsFetchingMore(true);
      await load(currentPage + 1, false);
    },
  };
}
