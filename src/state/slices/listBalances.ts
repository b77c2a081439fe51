import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { ListBalance } from '@/api/records/balances';
import { entityTable } from '../entityTable';
import type { RootState } from '../types';

const table = entityTable<ListBalance>(({ list_id }) => list_id);

const listBalances = createSlice({
  name: 'listBalances',
  initialState: table.empty,
  reducers: {
    upsertListBalance: (state, { payload }: PayloadAction<ListBalance>) =>
      table.upsert(state, [payload]),
    resetListBalances: () => table.empty,
  },
});

export const listBalancesReducer = listBalances.reducer;
export const { upsertListBalance, resetListBalances } = listBalances.actions;

export const selectListBalanceById = (state: RootState, listId: string) =>
  table.find(state.listBalances, listId);
