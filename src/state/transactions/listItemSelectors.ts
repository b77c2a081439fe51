import { weakMapMemoize } from '@reduxjs/toolkit';
import type { ListItemSortType, SortingFieldSort } from '@/api/entities/enumerations';
import type { ListItemContainer } from '@/api/records/listItems';
import { EMPTY_ARRAY } from '../emptyValues';
import type { RootState } from '../types';
import { compareListItemByListItemTypes, getListItemValueBySortType } from './listItemOrder';
import { getListItem, getListItemDates, isListItemWithSettle } from './listItemRecords';
import { transformListItemContainersToListItemSections } from './listItemSections';
import { getListItemsWithQueue } from './listItemsWithQueue';
import type { ListQueue } from './listQueue';
import {
  type ListQueueEdit,
  type ListQueueItem,
  type QueueListItemRequest,
  QueueListItemState,
} from './queueEntries';

const queueOf = weakMapMemoize(
  ({ incomes, expenses, list_payments, edits }: ListQueue, listId: string, userId: string) => {
    const isOwn = (entry: ListQueueItem) =>
      entry.list_id === listId &&
      entry.user_id === userId &&
      entry.status !== QueueListItemState.Deleted;
    // A stable empty array, so that entries queued for other lists don't recompute these rows.
    const own = <Entry extends ListQueueItem>(entries: Entry[]): Entry[] =>
      entries.some(isOwn) ? entries.filter(isOwn) : EMPTY_ARRAY;
    return {
      queueItems: own<QueueListItemRequest>([...incomes, ...expenses, ...list_payments]),
      edits: own(edits),
    };
  },
);

/** One user's queue entries for a list: new transactions in sending order, and edits. */
export const listQueueItemsSelector = (state: RootState, listId: string, userId: string) =>
  queueOf(state.listQueue, listId, userId);

const sorted = weakMapMemoize(
  (
    items: Record<string, ListItemContainer>,
    ids: string[],
    settleId: string | undefined,
    sorters: ListItemSortType[],
    order: SortingFieldSort,
  ) =>
    ids
      .map((id) => items[id] as ListItemContainer)
      .filter((container) => {
        const item = getListItem(container);
        return !settleId || (isListItemWithSettle(item) && item.settle_id === settleId);
      })
      .sort(compareListItemByListItemTypes(sorters, order, getListItemValueBySortType)),
);

/** A list's stored settled or unsettled items, optionally of one settlement only. */
export function getListItemContainersSortedSelector(
  state: RootState,
  listId: string,
  settled: boolean,
  settleId: string | undefined,
  sorters: ListItemSortType[],
  order: SortingFieldSort,
): ListItemContainer[] {
  const entry = state.listItems.data[listId];
  if (!entry) return EMPTY_ARRAY;
  return settled
    ? sorted(entry.settled, entry.settled_ids, settleId, sorters, order)
    : sorted(entry.unsettled, entry.unsettled_ids, settleId, sorters, order);
}

const sections = weakMapMemoize(
  (containers: ListItemContainer[], queueItems: QueueListItemRequest[], edits: ListQueueEdit[]) =>
    transformListItemContainersToListItemSections(
      getListItemsWithQueue(containers, queueItems, edits, true),
      getListItem,
      getListItemDates,
    ),
);

/** The rows of a list's screen: stored and queued items under headings, the latest day first. */
export function getListItemContainersSelector(
  state: RootState,
  listId: string,
  settled: boolean,
  settleId: string | undefined,
  sorters: ListItemSortType[],
  order: SortingFieldSort,
  userId: string,
) {
  const { queueItems, edits } = listQueueItemsSelector(state, listId, userId);
  return sections(
    getListItemContainersSortedSelector(state, listId, settled, settleId, sorters, order),
    queueItems,
    edits,
  );
}
