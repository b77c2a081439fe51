import type { Amount } from '@/api/records/amount';
import type { Translate } from '@/localisation/i18n';
import { maxSubunitToUnit } from '@/money/currencies/currency';
import type { Currency } from '@/money/currencies/table';
import { GenericListTransactionType } from '@/state/transactions/transactionType';

export type ValidationTexts = { t: Translate; formatAmount: (amount: Amount) => string };

/** The message for an amount that can't be saved; undefined for a valid one. */
export function validateAmount(
  { t, formatAmount }: ValidationTexts,
  fractional: number | undefined,
  currency: Currency,
  type: GenericListTransactionType,
  allowsNegativeExpense = false,
): string | undefined {
  const format = (limit: number) =>
    formatAmount({ fractional: limit, currency: currency.iso_code });
  const atLeast = (limit: number) =>
    t('signed_in.expenses.amount_min', { minAmount: format(limit) });
  const max = maxSubunitToUnit(currency.iso_code);

  if (!fractional) return t('signed_in.expenses.amount_required');
  if (fractional < 0 && type === GenericListTransactionType.Income) {
    return t('signed_in.transactions.negative_income');
  }
  if (fractional < 0 && type === GenericListTransactionType.Expense && !allowsNegativeExpense) {
    return t('signed_in.transactions.negative_expense');
  }
  if (fractional > max) return t('signed_in.expenses.amount_max', { maxAmount: format(max) });
  if (fractional < -max) return atLeast(-max);
  if (Math.abs(fractional) < currency.smallest_denomination) {
    return atLeast(currency.smallest_denomination);
  }
}
