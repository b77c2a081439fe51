import { useCallback } from 'react';
import { useAppSelector } from '@/state/hooks';
import { localSyncByKeySelector } from '@/state/slices/localSync';
import { syncKeyForLists } from '@/state/sync/syncKeys';
import { useMutation } from '@/state/useMutation';
import { infiniteListsSelector } from './selectors';
import { getListsThunk, LISTS_PER_PAGE } from './thunks';

/** The active or archived lists from the store, and a function that fetches a page of them. */
export function useGetLists({ archived }: { archived: boolean }) {
  const key = syncKeyForLists({ archived });
  const makeThunk = useCallback(
    (page: number, reset: boolean) => getListsThunk(page, LISTS_PER_PAGE, reset, { archived }),
    [archived],
  );
  const [fetch, { loading }] = useMutation(makeThunk);
  const data = {
    listContainers: useAppSelector((state) => infiniteListsSelector(state, archived)),
    localSync: useAppSelector((state) => localSyncByKeySelector(state, key)),
  };
  return [fetch, { data, loading }] as const;
}
