import { createSelector, weakMapMemoize } from '@reduxjs/toolkit';
import type { ListItemContainer, ListSearchListItemContainer } from '@/api/records/listItems';
import { selectAllListSearchListItems } from '@/state/slices/listSearchListItems';
import { getListItem, isBrokenOffTransfer } from '@/state/transactions/listItemRecords';
import { transformListItemContainersToListItemSections } from '@/state/transactions/listItemSections';
import { getListSearchListItem } from '@/state/transactions/listSearchRecords';
import type { RootState } from '@/state/types';
import { storedListItemSelector } from '@/transactions/selectors';

// Memoised, so that a new page doesn't redraw the rows of earlier ones.
const asListItem = weakMapMemoize(
  (result: ListSearchListItemContainer): ListItemContainer => ({ ...result, permissions: {} }),
);

/** The results in the server's order, under their headings. Items changed since are shown as stored. */
export const selectListSearchListItems = createSelector(
  [selectAllListSearchListItems, ({ listItems }: RootState) => listItems],
  (results, listItems) =>
    transformListItemContainersToListItemSections(
      results.map((result) => {
        const { list_id, id, updated_at } = getListSearchListItem(result);
        const stored = storedListItemSelector({ listItems }, list_id, id);
        const isNewer = stored && getListItem(stored).updated_at > updated_at;
        return isNewer ? stored : asListItem(result);
      }),
    ),
);

/** How many of the results are left out of the rows, though the server has counted them. */
export const hiddenResultsSelector = createSelector(
  [selectAllListSearchListItems],
  (results) => results.filter(isBrokenOffTransfer).length,
);
