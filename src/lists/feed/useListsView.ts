import { useEffect, useEffectEvent, useState } from 'react';
import { useListState } from '@/state/sync/useListState';
import { useLocalSync } from '@/state/sync/useLocalSync';
import { useGetLists } from './useGetLists';

const RECONNECT_MS = 10_000;

type Options = {
  archived: boolean;
  /** Runs beside the very first fetch. */
  onFirstFetch?: () => Promise<unknown>;
};

/** Keeps one view of the lists current and gives its feed what it shows. */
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

  // What is marked as stale is fetched again while somebody looks at it.
  useEffect(() => {
    if (!isWaiting || isFetching) return;
    const timer = setTimeout(() => setNeedsSync(key), RECONNECT_MS);
    return () => clearTimeout(timer);
  }, [isWaiting, isFetching, key, setNeedsSync]);

  // The end can be reached while the first page is being fetched anew, and is reached only once.
  const [isAtEnd, setIsAtEnd] = useState(false);
  const fetchNextPage = useEffectEvent(() => {
    setIsAtEnd(false);
    fetchMore().catch(toldElsewhere);
  });
  useEffect(() => {
    if (isAtEnd && !loading) fetchNextPage();
  }, [isAtEnd, loading]);

  const refresh = () => {
    refreshPages().catch(toldElsewhere);
  };
  return {
    refreshProps: { refreshing: isRefreshing, onRefresh: refresh },
    feedProps: {
      data: listContainers,
      isFetchingMore,
      // Archiving can leave fewer pages than were fetched.
      hasFetchedAll: paginationMetadata.currentPage >= paginationMetadata.totalPages,
      hasNetworkError,
      // Only an answer of the server tells that there are no lists; a failed fetch doesn't.
      hasFetchedOnce: hasNetworkError ? !isRefreshing : hasAnswer,
      onFetchAgain: refresh,
      onEndReached: () => setIsAtEnd(listContainers.length > 0),
    },
  };
}

/** Whatever is wrong beside the network shows as a toast. */
const toldElsewhere = () => undefined;
