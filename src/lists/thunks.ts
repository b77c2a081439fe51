import { range } from 'es-toolkit/math';
import type { Picture } from '@/api/endpoints/requests';
import { NotModifiedError, UnauthorizedError } from '@/api/errors';
import type { List, ListContainer } from '@/api/records/lists';
import type { PagedAnswer } from '@/api/records/paged';
import { reportUnexpected } from '@/api/reportUnexpected';
import { getCurrentListMemberThunk } from '@/members/thunks';
import { addOrUpdateListMembers } from '@/state/slices/listMembers';
import {
  deleteList,
  selectList,
  updateListImage,
  upsertList,
  upsertLists,
} from '@/state/slices/lists';
import { updateData } from '@/state/slices/localSync';
import {
  getPaginationMetadata,
  resetPaginationMetadataByKey,
  upsertPaginationMetadataPage,
} from '@/state/slices/metadata';
import { upsertMyBalances } from '@/state/slices/myBalances';
import {
  ARCHIVED_LISTS_VIEW,
  LISTS_VIEW,
  listMoves,
  removeListFromViews,
} from '@/state/sync/listViews';
import { syncKeyForList } from '@/state/sync/syncKeys';
import type { AppThunk } from '@/state/types';

type ListsPage = PagedAnswer<ListContainer>;

const storePage =
  (key: string, { data, pagination }: ListsPage): AppThunk<void> =>
  (dispatch) => {
    dispatch(upsertLists({ containers: data }));
    dispatch(
      upsertPaginationMetadataPage({
        key,
        page: pagination.current_page,
        ids: data.map(({ list }) => list.id),
        totalPages: pagination.total_pages,
        totalEntries: pagination.total_entries,
      }),
    );
    dispatch(updateData({ key, isInitialized: true, needsSync: false }));
  };

/**
 * Fetches a page of the active or archived lists, and the user's balances. With page 1 it also
 * fetches the other view's first page, which keeps the count of archived lists correct.
 */
export const getListsThunk =
  (
    page: number,
    perPage: number,
    reset: boolean,
    { archived }: { archived: boolean },
  ): AppThunk<Promise<ListsPage | undefined>> =>
  async (dispatch, getState, { api, getBalancesApi, getListsApi }) => {
    const [key, otherKey] = archived
      ? [ARCHIVED_LISTS_VIEW, LISTS_VIEW]
      : [LISTS_VIEW, ARCHIVED_LISTS_VIEW];
    if (reset) {
      api.clearCache(key);
      api.clearCache(otherKey);
    }
    if (page > getPaginationMetadata(getState(), key).totalPages) return undefined;

    const { user } = getState();
    const moves = listMoves();
    const isFirstPage = page <= 1;
    const [balances, otherView, view] = await Promise.allSettled([
      isFirstPage && archived ? undefined : getBalancesApi().catch(reportUnexpected),
      isFirstPage
        ? getListsApi(otherKey, 0, perPage, { archived: !archived }).catch(reportUnexpected)
        : undefined,
      getListsApi(key, page, perPage, { archived }),
    ]);
    // If page 1 changed, lists may have shifted to later pages, so those are refetched too.
    const hasMoved = isFirstPage && !reset && view.status === 'fulfilled';
    const { currentPage } = getPaginationMetadata(getState(), key);
    const furtherPages = await Promise.allSettled(
      range(2, hasMoved ? currentPage + 1 : 2).map((further) =>
        getListsApi(key, further, perPage, { archived }).catch(reportUnexpected),
      ),
    );

    // The user may have signed out after some of the responses arrived.
    if (getState().user.id !== user.id) return undefined;
    if (balances.status === 'fulfilled' && balances.value) {
      dispatch(upsertMyBalances(balances.value.data));
    }
    // A list was archived or left during the requests, so the responses may be stale: refetch.
    if (listMoves() !== moves) {
      return dispatch(getListsThunk(page, perPage, reset, { archived }));
    }
    // Stored even if the requested view failed: the next request for this page would get a 304.
    if (otherView.status === 'fulfilled' && otherView.value) {
      dispatch(storePage(otherKey, otherView.value));
    }
    if (view.status === 'rejected') throw view.reason;

    if (reset) dispatch(resetPaginationMetadataByKey({ key }));
    for (const answer of [view, ...furtherPages]) {
      if (answer.status === 'fulfilled' && answer.value) dispatch(storePage(key, answer.value));
    }
    return view.value;
  };

/** Fetches one list and the user's member record in it. */
export const getListInfoThunk =
  (listId: string, userId: string): AppThunk<Promise<ListContainer | undefined>> =>
  async (dispatch, getState, { getListApi }) => {
    const key = syncKeyForList(listId);
    // A 304 is only useful if the list is in the store, so send validators only then.
    const isStored = selectList(getState(), listId) !== undefined;
    const [answer] = await Promise.allSettled([
      getListApi(listId, isStored, isStored),
      dispatch(getCurrentListMemberThunk(listId, userId, true)).catch(reportUnexpected),
    ]);

    if (answer.status === 'fulfilled') {
      dispatch(upsertList({ container: answer.value }));
    } else if (answer.reason instanceof UnauthorizedError) {
      dispatch(updateData({ key, isInitialized: false, needsSync: false }));
      dispatch(removeListFromViews(listId));
      throw answer.reason;
    } else if (!(answer.reason instanceof NotModifiedError)) {
      throw answer.reason;
    }
    dispatch(updateData({ key, isInitialized: true, needsSync: false }));
    return selectList(getState(), listId);
  };

export const createListThunk =
  (name: string, currency: string): AppThunk<Promise<ListContainer>> =>
  async (dispatch, _getState, { createListApi }) => {
    const container = await createListApi(name, currency);
    dispatch(upsertList({ container }));
    dispatch(
      updateData([
        { key: syncKeyForList(container.list.id), isInitialized: true, needsSync: false },
        { key: LISTS_VIEW, isInitialized: true, needsSync: true },
      ]),
    );
    return container;
  };

export const updateListThunk =
  (
    listId: string,
    changes: Partial<Pick<List, 'name' | 'currency'>>,
  ): AppThunk<Promise<ListContainer | undefined>> =>
  async (dispatch, _getState, { patchListApi }) => {
    const container = await patchListApi(listId, changes);
    if (container) {
      dispatch(upsertList({ container }));
      dispatch(updateData({ key: syncKeyForList(listId), isInitialized: true, needsSync: true }));
    }
    return container;
  };

/**
 * Archives or unarchives a list for this user only, and returns whether it succeeded.
 * `dropFromStore` also deletes it from the store until the other view refetches it.
 */
export const listArchiveThunk =
  (
    listId: string,
    userId: string,
    archived: boolean,
    dropFromStore: boolean,
  ): AppThunk<Promise<boolean>> =>
  async (dispatch, _getState, { patchArchiveListApi }) => {
    const { member } = await dispatch(getCurrentListMemberThunk(listId, userId));
    const container = await patchArchiveListApi(member.id, archived).catch(reportUnexpected);
    if (!container) return false;

    dispatch(removeListFromViews(listId));
    if (dropFromStore) dispatch(deleteList({ listId }));
    dispatch(addOrUpdateListMembers({ listId: container.member.list_id, data: [container] }));
    return true;
  };

export const addListImageThunk =
  (listId: string, ...picture: Picture): AppThunk =>
  async (dispatch, _getState, { patchListImageApi }) => {
    const container = await patchListImageApi(listId, ...picture);
    dispatch(updateListImage({ listId, container }));
  };
