import { debounce } from 'es-toolkit/function';
import { useCallback, useEffect, useRef, useState } from 'react';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { localSyncByKeySelector } from '@/state/slices/localSync';
import { getPaginationMetadata } from '@/state/slices/metadata';
import { syncKeyForFriends } from '@/state/sync/syncKeys';
import { useDelayedFocusEffect, whenIdle } from '@/state/sync/useDelayedFocusEffect';
import { useStableCallback } from '@/state/useStableCallback';
import {
  getFriendSectionsSelector,
  getFriendsThunk,
  hasNoFriendNamed,
  normaliseName,
} from '../../friends';

const TYPING_PAUSE_MS = 250;

type Fetch = { page: number; isPulled?: boolean };

/** The picker's search text, the friends that match it, and everything that fetches them. */
export function useFriendSearch() {
  const dispatch = useAppDispatch();
  const [query, setQuery] = useState('');
  const name = normaliseName(query);
  const rows = useAppSelector((state) => getFriendSectionsSelector(state, name));
  const { pages, currentPage, totalPages } = useAppSelector((state) =>
    getPaginationMetadata(state, syncKeyForFriends(name)),
  );
  const { isInitialized, needsSync } = useAppSelector((state) =>
    localSyncByKeySelector(state, syncKeyForFriends()),
  );
  const hasStoredFriends = useAppSelector(
    (state) => getFriendSectionsSelector(state, '').length > 0,
  );
  const [running, setRunning] = useState<Fetch[]>([]);
  const [hasFetchedOnce, setHasFetchedOnce] = useState(false);
  const [failedName, setFailedName] = useState<string>();
  const lastPage = useRef(1);
  const isBusy = running.length > 0;

  const load = useStableCallback(async (searched: string, page: number, isPulled?: boolean) => {
    const fetch = { page, isPulled };
    lastPage.current = page;
    setRunning((others) => [...others, fetch]);
    setFailedName(undefined);
    // After a failure the stored rows stay.
    await dispatch(getFriendsThunk(searched, page)).catch((error) => {
      reportUnexpected(error);
      setFailedName(searched);
    });
    setRunning((all) => all.filter((other) => other !== fetch));
    setHasFetchedOnce(true);
  });

  const refetch = useStableCallback(() => load(name, lastPage.current));
  useDelayedFocusEffect(
    useCallback(() => whenIdle(refetch), [refetch]),
    { delay: hasStoredFriends && !needsSync ? 5500 : 100 },
  );

  const [loadAfterPause] = useState(() => debounce(load, TYPING_PAUSE_MS));
  useEffect(() => loadAfterPause.cancel, [loadAfterPause]);

  /** Shows the stored friends again, without a request. */
  function clear() {
    loadAfterPause.cancel();
    lastPage.current = 1;
    setQuery('');
  }

  return {
    query,
    rows,
    /** Whether the unfiltered friends were ever stored. */
    isInitialized,
    hasFetchedOnce,
    /** Whether the server has sent the friends for this very search text. */
    hasAnswer: pages.length > 0,
    hasFailed: failedName === name,
    hasMore: currentPage < totalPages,
    isSearching: running.some(({ page, isPulled }) => page === 1 && !isPulled),
    isRefreshing: running.some(({ isPulled }) => isPulled),
    /** Asks the server if it hasn't answered yet. False as long as it doesn't. */
    async hasNoMatch() {
      loadAfterPause.cancel();
      if (pages.length === 0) await load(name, 1);
      return dispatch((_dispatch, getState) => hasNoFriendNamed(getState(), name));
    },
    clear,
    type(text: string) {
      setQuery(text);
      loadAfterPause(normaliseName(text), 1);
    },
    submit() {
      loadAfterPause.cancel();
      load(name, 1);
    },
    reset() {
      clear();
      load('', 1);
    },
    refresh() {
      if (!isBusy) load(name, 1, true);
    },
    fetchMore() {
      if (!isBusy && rows.length > 0 && currentPage < totalPages) load(name, currentPage + 1);
    },
  };
}
