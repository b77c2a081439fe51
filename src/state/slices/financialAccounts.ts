import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { difference, uniqBy } from 'es-toolkit/array';
import { FinancialAccountState } from '@/api/entities/enumerations';
import type { FinancialAccountContainer } from '@/api/records/payables';
import { entityTable } from '../entityTable';
import type { RootState } from '../types';

const keyOf = ({ financial_account }: FinancialAccountContainer) => financial_account.id;

const table = entityTable<FinancialAccountContainer>(
  keyOf,
  (a, b) => a.financial_account.created_at - b.financial_account.created_at,
);

type AccountUpdate = { id: string; changes: Partial<FinancialAccountContainer> };

const financialAccounts = createSlice({
  name: 'financialAccounts',
  initialState: table.empty,
  reducers: {
    replaceFinancialAccounts(state, { payload }: PayloadAction<FinancialAccountContainer[]>) {
      const accounts = uniqBy(payload, keyOf);
      const gone = difference(state.ids, accounts.map(keyOf));
      return table.upsert(table.remove(state, gone), accounts);
    },
    removeFinancialAccountById: (state, { payload }: PayloadAction<string>) =>
      table.remove(state, [payload]),
    /** Optimistically deactivates all other accounts; the next fetch brings their real state. */
    updateFinancialAccountById(state, { payload }: PayloadAction<AccountUpdate>) {
      const inactive = table.all(state).map(({ financial_account }) => ({
        financial_account: { ...financial_account, state: FinancialAccountState.InActive },
      }));
      return table.update(table.upsert(state, inactive), payload.id, () => payload.changes);
    },
    resetFinancialAccounts: () => table.empty,
  },
});

export const financialAccountsReducer = financialAccounts.reducer;
export const {
  replaceFinancialAccounts,
  removeFinancialAccountById,
  updateFinancialAccountById,
  resetFinancialAccounts,
} = financialAccounts.actions;

/** All accounts, oldest first. */
export const selectFinancialAccounts = (state: RootState) => table.all(state.financialAccounts);
export const selectFinancialAccountById = (state: RootState, id: string) =>
  table.find(state.financialAccounts, id);
