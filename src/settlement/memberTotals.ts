import type { Amount } from '@/api/records/amount';
import type { MemberTotal } from '@/api/records/balances';

/** The expenses that a member paid, less the incomes they received. */
export const spentBy = ({ member_total: totals }: MemberTotal): Amount => ({
  fractional: totals.expense_total.fractional - totals.income_received_total.fractional,
  currency: totals.expense_total.currency,
});
