import { range } from 'es-toolkit/math';
import type { CallOptions } from '@/api/client';
import { handledByCaller, type Picture } from '@/api/endpoints/requests';
import { UnauthorizedError } from '@/api/errors';
import type { MyBalances } from '@/api/records/balances';
import type { List, ListContainer } from '@/api/records/lists';
import type { PagedAnswer } from '@/api/records/paged';
import { reportUnexpected } from '@/api/reportUnexpected';
import { getCurrentListMemberThunk, storeMember } from '@/members/thunks';
import { analytics } from '@/platform/services/analytics';
import {
  deleteList,
  deleteListImage,
  selectList,
  updateListImage,
  upsertList,
  upsertLists,
} from '@/state/slices/lists';
import { localSyncByKeySelector, markFresh, markStale, updateData } from '@/state/slices/localSync';
import { getPaginationMetadata, type PaginationMetadata } from '@/state/slices/metadata';
import { hasAllBalancesSelector, upsertMyBalances } from '@/state/slices/myBalances';
import { fetchChanges, readCurrent } from '@/state/sync/fetchAndStore';
import {
  ARCHIVED_LISTS_VIEW,
  LISTS_VIEW,
  markListChanged,
  removeListFromViews,
} from '@/state/sync/listViews';
import { type Collection, isPageStored, storePage } from '@/state/sync/pages';
import { fetchList } from '@/state/sync/recordThunks';
import { syncKeyForList, syncKeyForMyBalances } from '@/state/sync/syncKeys';
import type { AppDispatch, AppThunk, RootState } from '@/state/types';
import { sendQueuesThunk } from '@/transactions/queueThunks';
import { listEventProperties } from './listEventProperties';

export const LISTS_PER_PAGE = 15;

type ListsPage = PagedAnswer<ListContainer>;

const viewOf = (archived: boolean): Collection<ListsPage> => ({
  key: archived ? ARCHIVED_LISTS_VIEW : LISTS_VIEW,
  idOf: ({ list }) => list.id,
  select: selectList,
  store: ({ data }) => upsertLists({ containers: data }),
});

/** The server takes page 0 for page 1. */
const isViewStored = (archived: boolean, page: number) => (state: RootState) =>
  isPageStored(state, viewOf(archived), Math.max(page, 1));

/** Resolves to undefined after a 304. */
const fetchViewChanges = (
  archived: boolean,
  page: number,
  perPage: number,
  options = handledByCaller,
) =>
  fetchChanges(
    ({ getListsApi }) => getListsApi(viewOf(archived).key, page, perPage, { archived }, options),
    isViewStored(archived, page),
  );

/** Whether lists may have shifted to other pages: page 1 has new ones, or there are more or fewer. */
const haveListsMoved = ({ pages, totalEntries }: PaginationMetadata, firstPage: ListsPage) =>
  firstPage.pagination.total_entries !== totalEntries ||
  firstPage.data.some(({ list }) => !pages[1]?.includes(list.id));

/** Resolves to undefined after a 304. After a failure, a new list's balance is not known. */
const fetchBalanceChanges =
  (options: CallOptions): AppThunk<Promise<MyBalances | undefined>> =>
  (dispatch) =>
    dispatch(
      fetchChanges(({ getBalancesApi }) => getBalancesApi(options), hasAllBalancesSelector),
    ).catch((error) => {
      reportUnexpected(error);
      return { data: [], isComplete: false };
    });

const storeBalances =
  ({ data, isComplete }: MyBalances): AppThunk<void> =>
  (dispatch) => {
    dispatch(upsertMyBalances(data));
    const key = syncKeyForMyBalances();
    dispatch(updateData({ key, isInitialized: isComplete, needsSync: false }));
  };

