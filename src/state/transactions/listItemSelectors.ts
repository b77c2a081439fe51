import { weakMapMemoize } from '@reduxjs/toolkit';
import type { ListItemContainer } from '@/api/records/listItems';
import { EMPTY_ARRAY, EMPTY_OBJECT } from '../emptyValues';
import type { RootState } from '../types';
import { sortListItems } from './listItemOrder';
import { getListItem } from './listItemRecords';
import { transformListItemContainersToListItemSections } from './listItemSections';
import { getListItemsWithQueue } from './listItemsWithQueue';
import type { ListQueue } from './listQueue';
import type { ListQueueEdit, QueueListItemRequest } from './queueEntries';
import { type ListQueueItem, QueueListItemState } from './queueItem';

const queueOf = weakMapMemoize(
  ({ incomes, expenses, list_payments, edits }: ListQueue, listId: string, userId: string) => {
    const isOwn = (entry: ListQueueItem) =>
      entry.list_id === listId &&
      entry.user_id === userId &&
      entry.status !== QueueListItemState.Deleted &&
      entry.status !== QueueListItemState.Void;
    // A stable empty array, so that entries queued for other lists don't recompute these rows.
    const own = <Entry extends ListQueueItem>(entries: Entry[]): Entry[] =>
      entries.some(isOwn) ? entries.filter(isOwn) : EMPTY_ARRAY;
    return {
      queueItems: own<QueueListItemRequest>([...incomes, ...expenses, ...list_payments]),
      edits: own(edits),
    };
  },
);

/** One user's queue entries that a list shows: new transactions in sending order, and edits. */
export const listQueueItemsSelector = (state: RootState, listId: string, userId: string) =>
  queueOf(state.listQueue, listId, userId);

const sectionsOf = weakMapMemoize(
  (
    items: Record<string, ListItemContainer>,
    ids: string[],
    settleId: string | undefined,
    queueItems: QueueListItemRequest[],
    edits: ListQueueEdit[],
  ) => {
    const stored = ids.map((id) => items[id] as ListItemContainer);
    const asked = settleId
      ? stored.filter((one) => getListItem(one).settle_id === settleId)
      : stored;
    return transformListItemContainersToListItemSections(
      sortListItems(getListItemsWithQueue(asked, queueItems, edits)),
    );
  },
);

/**
 * The rows of a list's settled or unsettled items, optionally of one settlement only: stored and
 * queued items under headings, the latest day first.
 */
export function getListItemContainersSelector(
  state: RootState,
  listId: string,
  settled: boolean,
  userId: string,
  settleId?: string,
) {
  const entry = state.listItems.data[listId];
  const side = settled ? 'settled' : 'unsettled';
  const { queueItems, edits } = listQueueItemsSelector(state, listId, userId);
  return sectionsOf(
    entry?.[side] ?? EMPTY_OBJECT,
    entry?.[`${side}_ids`] ?? EMPTY_ARRAY,
    settleId,
    // An item that the server doesn't have yet can't be settled.
    settled ? EMPTY_ARRAY : queueItems,
    edits,
  );
}
