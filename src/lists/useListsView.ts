import { usePagedList } from '@/state/sync/usePagedList';
import { useGetLists } from './useGetLists';

type Options = {
  archived: boolean;
  /** Runs in parallel with the very first fetch. */
  onFirstFetch?: () => Promise<unknown>;
};

/** Keeps the active or archived lists up to date and returns the props for their feed. */
export function useListsView({ archived, onFirstFetch }: Options) {
  const [fetch, { data }] = useGetLists({ archived });
  const { hasAnswer, hasFailed, isRefreshing, refresh, ...paging } = usePagedList({
    key: data.localSync.key,
    onFetch: fetch,
    hasData: data.listContainers.length > 0,
    onInteraction: onFirstFetch,
  });

  return {
    refreshProps: { refreshing: isRefreshing, onRefresh: refresh },
    feedProps: {
      data: data.listContainers,
      hasFetchedOnce: hasFailed ? !isRefreshing : hasAnswer,
      hasFetchedAll: paging.hasFetchedAll,
      // A failing server gets the retry panel too.
      hasNetworkError: hasFailed,
      isFetchingMore: paging.isFetchingMore,
      onEndReached: paging.onEndReached,
      onFetchAgain: refresh,
    },
  };
}
