import { useEffect, useEffectEvent, useState } from 'react';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useAppSelector } from '../hooks';
import { getPaginationMetadata } from '../slices/metadata';
import { useListState } from './useListState';
import { useLocalSync } from './useLocalSync';

const RECONNECT_MS = 10_000;

/** `useListState` for an endless list: loads the next page at its end, and retries when offline. */
export function usePagedList(options: Parameters<typeof useListState>[0]) {
  const { key, hasData } = options;
  const { setNeedsSync } = useLocalSync();
  const { pages, currentPage, totalPages } = useAppSelector((state) =>
    getPaginationMetadata(state, key),
  );
  const list = useListState(options);
  const { refreshPages, fetchMore, isFetching, hasNetworkError } = list;

  const hasAnswer = pages.length > 0;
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
    if (isAtEnd && !isFetching) fetchNextPage();
  }, [isAtEnd, isFetching]);

  // >=, because removing records can reduce totalPages below the number of pages fetched.
  const hasFetchedAll = currentPage >= totalPages;
  return {
    /** Whether the server has ever sent a page. Without one, "no rows" doesn't mean "empty". */
    hasAnswer,
    hasFetchedAll,
    hasNetworkError,
    hasFailed: list.hasFailed,
    isFetching,
    // The next page waits until the earlier ones are refetched.
    isFetchingMore: list.isFetchingMore || (isAtEnd && !hasFetchedAll),
    isRefreshing: list.isRefreshing,
    refresh: () => {
      refreshPages().catch(reportUnexpected);
    },
    onEndReached: () => setIsAtEnd(hasData),
  };
}
