import { FinancialAccountPaymentMethod, FinancialAccountState } from '@/api/entities/enumerations';
import { selectFinancialAccounts } from '@/state/slices/financialAccounts';
import type { RootState } from '@/state/types';

const BANK_METHODS: string[] = [
  FinancialAccountPaymentMethod.Bank,
  FinancialAccountPaymentMethod.ManualIban,
];

/** The active bank account, into which the user receives money. */
export const activeBankAccountSelector = (state: RootState) =>
  selectFinancialAccounts(state).find(
    ({ financial_account: { state, payment_method } }) =>
      state === FinancialAccountState.Active && BANK_METHODS.includes(payment_method),
  );
