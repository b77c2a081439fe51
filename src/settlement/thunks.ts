import { NotModifiedError } from '@/api/errors';
import { upsertListBalance } from '@/state/slices/listBalances';
import { updateData } from '@/state/slices/localSync';
import { syncKeyForListBalance } from '@/state/sync/syncKeys';
import type { AppThunk } from '@/state/types';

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
