import { difference } from 'es-toolkit/array';
import { range } from 'es-toolkit/math';
import type { ListSearchListItemsResponse } from '@/api/endpoints/listSearch';
import type { CategoryAggregation, ListSearchListItemContainer } from '@/api/records/listItems';
import {
  deleteListSearchListItemContainers,
  resetListSearchListItemContainers,
  updateListSearchAggregations,
  upsertListSearchListItemContainers,
} from '@/state/slices/listSearchListItems';
import {
  getPaginationMetadata,
  resetPaginationMetadataByKey,
  resetPaginationMetadataByPage,
  upsertPaginationMetadataPage,
} from '@/state/slices/metadata';
import { markListChanged } from '@/state/sync/listViews';
import { syncKeyForListSearchListItems } from '@/state/sync/syncKeys';
import { getListItem } from '@/state/transactions/listItemRecords';
import { upsertListItem } from '@/state/transactions/listItems';
import { getListSearchListItem } from '@/state/transactions/listSearchRecords';
import type { AppThunk, RootState } from '@/state/types';
import { fetchMissingMembers } from '@/transactions/missingMembers';
import { storedListItemSelector } from '@/transactions/selectors';
import type { Filters, ListSearchListItemsForm } from './form';

const LIST_SEARCH_LIST_ITEMS_PER_PAGE = 15;

const requestPage =
  (
    listId: string,
    { query, filters }: ListSearchListItemsForm,
    page: number,
    perPage: number,
  ): AppThunk<Promise<ListSearchListItemsResponse>> =>
  (_dispatch, _getState, { getListSearchListItemsApi }) =>
    getListSearchListItemsApi(
      query,
      page,
      perPage,
      ['category'],
      { ...filters, lists: [listId], currency: null },
      syncKeyForListSearchListItems(listId),
    );

export const resetListSearchThunk =
  (listId: string): AppThunk<void> =>
  (dispatch) => {
    dispatch(resetPaginationMetadataByKey({ key: syncKeyForListSearchListItems(listId) }));
    dispatch(resetListSearchListItemContainers());
  };

/**
 * Fetches a page of results. Page 1 replaces the stored results, a later one joins them. An answer
 * for which `isAwaited` says no is dropped.
 */
export const getListSearchListItemsThunk =
  (
    listId: string,
    form: ListSearchListItemsForm,
    page: number,
    isAwaited: (state: RootState) => boolean,
  ): AppThunk =>
  async (dispatch, getState) => {
    const { data, aggregations, pagination } = await dispatch(
      requestPage(listId, form, page, LIST_SEARCH_LIST_ITEMS_PER_PAGE),
    );
    if (!isAwaited(getState())) return;

    const key = syncKeyForListSearchListItems(listId);
    const ids = data.map((result) => getListSearchListItem(result).id);
    const { total_pages: totalPages, total_entries: totalEntries } = pagination;
    dispatch(page === 1 ? resetListSearchThunk(listId) : removeStale(key, page, ids, totalPages));
    dispatch(updateListSearchAggregations(aggregations));
    dispatch(upsertListSearchListItemContainers(data));
    for (const result of data) dispatch(updateStoredItem(result));
    dispatch(upsertPaginationMetadataPage({ key, page, ids, totalPages, totalEntries }));
    // The rows don't wait for these: they fill in the names when the members arrive.
    void dispatch(fetchMissingMembers(listId, data));
  };

/** A result opens the list's stored copy of its item, which may be older. */
const updateStoredItem =
  (result: ListSearchListItemContainer): AppThunk<void> =>
  (dispatch, getState) => {
    const { id, list_id, updated_at, settle_id } = getListSearchListItem(result);
    const stored = storedListItemSelector(getState(), list_id, id);
    if (!stored) return;
    const item = getListItem(stored);
    // A settlement may file an item without touching its time.
    if (item.updated_at >= updated_at && item.settle_id === settle_id) return;
    dispatch(upsertListItem({ ...result, permissions: stored.permissions }));
    dispatch(markListChanged(list_id));
  };

/** Removes the results that have left this page, and those of pages that no longer exist. */
const removeStale =
  (key: string, page: number, ids: string[], totalPages: number): AppThunk<void> =>
  (dispatch, getState) => {
    const { pages } = getPaginationMetadata(getState(), key);
    const gonePages = range(totalPages + 1, pages.length);
    for (const gone of gonePages) dispatch(resetPaginationMetadataByPage({ key, page: gone }));
    dispatch(
      deleteListSearchListItemContainers([
        ...difference(pages[page] ?? [], ids),
        ...gonePages.flatMap((gone) => pages[gone] ?? []),
      ]),
    );
  };

/** How many items of each category match the other filters. Stores nothing. */
export const getCategoryCountsThunk =
  (listId: string, filters: Filters): AppThunk<Promise<CategoryAggregation[] | undefined>> =>
  async (dispatch) => {
    const form = { query: '', filters: { ...filters, categories: [] } };
    const { aggregations } = await dispatch(requestPage(listId, form, 1, 1));
    return aggregations.category;
  };
