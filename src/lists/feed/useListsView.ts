import { useEffect, useEffectEvent, useState } from 'react';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useListState } from '@/state/sync/useListState';
import { useLocalSync } from '@/state/sync/useLocalSync';
import { useGetLists } from './useGetLists';

const RECONNECT_MS = 10_000;

type Options = {
  archived: boolean;
  /** Runs in parallel with the very first fetch. */
  onFirstFetch?: () => Promise<unknown>;
};

/** Keeps the active or archived lists up to date and returns the props for their feed. */
export function useListsView({ archived, onFirstFetch }: Options) {
  const { setNeedsSync } = useLocalSync();
  const [fetch, { data, loading }] = useGetLists({ archived });
  const { listContainers, localSync, paginationMetadata } = data;
  const { key } = localSync;
  const { refreshPages, fetchMore, isRefreshing, isFetching, isFetchingMore, hasNetworkError } =
    useListState({
      key,
      onFetch: fetch,
      hasData: listContainers.length > 0,
      onInteraction: onFirstFetch,
    });

  const hasAnswer = paginationMetadata.pages.length > 0;
  const isWaiting = hasNetworkError || !hasAnswer;

  // Retry after a failed fetch: marking the data as stale refetches it if the screen is focused.
  useEffect(() => {
    if (!isWaiting || isFetching) return;
    const timer = setTimeout(() => setNeedsSync(key), RECONNECT_MS);
    return () => clearTimeout(timer);
  }, [isWaiting, isFetching, key, setNeedsSync]);

  // onEndReached fires only once, possibly during a refetch of page 1, so it is kept as state.
  const [isAtEnd, setIsAtEnd] = useState(false);
  const fetchNextPage = useEffectEvent(() => {
    setIsAtEnd(false);
    fetchMore().catch(reportUnexpected);
  });
  useEffect(() => {
    if (isAtEnd && !loading) fetchNextPage();
  }, [isAtEnd, loading]);

  // The app-wide error handler shows a toast for server errors.
  const refresh = () => {
    refreshPages().catch(reportUnexpected);
  };
  return {
    refreshProps: { refreshing: isRefreshing, onRefresh: refresh },
    feedProps: {
      data: listContainers,
      isFetchingMore,
      // >=, because archiving can reduce totalPages below the number of pages fetched.
      hasFetchedAll: paginationMetadata.currentPage >= paginationMetadata.totalPages,
      hasNetworkError,
      // The empty state needs a server response; a failed fetch doesn't mean there are no lists.
      hasFetchedOnce: hasNetworkError ? !isRefreshing : hasAnswer,
      onFetchAgain: refresh,
      onEndReached: () => setIsAtEnd(listContainers.length > 0),
    },
  };
}
