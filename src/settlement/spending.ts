import { sumBy } from 'es-toolkit/math';
import type { Amount } from '@/api/records/amount';
import type { ListSettlement } from '@/api/records/balances';
import type { SettledMemberInstanceContainer } from '@/api/records/members';
import type { PlainKey } from '@/localisation/keys';
import { ownMemberInstance } from './commitments';

type SettledMember = SettledMemberInstanceContainer['member_instance'];

const fractionalOf = (total?: Amount) => total?.fractional ?? 0;

const spentBy = ({ expenses_total, incomes_received_total }: SettledMember) =>
  fractionalOf(expenses_total) - fractionalOf(incomes_received_total);

const costsOf = ({ costs_total, incomes_shared_total }: SettledMember) =>
  fractionalOf(costs_total) - fractionalOf(incomes_shared_total);

/** What all members and the user spent, in minor units. Empty without expenses and incomes. */
export function spendingIn(
  settlement: ListSettlement,
  userId: string,
): { label: PlainKey; fractional: number }[] {
  const members = settlement.settle.member_instances.map(({ member_instance }) => member_instance);
  const hasSpending = members.some(
    ({ expenses_total, incomes_received_total }) =>
      fractionalOf(expenses_total) > 0 || fractionalOf(incomes_received_total) > 0,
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
