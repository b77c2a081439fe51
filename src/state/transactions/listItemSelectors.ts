import { weakMapMemoize } from '@reduxjs/toolkit';
import type { ListItemContainer } from '@/api/records/listItems';
import { EMPTY_ARRAY, EMPTY_OBJECT } from '../emptyValues';
import { getPaginationMetadata, type PaginationMetadata } from '../slices/metadata';
import type { RootState } from '../types';
import { sortListItems } from './listItemOrder';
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
    queueItems: QueueListItemRequest[],
    edits: ListQueueEdit[],
  ) =>
    transformListItemContainersToListItemSections(
      sortListItems(
        getListItemsWithQueue(
          ids.flatMap((id) => items[id] ?? []),
          queueItems,
          edits,
        ),
      ),
    ),
);

/** The rows of a list's unsettled items: stored and queued items under headings, the latest first. */
export function getListItemContainersSelector(state: RootState, listId: string, userId: string) {
  const { unsettled, unsettled_ids: ids } = state.listItems.data[listId] ?? {};
  const { queueItems, edits } = listQueueItemsSelector(state, listId, userId);
  return sectionsOf(unsettled ?? EMPTY_OBJECT, ids ?? EMPTY_ARRAY, queueItems, edits);
}

const idsOn = weakMapMemoize((pages: PaginationMetadata['pages']) =>
  pages.flatMap((ids) => ids ?? []),
);

/**
 * The rows of the settled items on the pages of this sync key. Other screens store settled items of
 * the list too, which would leave gaps between them.
 */
export function settledItemSectionsSelector(
  state: RootState,
  listId: string,
  userId: string,
  key: string,
) {
  const { settled } = state.listItems.data[listId] ?? {};
  const { edits } = listQueueItemsSelector(state, listId, userId);
  const ids = idsOn(getPaginationMetadata(state, key).pages);
  // An item that the server doesn't have yet can't be settled.
  return sectionsOf(settled ?? EMPTY_OBJECT, ids, EMPTY_ARRAY, edits);
}
