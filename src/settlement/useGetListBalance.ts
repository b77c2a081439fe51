import { useCallback } from 'react';
import { NotModifiedError } from '@/api/errors';
import { useAppSelector } from '@/state/hooks';
import { selectListBalanceById, upsertListBalance } from '@/state/slices/listBalances';
import { localSyncByKeySelector, updateData } from '@/state/slices/localSync';
import { syncKeyForListBalance } from '@/state/sync/syncKeys';
import type { AppThunk } from '@/state/types';
import { useMutation } from '@/state/useMutation';

export const getListBalancesThunk =
  (listId: string): AppThunk =>
  async (dispatch, _getState, { getListBalanceApi }) => {
    try {
      dispatch(upsertListBalance((await getListBalanceApi(listId)).balance));
    } catch (error) {
      if (!(error instanceof NotModifiedError)) throw error;
    }
    const key = syncKeyForListBalance(listId);
    dispatch(updateData({ key, isInitialized: true, needsSync: false }));
  };

/** Everybody's balance in a list, and what fetches it. */
export function useGetListBalance(listId: string) {
  const makeThunk = useCallback(() => getListBalancesThunk(listId), [listId]);
  const [fetch, { loading }] = useMutation(makeThunk);
  const data = {
    listBalance: useAppSelector((state) => selectListBalanceById(state, listId)),
    localSync: useAppSelector((state) =>
      localSyncByKeySelector(state, syncKeyForListBalance(listId)),
    ),
  };
  return [fetch, { data, loading }] as const;
}