/** Sends the requests of `getListsThunk`. */
const requestLists =
  (page: number, perPage: number, reset: boolean, archived: boolean, options: CallOptions) =>
  async (dispatch: AppDispatch, getState: () => RootState) => {
    const isFirstPage = page <= 1;
    const hasBalances = hasAllBalancesSelector(getState());
    // Only somebody who pulls to refresh waits for the balances.
    const balancesOptions = reset ? options : handledByCaller;
    const [balances, otherPage, [outcome]] = await Promise.all([
      isFirstPage && archived && hasBalances
        ? undefined
        : dispatch(fetchBalanceChanges(balancesOptions)),
      isFirstPage && dispatch(fetchViewChanges(!archived, 0, perPage)).catch(reportUnexpected),
      // Its error is thrown once the other two responses are stored.
      Promise.allSettled([dispatch(fetchViewChanges(archived, page, perPage, options))]),
    ]);
    const answer = outcome.status === 'fulfilled' ? outcome.value : undefined;
    const stored = getPaginationMetadata(getState(), viewOf(archived).key);
    const hasMoved = isFirstPage && !reset && answer && haveListsMoved(stored, answer);
    const furtherPages = await Promise.all(
      range(2, hasMoved ? stored.currentPage + 1 : 2).map((further) =>
        dispatch(fetchViewChanges(archived, further, perPage)).catch(reportUnexpected),
      ),
    );
    return { balances, otherPage, outcome, answer, furtherPages };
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
    options: CallOptions = {},
  ): AppThunk<Promise<ListsPage | undefined>> =>
  async (dispatch, getState, { api }) => {
    const [view, otherView] = [viewOf(archived), viewOf(!archived)];
    if (reset) {
      api.clearCache(view.key);
      api.clearCache(otherView.key);
    }
    if (page > getPaginationMetadata(getState(), view.key).totalPages) return undefined;

    const { news, isCurrent } = await dispatch(
      readCurrent(
        requestLists(page, perPage, reset, archived, options),
        isViewStored(archived, page),
      ),
    );
    if (!news) {
      dispatch(markStale(view.key));
      return undefined;
    }
    const { balances, otherPage, outcome, answer, furtherPages } = news;
    if (balances) dispatch(storeBalances(balances));
    // Stored even if the requested view failed: the next request for this page would get a 304.
    if (otherPage) dispatch(storePage(otherView, otherPage));
    if (outcome.status === 'rejected') throw outcome.reason;

    if (answer) dispatch(storePage(view, answer, reset));
    else dispatch(markFresh(view.key));
    for (const further of furtherPages) if (further) dispatch(storePage(view, further));
    if (!isCurrent) dispatch(markStale(view.key));
    // The server can be reached, perhaps for the first time since something was entered offline.
    void dispatch(sendQueuesThunk());
    return answer;
  };

let isPrefetching = false;
let hasNewChange = false;

/**
 * Brings a change that the user has made into the lists tab, so that its rows don't move when the
 * user returns there, perhaps without a connection. Changes that follow quickly share a run. The tab
 * stays stale, because the next steps may change the list again. Never rejects.
 */
export const prefetchListsThunk = (): AppThunk => async (dispatch, getState) => {
  hasNewChange = true;
  if (isPrefetching) return;
  isPrefetching = true;
  const isStale = () => localSyncByKeySelector(getState(), LISTS_VIEW).needsSync;
  while (hasNewChange && isStale()) {
    hasNewChange = false;
    await dispatch(
      getListsThunk(1, LISTS_PER_PAGE, false, { archived: false }, handledByCaller),
    ).catch(reportUnexpected);
  }
  isPrefetching = false;
  dispatch(markStale(LISTS_VIEW));
};

/** To be called when the user has changed the list, or added, changed or deleted a transaction. */
export const refreshChangedListThunk =
  (listId: string): AppThunk<void> =>
  (dispatch) => {
    dispatch(markListChanged(listId));
    void dispatch(prefetchListsThunk());
  };

/** Fetches one list and the user's member record in it. */
export const getListInfoThunk =
  (listId: string, userId: string): AppThunk<Promise<ListContainer>> =>
  async (dispatch) => {
    const member = dispatch(getCurrentListMemberThunk(listId, userId, true)).catch(
      reportUnexpected,
    );
    try {
      // Waits for the member too, since screens expect both once the list is marked as fresh.
      return await dispatch(
        fetchList(listId, ({ getListApi }) => getListApi(listId).finally(() => member)),
      );
    } catch (error) {
      if (error instanceof UnauthorizedError) {
        dispatch(
          updateData({ key: syncKeyForList(listId), isInitialized: false, needsSync: false }),
        );
        dispatch(removeListFromViews(listId));
      }
      throw error;
    }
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
    void dispatch(prefetchListsThunk());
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
    // All balances are in the list's currency.
    dispatch(refreshChangedListThunk(listId));
    return container;
  };

/**
 * Archives or unarchives a list for this user only.
 * `dropFromStore` also deletes it from the store until the other view refetches it.
 */
export const listArchiveThunk =
  (listId: string, userId: string, archived: boolean, dropFromStore: boolean): AppThunk =>
  async (dispatch, _getState, { patchArchiveListApi }) => {
    const { member } = await dispatch(getCurrentListMemberThunk(listId, userId));
    const container = await patchArchiveListApi(member.id, archived);
    if (!container) throw new Error('The server did not confirm the change.');

    dispatch(removeListFromViews(listId));
    if (dropFromStore) dispatch(deleteList({ listId }));
    dispatch(storeMember(container));
  };

export const addListImageThunk =
  (listId: string, ...picture: Picture): AppThunk =>
  async (dispatch, getState, { patchListImageApi }) => {
    const container = await patchListImageApi(listId, ...picture);
    if (container) dispatch(updateListImage({ listId, container }));
    dispatch(markStale(syncKeyForList(listId)));
    if (!container) {
      const request = fetchList(listId, ({ getListApi }) => getListApi(listId));
      await dispatch(request).catch(reportUnexpected);
    }
    const list = selectList(getState(), listId)?.list;
    if (list) analytics.logEvent('list_image_add', listEventProperties(list));
  };

export const deleteListImageThunk =
  (listId: string): AppThunk =>
  async (dispatch, _getState, { deleteListImageApi }) => {
    await deleteListImageApi(listId);
    dispatch(deleteListImage({ listId }));
    dispatch(markStale(syncKeyForList(listId)));
  };
