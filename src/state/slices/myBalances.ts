import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { MyBalance } from '@/api/records/balances';
import { entityTable } from '../entityTable';
import type { RootState } from '../types';

const table = entityTable<MyBalance>(({ balance }) => balance.list.id);

const myBalances = createSlice({
  name: 'myBalances',
  initialState: table.empty,
  reducers: {
    upsertMyBalances: (state, { payload }: PayloadAction<MyBalance[]>) =>
      table.upsert(state, payload),
    upsertMyBalance: (state, { payload }: PayloadAction<MyBalance>) =>
      table.upsert(state, [payload]),
    resetMyBalances: () => table.empty,
  },
});

export const myBalancesReducer = myBalances.reducer;
export const { upsertMyBalances, upsertMyBalance, resetMyBalances } = myBalances.actions;

export const selectMyListBalanceByListId = (state: RootState, listId: string) =>
  table.find(state.myBalances, listId);
