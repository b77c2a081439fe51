import { useCallback } from 'react';
import type { CallOptions } from '@/api/client';
import { useAppSelector } from '@/state/hooks';
import { selectListBalanceById } from '@/state/slices/listBalances';
import { localSyncByKeySelector } from '@/state/slices/localSync';
import { syncKeyForListBalance } from '@/state/sync/syncKeys';
import { useMutation } from '@/state/useMutation';
import { getListBalancesThunk } from './thunks';

/** The member balances of a list from the store, and a function that fetches them. */
export function useGetListBalance(listId: string, options?: CallOptions) {
  const makeThunk = useCallback(() => getListBalancesThunk(listId, options), [listId, options]);
  const [fetch, { loading }] = useMutation(makeThunk);
  const data = {
    listBalance: useAppSelector((state) => selectListBalanceById(state, listId)),
    localSync: useAppSelector((state) =>
      localSyncByKeySelector(state, syncKeyForListBalance(listId)),
    ),
  };
  return [fetch, { data, loading }] as const;
}
