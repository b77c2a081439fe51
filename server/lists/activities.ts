/*
 * Keeps the log of what happened on a list and the time at which the list last changed. Other
 * modules pass an activity without its time to logActivity, which stores it and touches the list
 * in one go. New and edited transactions are first turned into an activity that copies the names
 * and amounts of that moment. Reading goes the other way: latestActivity hands the last stored
 * entry to the list's view.
 */
import { randomUUID } from 'node:crypto';
import type { ListItem } from '@/api/records/listItems';
import type { ListActivity, ListActor } from '@/api/records/lists';
import type { User } from '@/api/records/users';
import type { Database } from '../store/database';
import { now } from '../store/time';
import { isExpense, isIncome } from '../transactions/items';
import { requireMember } from './access';

/**
 * The conditional type applies Omit to each activity type separately. A plain Omit on the union
 * would keep just the shared keys and lose the link between `type` and `data`.
 */
type Untimed<Activity> = Activity extends ListActivity ? Omit<Activity, 'created_at'> : never;

/**
 * Stores an activity and marks the list as changed at the same `time`. Pass `itemId` for a
 * transaction, since forgetActivities finds the rows by it.
 */
export function logActivity(
  database: Database,
  listId: string,
  activity: Untimed<ListActivity>,
  { itemId = null, time = now() }: { itemId?: string | null; time?: number } = {},
) {
  database.activities.put({
    id: randomUUID(),
    list_id: listId,
    item_id: itemId,
    activity: { ...activity, created_at: time },
  });
  touch(database, listId, time);
}

/**
 * Sets the time by which the overview of lists is sorted, newest first. Call it directly for
 * changes that log no activity.
 */
export const touch = (database: Database, listId: string, time = now()) =>
  database.lists.change(listId, { modified_at: time });

/**
 * Takes the last row in stored order without comparing times, so an activity logged with an older
 * `time` still counts as the latest.
 */
export function latestActivity(database: Database, listId: string) {
  const activity = database.activities.where((row) => row.list_id === listId).at(-1)?.activity;
  return activity ? { activity } : null;
}

/**
 * Copies the nickname, so a later rename doesn't alter activities that were logged before. It also
 * works for a removed member, whose record is kept.
 */
export function actor(database: Database, memberId: string): ListActor {
  const { user_id, nickname } = database.members.get(memberId);
  return { user_id, nickname };
}

/**
 * Once an item's rows are gone, latestActivity falls back to the one before them. The list's
 * modified_at stays as it is.
 */
export function forgetActivities(database: Database, itemId: string) {
  for (const { id } of database.activities.where(({ item_id }) => item_id === itemId)) {
    database.activities.delete(id);
  }
}

/** Logs a new transaction as the list's latest activity. */
export const logNewItem = (database: Database, item: ListItem, time = now()) =>
  logActivity(database, item.list_id, newItemActivity(database, item), { itemId: item.id, time });

/** Logs the edit of an expense or income as the list's latest activity. */
export function logChangedItem(
  database: Database,
  user: User,
  type: 'edit_expense' | 'edit_income',
  { id, list_id, name }: ListItem,
) {
  // The actor is the user who edits, who may be someone other than the payer or receiver.
  const { user_id, nickname } = requireMember(database, user, list_id);
  const data = { actor: { user_id, nickname }, list_item: { description: name } };
  logActivity(database, list_id, { type, data }, { itemId: id });
}

function newItemActivity(database: Database, item: ListItem): Untimed<ListActivity> {
  const summary = {
    amount: item.amount,
    source_amount: item.source_amount,
    list_item: { description: item.name },
  };
  if (isExpense(item)) {
    return { type: 'add_expense', data: { payer: actor(database, item.payed_by_id), ...summary } };
  }
  if (isIncome(item)) {
    const receiver = actor(database, item.received_by_id);
    return { type: 'add_income', data: { receiver, ...summary } };
  }
  // An item that is neither an expense nor an income is a payment between two members.
  const payer = actor(database, item.payer_id);
  const beneficiary = actor(database, item.beneficiary_id);
  return { type: 'add_list_payment', data: { payer, beneficiary, ...summary } };
}
