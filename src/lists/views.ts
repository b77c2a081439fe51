import { updateData } from '@/state/slices/localSync';
import { syncKeyForLists } from '@/state/syncKeys';
import type { AppThunk } from '@/state/types';

/** The two views of the lists: those on the first tab, and the archived ones. */
export const LISTS_VIEW = syncKeyForLists({ archived: false });
export const ARCHIVED_LISTS_VIEW = syncKeyForLists({ archived: true });

/** Has both views fetched anew, and in full: the store may lack what they held before. */
export const refetchListsViews =
  (): AppThunk<void> =>
  (dispatch, _getState, { api }) => {
    for (const key of [LISTS_VIEW, ARCHIVED_LISTS_VIEW]) {
      api.clearCache(key);
      dispatch(updateData({ key, needsSync: true }));
    }
  };
