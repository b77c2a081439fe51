import { useEffect, useEffectEvent, useId, useRef, useState } from 'react';
import { isNetworkError } from '@/api/errors';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { takeListSearch } from '@/state/slices/listSearchListItems';
import { getPaginationMetadata } from '@/state/slices/metadata';
import { syncKeyForListSearchListItems } from '@/state/sync/syncKeys';
import type { RootState } from '@/state/types';
import { EMPTY_FORM, isSameSearch, type ListSearchListItemsForm } from '../form';
import { getListSearchListItemsThunk, resetListSearchThunk } from '../thunks';

type Request = { form: ListSearchListItemsForm; page: number; isRefresh?: boolean };

type Progress = {
  /** The search whose results are stored. Later pages repeat it, whatever was typed since. */
  completed?: ListSearchListItemsForm;
  running?: Request;
  /** How the last request ended. */
  outcome?: 'answered' | 'unreachable' | 'failed';
};

export type ListSearch = ReturnType<typeof useListSearch>;

/** Runs the searches of one screen. A new request replaces the one that is running. */
export function useListSearch(listId: string) {
  const dispatch = useAppDispatch();
  const { currentPage, totalPages, totalEntries } = useAppSelector((state) =>
    getPaginationMetadata(state, syncKeyForListSearchListItems(listId)),
  );
  const [{ completed, running, outcome }, setProgress] = useState<Progress>({});
  const latest = useRef<AbortController>(null);
  // The store has room for the results of one screen.
  const screenId = useId();
  const isStored = ({ listSearchListItems }: RootState) =>
    listSearchListItems.screenId === screenId;
  const hasResults = useAppSelector(isStored);
  const hasFetchedAll = !completed || currentPage >= totalPages;

  useEffect(() => () => latest.current?.abort(), []);

  async function send(request: Request) {
    latest.current?.abort();
    latest.current = new AbortController();
    const { signal } = latest.current;
    const { form, page } = request;
    setProgress((progress) => ({ ...progress, running: request }));
    try {
      const isAwaited = (state: RootState) => !signal.aborted && isStored(state);
      await dispatch(getListSearchListItemsThunk(listId, form, page, isAwaited));
    } catch (error) {
      reportUnexpected(error);
      const failure = isNetworkError(error) ? 'unreachable' : 'failed';
      if (!signal.aborted) setProgress(({ completed }) => ({ completed, outcome: failure }));
      return false;
    }
    if (!signal.aborted) setProgress({ completed: form, outcome: 'answered' });
    return !signal.aborted;
  }

  // onEndReached fires only once, possibly while a request runs, so it is kept as state.
  const [isAtEnd, setIsAtEnd] = useState(false);
  const fetchNextPage = useEffectEvent(() => {
    setIsAtEnd(false);
    if (!hasFetchedAll) void send({ form: completed, page: currentPage + 1 });
  });
  useEffect(() => {
    if (isAtEnd && !running) fetchNextPage();
  }, [isAtEnd, running]);

  return {
    /** Whether the server has answered. Without that, "no rows" doesn't mean "nothing found". */
    hasAnswer: completed !== undefined && hasResults,
    hasFetchedAll,
    /** Whether a retry panel has to take the place of the results. */
    hasFailed: outcome === 'unreachable' || (outcome === 'failed' && !completed),
    isBusy: running !== undefined,
    isSearching: running?.page === 1 && !running.isRefresh,
    isFetchingMore: running !== undefined && running.page > 1,
    isRefreshing: Boolean(running?.isRefresh),
    totalSearchResults: completed ? totalEntries : 0,

    /** Whether this form's results are neither on screen nor on their way. */
    isChanged: (form: ListSearchListItemsForm) =>
      (outcome === 'unreachable' && !running) ||
      !isSameSearch(form, running?.form ?? completed ?? EMPTY_FORM),
    /** To be called when the screen comes to the front. Another search may have been above it. */
    resume() {
      if (hasResults) return;
      dispatch(takeListSearch(screenId));
      const form = running?.form ?? completed;
      if (!form) return;
      setProgress({});
      void send({ form, page: 1 });
    },
    /** Fetches page 1. Resolves to whether its results were stored. */
    start: (form: ListSearchListItemsForm, isRefresh = false) => send({ form, page: 1, isRefresh }),
    onEndReached: () => setIsAtEnd(true),
    reset() {
      latest.current?.abort();
      dispatch(resetListSearchThunk(listId));
      setProgress({});
    },
  };
}
