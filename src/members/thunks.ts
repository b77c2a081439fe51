import { uniq } from 'es-toolkit/array';
import { UnauthorizedError } from '@/api/errors';
import type { ListInvitationContainer, ListMemberContainer } from '@/api/records/members';
import { addOrUpdateListMembers } from '@/state/slices/listMembers';
import { markStale } from '@/state/slices/localSync';
import { fetchAndStore, type Request } from '@/state/sync/fetchAndStore';
import { dropList } from '@/state/sync/listViews';
import { getListMemberThunk } from '@/state/sync/recordThunks';
import { syncKeyForFriends, syncKeyForList, syncKeyForListBalance } from '@/state/sync/syncKeys';
import type { AppThunk } from '@/state/types';
import { hasListMembersSelector, listCurrentMemberSelector, listMemberSelector } from './selectors';

const LIST_MEMBER_PAGE_LIMIT = 150;

const cacheKeyOf = (listId: string) => `list-members-${listId}`;

const requestAllPages =
  (listId: string, memberSet: 'all' | 'available'): Request<ListMemberContainer[]> =>
  async ({ api, getListMembersApi }) => {
    const cacheKey = cacheKeyOf(listId);
    const requestPage = (page: number) =>
      getListMembersApi(listId, page, LIST_MEMBER_PAGE_LIMIT, memberSet, cacheKey);
    let { data, pagination } = await requestPage(1);
    // Drop the ETags: a 304 for one page would hide changes on the others.
    if (pagination.total_pages > 1) api.clearCache(cacheKey);
    const members = [...data];
    for (let page = 2; page <= pagination.total_pages && data.length > 0; page++) {
      ({ data, pagination } = await requestPage(page));
      members.push(...data);
    }
    return members;
  };

/** Fetches the members of a list, sorted by nickname; with `all`, including removed members. */
export const fetchAllListMembersThunk =
  (listId: string, all: boolean): AppThunk<Promise<ListMemberContainer[]>> =>
  async (dispatch) => {
    const members = await dispatch(
      fetchAndStore({
        request: requestAllPages(listId, all ? 'all' : 'available'),
        select: ({ listMembers }) => {
          const stored = listMembers[listId];
          return stored && Object.values({ ...stored.available, ...(all && stored.deleted) });
        },
        store: (data) => [
          addOrUpdateListMembers({ listId, data, resetAvailable: !all }),
          // Somebody who has joined the list is a new contact, too.
          markStale(syncKeyForFriends()),
        ],
      }),
    );
    return members.sort((a, b) => a.member.nickname.localeCompare(b.member.nickname));
  };

/** Fetches the members of a list unless the store has them, then those of `ids` that it lacks. */
export const ensureListMembersThunk =
  (listId: string, ids: string[] = []): AppThunk =>
  async (dispatch, getState) => {
    if (!hasListMembersSelector(getState(), listId)) {
      await dispatch(fetchAllListMembersThunk(listId, false));
    }
    const missing = uniq(ids).filter((id) => !listMemberSelector(getState(), listId, id));
    await Promise.all(missing.map((id) => dispatch(getListMemberThunk(listId, id))));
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

/** Stores a new, changed or removed member. The list's balances show its members too. */
export const storeMember =
  (container: ListMemberContainer): AppThunk<void> =>
  (dispatch, _getState, { api }) => {
    const listId = container.member.list_id;
    dispatch(addOrUpdateListMembers({ listId, data: [container] }));
    // Otherwise the server answers 304 once another device has undone the change, and it stays here.
    api.clearCache(cacheKeyOf(listId));
    dispatch(markStale(syncKeyForList(listId), syncKeyForListBalance(listId)));
  };

export const updateListMemberThunk =
  (memberId: string, nickname: string): AppThunk<Promise<ListMemberContainer | undefined>> =>
  async (dispatch, _getState, { updateListMember }) => {
    const container = await updateListMember(memberId, nickname);
    if (container) dispatch(storeMember(container));
    return container;
  };

export const deleteListMemberThunk =
  (memberId: string): AppThunk<Promise<ListMemberContainer | undefined>> =>
  async (dispatch, _getState, { deleteListMemberApi }) => {
    const container = await deleteListMemberApi(memberId);
    if (container) dispatch(storeMember(container));
    return container;
  };

/** Leaves the list. With `anonymise` an open balance stays, under a member without an account. */
export const leaveListThunk =
  (listId: string, userId: string, anonymise: boolean): AppThunk =>
  async (dispatch, _getState, { leaveListMemberApi, deleteListMemberApi }) => {
    try {
      const own = await dispatch(getCurrentListMemberThunk(listId, userId, true));
      const isOpen = !own.permissions?.delete;
      await (anonymise && isOpen ? leaveListMemberApi : deleteListMemberApi)(own.member.id);
    } catch (error) {
      // A 403 means that somebody else has already removed the user.
      if (!(error instanceof UnauthorizedError)) throw error;
    }
    dispatch(dropList(listId));
  };

export const createListInvitationThunk =
  (listId: string): AppThunk<Promise<ListInvitationContainer>> =>
  (_dispatch, _getState, { createListInvitation }) =>
    createListInvitation(listId);

// Unused. The screens remove an invited member with `deleteListMemberThunk`.
export const updateMemberInvitationThunk =
  (memberId: string, email: string): AppThunk<Promise<unknown>> =>
  (_dispatch, _getState, { updateMemberInvitation }) =>
    updateMemberInvitation(memberId, email);

export const deleteMemberInvitationThunk =
  (memberId: string): AppThunk<Promise<unknown>> =>
  (_dispatch, _getState, { deleteMemberInvitation }) =>
    deleteMemberInvitation(memberId);
