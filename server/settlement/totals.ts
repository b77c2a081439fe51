import type { ListCommitment } from '@/api/records/balances';
import type { ListItem, ShareContainer } from '@/api/records/listItems';
import type { Database } from '../store/database';

export const ZERO = {
  balance: 0,
  expense: 0,
  cost: 0,
  income_received: 0,
  income_shared: 0,
  payments_paid: 0,
  payments_received: 0,
};
type Totals = typeof ZERO;

/** Whether an item is neither deleted nor settled. */
export const isOpen = (listId: string) => (item: ListItem) =>
  item.list_id === listId && item.status === 'active' && !item.settle_id;

/** Whether an open item counts towards the list's balances. A transfer does once it is paid. */
export const isCounted = (listId: string) => (item: ListItem) =>
  isOpen(listId)(item) && (!('state' in item) || item.state === 'marked' || item.state === 'paid');

/** Each member's totals in minor units, by member id. A list's balances add up to zero. */
export function totalsOf(database: Database, listId: string) {
  const totals = new Map<string, Totals>();
  const add = (memberId: string, name: keyof Totals, amount: number, sign: 1 | -1) => {
    const before = totals.get(memberId) ?? ZERO;
    totals.set(memberId, {
      ...before,
      [name]: before[name] + amount,
      balance: before.balance + sign * amount,
    });
  };
  const addShares = (shares: ShareContainer[], name: keyof Totals, sign: 1 | -1) => {
    for (const { share } of shares) add(share.member_id, name, share.amount.fractional, sign);
  };

  for (const { payed_by_id, amount, shares } of database.expenses.where(isCounted(listId))) {
    add(payed_by_id, 'expense', amount.fractional, 1);
    addShares(shares, 'cost', -1);
  }
  for (const { received_by_id, amount, shares } of database.incomes.where(isCounted(listId))) {
    add(received_by_id, 'income_received', amount.fractional, -1);
    addShares(shares, 'income_shared', 1);
  }
  for (const payment of database.listPayments.where(isCounted(listId))) {
    add(payment.payer_id, 'payments_paid', payment.amount.fractional, 1);
    add(payment.beneficiary_id, 'payments_received', payment.amount.fractional, -1);
  }
  return totals;
}

/**
 * The list's members, and removed ones whose balance isn't zero, because they have paid a request
 * since. Without them the balances wouldn't add up to zero.
 */
export function balancedMembers(database: Database, listId: string) {
  const totals = totalsOf(database, listId);
  return database.members.where(
    ({ id, list_id, deleted_at }) =>
      list_id === listId && (!deleted_at || Boolean(totals.get(id)?.balance)),
  );
}

/** Greedy: the largest debtor pays the largest creditor, until all balances are zero. */
export function commitmentsOf(database: Database, listId: string): ListCommitment[] {
  const { currency } = database.lists.get(listId);
  const balances = [...totalsOf(database, listId)].map(([id, { balance }]) => ({ id, balance }));
  const commitments: ListCommitment[] = [];
  for (;;) {
    balances.sort((a, b) => a.balance - b.balance);
    const [payer] = balances;
    const beneficiary = balances.at(-1);
    if (!payer || !beneficiary || payer.balance >= 0 || beneficiary.balance <= 0) {
      return commitments;
    }

    const fractional = Math.min(-payer.balance, beneficiary.balance);
    payer.balance += fractional;
    beneficiary.balance -= fractional;
    commitments.push({
      list_commitment: {
        payer_id: payer.id,
        beneficiary_id: beneficiary.id,
        amount: { fractional, currency },
      },
    });
  }
}
