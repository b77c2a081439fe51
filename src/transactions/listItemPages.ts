import { difference } from 'es-toolkit/array';
import type { ListItemSortType, SortingFieldSort } from '@/api/entities/enumerations';
import { NotFoundError, UnauthorizedError } from '@/api/errors';
import type { ListItemContainer } from '@/api/records/listItems';
import type { PagedAnswer } from '@/api/records/paged';
import { reportUnexpected } from '@/api/reportUnexpected';
import { ensureListMembersThunk } from '@/members/thunks';
import { ownTransfersIn } from '@/payables/model';
import { getPaginationMetadata } from '@/state/slices/metadata';
import { addOrUpdatePayableItems } from '@/state/slices/payableItems';
import { dropList, markListChanged } from '@/state/sync/listViews';
import { type Collection, fetchNewestFirst } from '@/state/sync/pages';
import { syncKeyForListItems, syncKeyForListItemsSettled } from '@/state/sync/syncKeys';
import { getListItem } from '@/state/transactions/listItemRecords';
import { deleteUnsettledItems, upsertListItems } from '@/state/transactions/listItems';
import { ownListQueueEntries } from '@/state/transactions/listQueue';
import type { AppThunk } from '@/state/types';
import { refreshStaleRatesThunk } from './exchangeRates';
import { fetchMissingMembers } from './missingMembers';
import {
  deleteListQueueItemsForListItems,
  processListQueueItems,
} from './queue/processListQueueItems';

const itemsOf = (
  listId: string,
  userId: string,
  settled: boolean,
): Collection<PagedAnswer<ListItemContainer>> => ({
  key: (settled ? syncKeyForListItemsSettled : syncKeyForListItems)(listId),
  idOf: (container) => getListItem(container).id,
  select: ({ listItems }, id) => listItems.data[listId]?.[settled ? 'settled' : 'unsettled'][id],
  store: ({ data, pagination }) => [
    upsertListItems({ listId, listItemContainers: data, settled }),
    addOrUpdatePayableItems(ownTransfersIn(data, userId)),
    // Otherwise the balances would disagree with these items until their next periodic refetch.
    ...(pagination.current_page === 1 && !settled ? [markListChanged(listId)] : []),
  ],
});

/** Deletes the given unsettled items that no stored page lists. */
const removeUnlisted =
  (listId: string, ids: string[]): AppThunk<void> =>
  (dispatch, getState) => {
    const { pages } = getPaginationMetadata(getState(), syncKeyForListItems(listId));
    const listed = pages.flatMap((page) => page ?? []);
    dispatch(deleteUnsettledItems({ listId, ids: difference(ids, listed) }));
  };

/**
 * Sends the user's offline queue, then fetches a page of the list's settled or unsettled items. A list
 * that answers 403 or 404 is dropped from the store.
 */
export const getListItemsThunk =
  (
    page: number,
    perPage: number,
    reset: boolean,
    listId: string,
    userId: string,
    sorters: ListItemSortType[],
    order: SortingFieldSort,
    settled: boolean,
  ): AppThunk =>
  async (dispatch, getState) => {
    await dispatch(processListQueueItems(listId, userId));

    // Only these may be deleted afterwards: an item that is saved meanwhile can be missing on the pages.
    const stored = getState().listItems.data[listId]?.unsettled_ids ?? [];
    const news = await dispatch(
      fetchNewestFirst(itemsOf(listId, userId, settled), {
        page,
        reset,
        request: ({ getListItemsApi }, number, cacheKey) => {
          // A row shows its payer and the user's share, so the members are stored before the items.
          const members = dispatch(ensureListMembersThunk(listId)).catch(reportUnexpected);
          const items = getListItemsApi(listId, number, perPage, sorters, order, settled, cacheKey);
          return items.finally(() => members);
        },
      }),
    ).catch((error) => {
      if (error instanceof NotFoundError || error instanceof UnauthorizedError) {
        dispatch(dropList(listId));
      }
      throw error;
    });
    if (news) {
      // After all pages have arrived, because an item that has left page 1 can be on page 2.
      if (page === 1 && !settled) dispatch(removeUnlisted(listId, stored));
      await dispatch(deleteListQueueItemsForListItems(listId, userId, news));
      await dispatch(fetchMissingMembers(listId, news));
      void dispatch(refreshStaleRatesThunk());
    }
    // The connection may have returned since the queue was sent, and the next fetch is a minute away.
    if (ownListQueueEntries(getState().listQueue, listId, userId).length > 0) {
      await dispatch(processListQueueItems(listId, userId));
    }
  };
