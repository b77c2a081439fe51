import { createSelector, weakMapMemoize } from '@reduxjs/toolkit';
import type { ListItemContainer, ListSearchListItemContainer } from '@/api/records/listItems';
import { EMPTY_ARRAY } from '@/state/emptyValues';
import { selectAllListSearchListItems } from '@/state/slices/listSearchListItems';
import { getListItem, isBrokenOffTransfer } from '@/state/transactions/listItemRecords';
import { transformListItemContainersToListItemSections } from '@/state/transactions/listItemSections';
import { listQueueItemsSelector } from '@/state/transactions/listItemSelectors';
import { getListItemsWithQueue } from '@/state/transactions/listItemsWithQueue';
import { getListSearchListItem } from '@/state/transactions/listSearchRecords';
import type { RootState } from '@/state/types';
import { storedListItemSelector } from '@/transactions/selectors';

// Memoised, so that a new page doesn't redraw the rows of earlier ones.
const asListItem = weakMapMemoize(
  (result: ListSearchListItemContainer): ListItemContainer => ({ ...result, permissions: {} }),
);

/**
 * The results in the server's order, under their headings. Items changed since are shown as stored,
 * and with the user's queued edits.
 */
export const selectListSearchListItems = createSelector(
  [
    selectAllListSearchListItems,
    ({ listItems }: RootState) => listItems,
    (state: RootState, listId: string) =>
      listQueueItemsSelector(state, listId, state.user.id).edits,
  ],
  (results, listItems, edits) => {
    const newest = results.map((result) => {
      const { list_id, id, updated_at } = getListSearchListItem(result);
      const stored = storedListItemSelector({ listItems }, list_id, id);
      const isNewer = stored && getListItem(stored).updated_at > updated_at;
      return isNewer ? stored : asListItem(result);
    });
    return transformListItemContainersToListItemSections(
      getListItemsWithQueue(newest, EMPTY_ARRAY, edits),
    );
  },
);

/** How many of the results are left out of the rows, though the server has counted them. */
export const hiddenResultsSelector = createSelector(
  [selectAllListSearchListItems],
  (results) => results.filter(isBrokenOffTransfer).length,
);
