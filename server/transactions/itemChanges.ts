import { z } from 'zod';
import type { ListItem } from '@/api/records/listItems';
import type { User } from '@/api/records/users';
import { forbid, refuse } from '../http/refusal';
import { requireMember } from '../lists/access';
import { logNewItem, touch } from '../lists/activities';
import { balancedMembers } from '../settlement/totals';
import type { Database } from '../store/database';
import type { Table } from '../store/table';
import { isChangeable, peopleIn } from './items';

const amount = z.object({
  fractional: z.int('Please enter an amount.'),
  currency: z.string().length(3),
});

/** The fields that the app sends for every kind of item. */
export const itemFields = z.object({
  id: z.string().min(1).max(64),
  category: z.object({ id: z.int(), category_source: z.string().nullable() }).nullish(),
  name: z.string().max(255, 'The description should not have more than 255 characters.'),
  source_amount: amount,
  amount,
  exchange_rate: z.number().positive().transform(String),
});
export const day = z.iso.date('This is not a date.');

export function addItem<T extends ListItem>(database: Database, table: Table<T>, item: T) {
  const { expenses, incomes, listPayments } = database;
  if ([expenses, incomes, listPayments].some((kind) => kind.find(item.id))) {
    refuse('id', 'This transaction exists already.');
  }
  storeItem(database, table, item);
  // A transfer that awaits its payment is logged once that has arrived.
  if (!('state' in item && item.state === 'unpaid')) logNewItem(database, item);
  return item;
}

export function storeItem<T extends ListItem>(database: Database, table: Table<T>, item: T) {
  const { amount, source_amount, list_id } = item;
  const { currency } = database.lists.get(list_id);
  if (!amount.fractional || !source_amount.fractional) refuse('amount', 'Please enter an amount.');
  if (amount.currency !== currency) refuse('amount', `This list is kept in ${currency}.`);
  if (source_amount.currency === currency && source_amount.fractional !== amount.fractional) {
    refuse('amount', 'The amount differs from the one that was entered.');
  }
  const members = new Set(balancedMembers(database, list_id).map(({ id }) => id));
  if (!peopleIn(item).every((id) => members.has(id))) {
    refuse('base', 'Somebody in this transaction is not on the list.');
  }
  touch(database, list_id);
  return table.put(item);
}

export function requireChangeable<T extends ListItem>(
  database: Database,
  user: User,
  table: Table<T>,
  id: string,
) {
  const item = table.get(id);
  requireMember(database, user, item.list_id);
  if (!isChangeable(database, item)) forbid('This transaction can no longer be changed.');
  return item;
}
