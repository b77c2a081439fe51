import { createSelector } from '@reduxjs/toolkit';
import { FinancialAccountPaymentMethod, FinancialAccountState } from '@/api/entities/enumerations';
import { selectFinancialAccounts } from '@/state/slices/financialAccounts';
import type { RootState } from '@/state/types';

const { Bank, ManualIban, Paypal } = FinancialAccountPaymentMethod;

export const getActiveFinancialAccountsSelector = createSelector(
  [selectFinancialAccounts],
  (accounts) =>
    accounts.filter(
      ({ financial_account }) => financial_account.state === FinancialAccountState.Active,
    ),
);

const findActive = (state: RootState, ...methods: FinancialAccountPaymentMethod[]) =>
  getActiveFinancialAccountsSelector(state).find(({ financial_account }) =>
    methods.includes(financial_account.payment_method),
  );

export const hasActiveFinancialAccountsSelector = (
  state: RootState,
  paymentMethod: FinancialAccountPaymentMethod,
) => findActive(state, paymentMethod) !== undefined;

/** The active bank account, into which the user receives money. */
export const activeBankAccountSelector = (state: RootState) => findActive(state, Bank, ManualIban);

export const activePaypalAccountSelector = (state: RootState) => findActive(state, Paypal);

/** The accounts that were added by a verification payment, in any state. */
export const selectFinancialBankAccounts = createSelector([selectFinancialAccounts], (accounts) =>
  accounts.filter(({ financial_account }) => financial_account.payment_method === Bank),
);
