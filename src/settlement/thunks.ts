import type { CallOptions } from '@/api/client';
import { selectListBalanceById, upsertListBalance } from '@/state/slices/listBalances';
import { fetchAndStore } from '@/state/sync/fetchAndStore';
import { syncKeyForListBalance } from '@/state/sync/syncKeys';

export const getListBalancesThunk = (listId: string, options?: CallOptions) =>
  fetchAndStore({
    key: syncKeyForListBalance(listId),
    request: async ({ getListBalanceApi }) => (await getListBalanceApi(listId, options)).balance,
    select: (state) => selectListBalanceById(state, listId),
    store: (balance) => upsertListBalance(balance),
  });
