import type { Amount } from '@/api/records/amount';
import type { MemberTotal } from '@/api/records/balances';

/** The expenses that a member paid, less the incomes they received. */
export const spentBy = ({ member_total: totals }: MemberTotal): Amount => ({
  fractional: totals.expense_total.fractional - totals.income_received_total.fractional,
  currency: totals.expense_total.currency,
});

/** In minor units: positive when the member gets money back, negative when they owe. */
export const balanceOf = ({ member_total }: MemberTotal) => member_total.balance_total.fractional;

export const memberIdOf = ({ member_total }: MemberTotal) => member_total.member.id;

export const positiveOnTopSortOrder = (a: MemberTotal, b: MemberTotal) =>
  balanceOf(b) - balanceOf(a);

export const negativeOnTopSortOrder = (a: MemberTotal, b: MemberTotal) =>
  balanceOf(a) - balanceOf(b);
