import { markStale } from '../slices/localSync';
import { removePaginationMetadataId } from '../slices/metadata';
import type { AppThunk } from '../types';
import { syncKeyForListBalance, syncKeyForListItems, syncKeyForLists } from './syncKeys';

/** The sync keys of the two list overviews: active lists and archived lists. */
export const LISTS_VIEW = syncKeyForLists({ archived: false });
export const ARCHIVED_LISTS_VIEW = syncKeyForLists({ archived: true });

const VIEWS = [LISTS_VIEW, ARCHIVED_LISTS_VIEW];

/** Makes every screen refetch what a new, changed or deleted transaction of this list affects. */
export const markListChanged = (listId: string) =>
  markStale(...VIEWS, syncKeyForListItems(listId), syncKeyForListBalance(listId));

/**
 * Removes a list that the user archived, unarchived or left from both views and marks them stale.
 * Clears their ETag cache too: after a 304 the store could be missing lists.
 */
export const removeListFromViews =
  (listId: string): AppThunk<void> =>
  (dispatch, _getState, { api }) => {
    // Somebody else may have removed the user, which is no change of this app.
    api.overtakeReads();
    dispatch(removePaginationMetadataId({ keys: VIEWS, id: listId }));
    dispatch(markStale(...VIEWS));
    for (const key of VIEWS) api.clearCache(key);
  };
