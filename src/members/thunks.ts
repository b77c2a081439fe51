import { NotModifiedError, UnauthorizedError } from '@/api/errors';
import type { ListInvitationContainer, ListMemberContainer } from '@/api/records/members';
import { addOrUpdateListMembers, deleteListMembersForList } from '@/state/slices/listMembers';
import { deleteList } from '@/state/slices/lists';
import { updateData } from '@/state/slices/localSync';
import { removeListFromViews } from '@/state/sync/listViews';
import { syncKeyForList } from '@/state/sync/syncKeys';
import type { AppThunk } from '@/state/types';
import { hasListMembersSelector, listCurrentMemberSelector } from './selectors';

const LIST_MEMBER_PAGE_LIMIT = 150;

/** Fetches the members of a list; with `all`, including removed members. */
export const fetchAllListMembersThunk =
  (listId: string, all: boolean): AppThunk<Promise<ListMemberContainer[]>> =>
  async (dispatch, getState, { api, getListMembersApi }) => {
    const cacheKey = `list-members-${listId}`;
    const memberSet = all ? 'all' : 'available';
    const fetchPage = (page: number) =>
      getListMembersApi(listId, page, LIST_MEMBER_PAGE_LIMIT, memberSet, cacheKey);
    try {
      const { data, pagination } = await fetchPage(1);
      const members = [...data];
      for (let page = 2; page <= pagination.total_pages; page++) {
        members.push(...(await fetchPage(page)).data);
      }
      dispatch(addOrUpdateListMembers({ listId, data: members, resetAvailable: !all }));
      // Drop the ETags: a 304 for page 1 would hide changes on later pages.
      if (pagination.total_pages > 1) api.clearCache(cacheKey);
      return members.sort((a, b) => a.member.nickname.localeCompare(b.member.nickname));
    } catch (error) {
      if (!(error instanceof NotModifiedError)) throw error;
      const { available = {}, deleted = {} } = getState().listMembers[listId] ?? {};
      return Object.values(all ? { ...available, ...deleted } : available);
    }
  };

/** Fetches the members of a list unless the store has them. */
export const ensureListMembersThunk =
  (listId: string): AppThunk =>
  async (dispatch, getState) => {
    if (!hasListMembersSelector(getState(), listId)) {
      await dispatch(fetchAllListMembersThunk(listId, false));
    }
  };

/**
 * The user's member record in the list: from the store, or fetched if missing or `force` is set.
 */
export const getCurrentListMemberThunk =
  (listId: string, userId: string, force = false): AppThunk<Promise<ListMemberContainer>> =>
  async (dispatch, getState) => {
    const stored = listCurrentMemberSelector(getState(), listId, userId);
    if (stored && !force) return stored;

    const members = await dispatch(fetchAllListMembersThunk(listId, false));
    const own = members.find(({ member }) => member.user_id === userId);
    if (!own) throw new Error(`User ${userId} is no member of list ${listId}.`);
    return own;
  };

/** Leaves the list. With `anonymise` the user's amounts stay, under a member without an account. */
export const leaveListThunk =
  (listId: string, userId: string, anonymise: boolean): AppThunk =>
  async (dispatch, _getState, { api, leaveListMemberApi, deleteListMemberApi }) => {
    try {
      const { member } = await dispatch(getCurrentListMemberThunk(listId, userId));
      await (anonymise ? leaveListMemberApi : deleteListMemberApi)(member.id);
    } catch (error) {
      // A 403 means that somebody else has already removed the user.
      if (!(error instanceof UnauthorizedError)) throw error;
    }
    dispatch(deleteList({ listId }));
    dispatch(deleteListMembersForList({ listId }));
    dispatch(updateData({ key: syncKeyForList(listId), isInitialized: false }));
    dispatch(removeListFromViews(listId));
    // Clear the ETag cache: after rejoining, the deleted data must be refetched, not get a 304.
    api.clearCache();
  };

export const createListInvitationThunk =
  (listId: string): AppThunk<Promise<ListInvitationContainer>> =>
  (_dispatch, _getState, { createListInvitation }) =>
    createListInvitation(listId);
