import { deleteListMembersForList } from '../slices/listMembers';
import { deleteList } from '../slices/lists';
import { markStale, updateData } from '../slices/localSync';
import { removePaginationMetadataId } from '../slices/metadata';
import { deleteListItemsForList } from '../transactions/listItems';
import type { AppThunk } from '../types';
import {
  syncKeyForList,
  syncKeyForListBalance,
  syncKeyForListItems,
  syncKeyForListItemsSettled,
  syncKeyForLists,
} from './syncKeys';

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

/**
 * Removes a list that the user can no longer open, with its members and transactions. What the user has
 * entered there and not sent stays in the queue.
 */
export const dropList =
  (listId: string): AppThunk<void> =>
  (dispatch, _getState, { api }) => {
    dispatch(deleteList({ listId }));
    dispatch(deleteListMembersForList({ listId }));
    dispatch(deleteListItemsForList({ listId }));
    const keys = [syncKeyForList, syncKeyForListItems, syncKeyForListItemsSettled];
    dispatch(
      updateData(
        keys.map((keyFor) => ({ key: keyFor(listId), isInitialized: false, needsSync: false })),
      ),
    );
    dispatch(removeListFromViews(listId));
    // After rejoining, all this must be fetched again, and not get a 304.
    api.clearCache();
  };
