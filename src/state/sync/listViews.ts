import { updateData } from '../slices/localSync';
import { removePaginationMetadataId } from '../slices/metadata';
import type { AppThunk } from '../types';
import { syncKeyForLists } from './syncKeys';

/** The two views of the lists: those on the first tab, and the archived ones. */
export const LISTS_VIEW = syncKeyForLists({ archived: false });
export const ARCHIVED_LISTS_VIEW = syncKeyForLists({ archived: true });

const VIEWS = [LISTS_VIEW, ARCHIVED_LISTS_VIEW];

let moves = 0;

/** How many lists have left a view: answers that were asked for before the last one are outdated. */
export const listMoves = () => moves;

/**
 * Takes a list that was archived, brought back or left out of the views, and has both fetched anew.
 * They are fetched in full, since the store may lack what they held before.
 */
export const removeListFromViews =
  (listId: string): AppThunk<void> =>
  (dispatch, _getState, { api }) => {
    moves++;
    dispatch(removePaginationMetadataId({ keys: VIEWS, id: listId }));
    dispatch(updateData(VIEWS.map((key) => ({ key, needsSync: true }))));
    for (const key of VIEWS) api.clearCache(key);
  };
