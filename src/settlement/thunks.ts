import { selectListBalanceById, upsertListBalance } from '@/state/slices/listBalances';
import { fetchAndStore } from '@/state/sync/fetchAndStore';
import { syncKeyForListBalance } from '@/state/sync/syncKeys';

export const getListBalancesThunk = (listId: string) =>
  fetchAndStore({
    key: syncKeyForListBalance(listId),
    request: async ({ getListBalanceApi }) => (await getListBalanceApi(listId)).balance,
    select: (state) => selectListBalanceById(state, listId),
    store: (balance) => upsertListBalance(balance),
  });
