import { useCallback } from 'react';
import { listCurrentMemberSelector } from '@/members/selectors';
import { useAppSelector } from '@/state/hooks';
import { selectList } from '@/state/slices/lists';
import { localSyncByKeySelector } from '@/state/slices/localSync';
import { syncKeyForList } from '@/state/sync/syncKeys';
import { useMutation } from '@/state/useMutation';
import { getListInfoThunk } from './thunks';

/** One list and the user's member record from the store, and a function that fetches them. */
export function useGetListInfo(listId: string, userId: string) {
  const makeThunk = useCallback(() => getListInfoThunk(listId, userId), [listId, userId]);
  const [fetch, { loading }] = useMutation(makeThunk);
  const data = {
    listContainer: useAppSelector((state) => selectList(state, listId)),
    listMemberContainer: useAppSelector((state) =>
      listCurrentMemberSelector(state, listId, userId),
    ),
    localSync: useAppSelector((state) => localSyncByKeySelector(state, syncKeyForList(listId))),
  };
  return [fetch, { data, loading }] as const;
}
