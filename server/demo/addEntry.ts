import { format } from 'date-fns';
import { makeExpense, makeIncome, makeListPayment } from '@/testing/records';
import { DAY } from '../accounts';
import { actor, itemSummary, logActivity } from '../activities';
import { now } from '../context';
import type { Database } from '../database';
import { divide } from '../divide';
import { exchange } from '../exchangeRates';
import { toShares } from '../shares';
import { idOf } from './idOf';
import type { DemoEntry, DemoList } from './lists';

export function addEntry(database: Database, demo: DemoList, entry: DemoEntry) {
  const memberId = (name: string) => idOf(demo.name, name);
  const minutes = 5 + (entry.cents % 90);
  const time = now() - entry.daysAgo * DAY - minutes * 60;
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
  const options = { itemId: fields.id, time };

  if ('from' in entry) {
    const people = { payer_id: memberId(entry.from), beneficiary_id: memberId(entry.to) };
    const payment = makeListPayment({
      ...fields,
      ...people,
      payed_on: day,
      marked_as_paid_at: time,
    });
    database.listPayments.put(payment);
    const data = {
      payer: actor(database, payment.payer_id),
      beneficiary: actor(database, payment.beneficiary_id),
      ...itemSummary(payment),
    };
    logActivity(database, list_id, { type: 'add_list_payment', data }, options);
    return;
  }

  const shares = sharesOf(demo, entry, fields);
  if ('receiver' in entry) {
    const received_by_id = memberId(entry.receiver);
    const income = makeIncome({ ...fields, shares, received_by_id, received_on: day });
    database.incomes.put(income);
    const data = { receiver: actor(database, received_by_id), ...itemSummary(income) };
    logActivity(database, list_id, { type: 'add_income', data }, options);
  } else {
    const payed_by_id = memberId(entry.payer);
    const expense = makeExpense({ ...fields, shares, payed_by_id, payed_on: day });
    database.expenses.put(expense);
    const data = { payer: actor(database, payed_by_id), ...itemSummary(expense) };
    logActivity(database, list_id, { type: 'add_expense', data }, options);
  }
}

function sharesOf(
  { people, guests = {}, name: list }: DemoList,
  { cents, parts }: DemoEntry,
  amounts: ReturnType<typeof exchange>,
) {
  const everybody = [...people, ...Object.keys(guests)].map((name) => [name, 1] as const);
  const weights = parts ? Object.entries(parts) : everybody;
  const divided = divide(
    cents,
    weights.map(([, weight]) => weight),
  );
  const attributes = weights.map(([name, multiplier], index) => ({
    member_id: idOf(list, name),
    meta: { type: 'factor' as const, multiplier },
    source_amount: { fractional: divided[index] ?? 0 },
  }));
  return toShares(attributes, amounts);
}
