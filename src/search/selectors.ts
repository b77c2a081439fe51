import { createSelector, weakMapMemoize } from '@reduxjs/toolkit';
import type { ListItemContainer, ListSearchListItemContainer } from '@/api/records/listItems';
import { selectAllListSearchListItems } from '@/state/slices/listSearchListItems';
import { transformListItemContainersToListItemSections } from '@/state/transactions/listItemSections';

// Memoised, so that a new page doesn't redraw the rows of earlier ones.
const asListItem = weakMapMemoize(
  (result: ListSearchListItemContainer): ListItemContainer => ({ ...result, permissions: {} }),
);

/** The results in the server's order, under their headings. */
export const selectListSearchListItems = createSelector([selectAllListSearchListItems], (results) =>
  transformListItemContainersToListItemSections(results.map((result) => asListItem(result))),
);
