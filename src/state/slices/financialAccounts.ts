import { createSlice, current, type PayloadAction } from '@reduxjs/toolkit';
import { isEqual, uniqBy } from 'es-toolkit';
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
      const next = table.upsert(table.empty, uniqBy(payload, keyOf));
      return isEqual(next, current(state)) ? state : next;
    },
    removeFinancialAccountById: (state, { payload }: PayloadAction<string>) =>
      table.remove(state, [payload]),
    /** Only the account that was changed can be the active one; the next fetch tells for certain. */
    updateFinancialAccountById(state, { payload }: PayloadAction<AccountUpdate>) {
      for (const { financial_account } of Object.values(state.entities)) {
        financial_account.state = FinancialAccountState.InActive;
      }
      const stored = state.entities[payload.id];
      if (stored) Object.assign(stored, payload.changes);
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

/** Every account, the oldest first. */
export const selectFinancialAccounts = (state: RootState) => table.all(state.financialAccounts);
export const selectFinancialAccountById = (
  state: RootState,
  id: string,
): FinancialAccountContainer | undefined => state.financialAccounts.entities[id];
