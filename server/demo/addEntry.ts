/*
 * Books one demo entry in its list as a money transfer, an income or an expense, told apart by the
 * name keys that the entry has. Id, amount and time are worked out once for all three kinds, and
 * only incomes and expenses get shares. The list must be stored beforehand, because its id and
 * currency are read here.
 */
import { format } from 'date-fns/format';
import { logNewItem } from '../lists/activities';
import type { Database } from '../store/database';
import { divide } from '../store/divide';
import { makeExpense, makeIncome, makeListPayment } from '../store/records';
import { DAY, now } from '../store/time';
import { exchange } from '../transactions/exchangeRates';
import { toShares } from '../transactions/shares';
import { idOf } from './idOf';
import type { DemoEntry, DemoList } from './lists';

export function addEntry(database: Database, demo: DemoList, entry: DemoEntry) {
  const memberId = (name: string) => idOf(demo.name, name);
  // Between 5 and 94 minutes, so even an entry of today lies in the past and entries of one day
  // spread out: 6385 % 90 is 85, which makes 90 minutes.
  const minutes = 5 + (entry.cents % 90);
  const time = now() - entry.daysAgo * DAY - minutes * 60;
  // Times are kept in seconds, while date-fns expects milliseconds.
  const day = format(time * 1000, 'yyyy-MM-dd');
  const { id: list_id, currency } = database.lists.get(idOf(demo.name));
  const fields = {
    id: idOf(demo.name, entry.name, String(entry.daysAgo)),
    list_id,
    name: entry.name,
    category: entry.category ? { id: entry.category, category_source: 'suggested' } : null,
    ...exchange({ fractional: entry.cents, currency: entry.currency ?? currency }, currency),
    created_at: time,
    updated_at: time,
  };
  if ('from' in entry) {
    const people = { payer_id: memberId(entry.from), beneficiary_id: memberId(entry.to) };
    const dates = { payed_on: day, marked_as_paid_at: time };
    const payment = makeListPayment({ ...fields, ...people, ...dates });
    logNewItem(database, database.listPayments.put(payment), time);
    return;
  }

  const shares = sharesOf(demo, entry, fields);
  if ('receiver' in entry) {
    const received_by_id = memberId(entry.receiver);
    const income = makeIncome({ ...fields, shares, received_by_id, received_on: day });
    logNewItem(database, database.incomes.put(income), time);
  } else {
    const payed_by_id = memberId(entry.payer);
    const expense = makeExpense({ ...fields, shares, payed_by_id, payed_on: day });
    logNewItem(database, database.expenses.put(expense), time);
  }
}

function sharesOf(
  { people, guests = {}, name: list }: DemoList,
  { cents, parts }: DemoEntry,
  amounts: ReturnType<typeof exchange>,
) {
  const everybody = [...people, ...Object.keys(guests)].map((name) => [name, 1] as const);
  // With parts, members who are not named get no share at all; without them everybody weighs 1,
  // people before guests.
  const weights = parts ? Object.entries(parts) : everybody;
  const divided = divide(
    cents,
    weights.map(([, weight]) => weight),
  );
  // The divided amounts are matched to the members by position, so both must come from the same
  // weights array.
  const attributes = weights.map(([name, multiplier], index) => ({
    member_id: idOf(list, name),
    meta: { type: 'factor' as const, multiplier },
    source_amount: { fractional: divided[index] ?? 0 },
  }));
  return toShares(attributes, amounts);
}
