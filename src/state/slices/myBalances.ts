import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { MyBalance } from '@/api/records/balances';
import { entityTable } from '../entityTable';
import { syncKeyForMyBalances } from '../sync/syncKeys';
import type { RootState } from '../types';
import { localSyncByKeySelector } from './localSync';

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

/** Whether the last request brought all balances, so that a list without one stands at zero. */
export const hasAllBalancesSelector = (state: RootState) =>
  localSyncByKeySelector(state, syncKeyForMyBalances()).isInitialized;
