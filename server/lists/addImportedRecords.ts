/*
 * Turns the rows of an export into expenses and list payments. The names in the file are first
 * resolved to member ids, in column order, because a row's effects are matched to people by
 * position. Then paymentsOf splits each row by payer, and each resulting payment is converted to
 * the list's currency and stored. The list is touched once at the end.
 */
import { sumBy } from 'es-toolkit/math';
import type { Database } from '../store/database';
import { divide } from '../store/divide';
import { makeExpense, makeListPayment, makeMember } from '../store/records';
import { now } from '../store/time';
import { exchange } from '../transactions/exchangeRates';
import { toShares } from '../transactions/shares';
import { touch } from './activities';
import type { Export, ExportedRow } from './readExport';

/** Adds a file's transactions, and a member for each name that `mapping` has no member id for. */
export function addImportedRecords(
  database: Database,
  listId: string,
  { names, rows }: Export,
  mapping: Map<string, string>,
) {
  const { currency } = database.lists.get(listId);
  const addMember = (nickname: string) =>
    database.members.put(makeMember({ list_id: listId, nickname, created_at: now() })).id;
  // An empty name stays an empty id and adds no member, which keeps the positions equal to those
  // in `effects`.
  const memberIds = names.map((name) => name && (mapping.get(name) ?? addMember(name)));

  for (const row of rows) {
    for (const { payerId, parts } of paymentsOf(row, memberIds)) {
      // The payment's amount is the sum of its parts, so the shares add up to it.
      const paid = { fractional: sumBy(parts, (part) => part.fractional), currency: row.currency };
      const fields = {
        list_id: listId,
        name: row.name,
        payed_on: row.day,
        ...exchange(paid, currency),
        created_at: now(),
        updated_at: now(),
      };
      const [receiver] = parts;
      // A list payment has one beneficiary. A transfer with several receivers is stored as an
      // expense, which can have several shares.
      if (row.isTransfer && receiver && parts.length === 1) {
        const people = { payer_id: payerId, beneficiary_id: receiver.memberId };
        database.listPayments.put(
          makeListPayment({ ...fields, ...people, marked_as_paid_at: now() }),
        );
      } else {
        const shares = toShares(parts.map(exactShare), fields);
        database.expenses.put(makeExpense({ ...fields, payed_by_id: payerId, shares }));
      }
    }
  }
  // No activity is logged for imported rows; the list just moves up in the overview.
  touch(database, listId);
}

/**
 * What one member bears of a payment, in the currency of the row.
 */
type Part = { memberId: string; fractional: number };

/**
 * An expense has one payer, so a row becomes one payment for each person who gains by it. The file
 * doesn't say whose own share the rest of the cost is; it goes to the first of them.
 */
function paymentsOf({ cost, effects }: ExportedRow, memberIds: string[]) {
  // A positive effect means that the person paid more than their own share, a negative one that
  // they owe.
  const people = memberIds.map((memberId, index) => ({ memberId, effect: effects[index] ?? 0 }));
  const payers = people.filter(({ effect }) => effect > 0);
  // With a cost of 10001 and effects of 2001, 1333 and -3334, the payers gain 3334 together, so
  // 6667 is left as their own share.
  const ownShare = cost - sumBy(payers, ({ effect }) => effect);
  let debts = effects.map((effect) => Math.max(0, -effect));

  return payers.map(({ memberId: payerId, effect }, position) => {
    const owed = divide(effect, debts);
    // Takes off what this payer has been assigned, so the next one gets the remainder: 3334 - 2001
    // leaves 1333, just what the second payer gains.
    debts = debts.map((debt, index) => debt - (owed[index] ?? 0));
    const parts: Part[] = memberIds.map((memberId, index) => ({
      memberId,
      fractional: memberId === payerId && position === 0 ? ownShare : (owed[index] ?? 0),
    }));
    // Drops people who bear nothing, which also lets a transfer to one person end up with a single
    // part.
    return { payerId, parts: parts.filter(({ fractional }) => fractional > 0) };
  });
}

const exactShare = ({ memberId, fractional }: Part) => ({
  member_id: memberId,
  meta: { type: 'exact' as const, multiplier: 0 },
  source_amount: { fractional },
});
