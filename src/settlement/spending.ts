import { sumBy } from 'es-toolkit/math';
import type { ListSettlement } from '@/api/records/balances';
import type { SettledMemberInstanceContainer } from '@/api/records/members';
import type { PlainKey } from '@/localisation/keys';
import { ownMemberInstance } from './commitments';

type SettledMember = SettledMemberInstanceContainer['member_instance'];

const spentBy = ({ expenses_total, incomes_received_total }: SettledMember) =>
  expenses_total.fractional - incomes_received_total.fractional;

const costsOf = ({ costs_total, incomes_shared_total }: SettledMember) =>
  costs_total.fractional - incomes_shared_total.fractional;

/** What all members and the user spent, in minor units. Empty without expenses and incomes. */
export function spendingIn(
  settlement: ListSettlement,
  userId: string,
): { label: PlainKey; fractional: number }[] {
  const members = settlement.settle.member_instances.map(({ member_instance }) => member_instance);
  const hasSpending = members.some(
    (member) =>
      member.expenses_total.fractional > 0 || member.incomes_received_total.fractional > 0,
  );
  if (!hasSpending) return [];

  const own = ownMemberInstance(settlement, userId);
  const total = {
    label: 'signed_in.settlements.total_spent',
    fractional: sumBy(members, spentBy),
  } as const;
  if (!own) return [total];
  return [
    total,
    { label: 'signed_in.settlements.spent_by_you', fractional: spentBy(own) },
    { label: 'signed_in.settlements.your_total_costs', fractional: costsOf(own) },
  ];
}
