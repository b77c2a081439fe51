import { randomUUID } from 'node:crypto';
import type { ListItem } from '@/api/records/listItems';
import type { ListActivity, ListActor } from '@/api/records/lists';
import { now } from './context';
import type { Database } from './database';

export type LoggedActivity = {
  id: string;
  list_id: string;
  /** Deleting the item also takes back what the list says about it. */
  item_id: string | null;
  activity: ListActivity;
};

type Untimed<Activity> = Activity extends ListActivity ? Omit<Activity, 'created_at'> : never;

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

export const touch = (database: Database, listId: string, time = now()) =>
  database.lists.change(listId, { modified_at: time });

export function latestActivity(database: Database, listId: string) {
  const activity = database.activities.where((row) => row.list_id === listId).at(-1)?.activity;
  return activity ? { activity } : null;
}

export function actor(database: Database, memberId: string): ListActor {
  const { user_id, nickname } = database.members.get(memberId);
  return { user_id, nickname };
}

export function forgetActivities(database: Database, itemId: string) {
  for (const { id } of database.activities.where(({ item_id }) => item_id === itemId)) {
    database.activities.delete(id);
  }
}

/** What the list says about a new transaction. */
export const itemSummary = ({ name, amount, source_amount }: ListItem) => ({
  amount,
  source_amount,
  list_item: { description: name },
});
