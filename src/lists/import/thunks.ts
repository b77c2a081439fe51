import { uniq } from 'es-toolkit/array';
import type { ImportStatus } from '@/api/entities/enumerations';
import { reportUnexpected } from '@/api/reportUnexpected';
import { listAvailableMembersArraySelector } from '@/members/selectors';
import {
  fetchAllListMembersThunk,
  getCurrentListMemberThunk,
  leaveListThunk,
} from '@/members/thunks';
import { markStale } from '@/state/slices/localSync';
import { LISTS_VIEW } from '@/state/sync/listViews';
import { syncKeyForList, syncKeyForListBalance, syncKeyForListItems } from '@/state/sync/syncKeys';
import type { AppThunk } from '@/state/types';
import { getListInfoThunk } from '../thunks';

/**
 * Sends the file for a list that was just created, and resolves to the import's id. Resolves to
 * undefined if the list has the file's people already: an earlier try then lost only its response,
 * and a second import would add every transaction again.
 */
export const splitwiseImportThunk =
  (listId: string, csv: string, ownName: string): AppThunk<Promise<string | undefined>> =>
  async (dispatch, getState, { importSplitwiseCSV }) => {
    const { member } = await dispatch(getCurrentListMemberThunk(listId, getState().user.id, true));
    if (listAvailableMembersArraySelector(getState(), listId).length > 1) return undefined;
    return (await importSplitwiseCSV(listId, csv, { [ownName]: member.id })).import.id;
  };

export const importThunk =
  (importId: string): AppThunk<Promise<ImportStatus>> =>
  async (_dispatch, _getState, { api, getImportApi }) => {
    const cacheKey = `import-${importId}`;
    // The store doesn't keep imports, so a 304 would be of no use.
    api.clearCache(cacheKey);
    return (await getImportApi(importId, cacheKey)).import.status;
  };

/** Leaves the list of a failed import, unless something did arrive in it. */
export const discardEmptyListThunk =
  (listId: string): AppThunk =>
  async (dispatch, getState) => {
    const userId = getState().user.id;
    const { list } = await dispatch(getListInfoThunk(listId, userId));
    const isAlone = listAvailableMembersArraySelector(getState(), listId).length === 1;
    if (isAlone && !list.latest_activity) await dispatch(leaveListThunk(listId, userId, false));
  };

/**
 * Leaves the list of an import that the server has carried out twice, which doubles every amount,
 * and resolves to whether it was one. Browsers repeat a POST whose connection broke.
 */
export const discardDoubledListThunk =
  (listId: string): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const userId = getState().user.id;
    const names = listAvailableMembersArraySelector(getState(), listId)
      .filter(({ member }) => member.user_id !== userId)
      .map(({ member }) => member.nickname);
    // The names in a file are unique.
    if (uniq(names).length === names.length) return false;
    await dispatch(leaveListThunk(listId, userId, true)).catch(reportUnexpected);
    return true;
  };

/** Never rejects: the list screen fetches the members again. */
export const refreshImportedListThunk =
  (listId: string): AppThunk =>
  async (dispatch) => {
    const keys = [syncKeyForList, syncKeyForListItems, syncKeyForListBalance];
    dispatch(markStale(LISTS_VIEW, ...keys.map((keyFor) => keyFor(listId))));
    await dispatch(fetchAllListMembersThunk(listId, false)).catch(reportUnexpected);
  };
