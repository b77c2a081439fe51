import type { ListItemSortType, SortingFieldSort } from '@/api/entities/enumerations';
import { NotFoundError, UnauthorizedError } from '@/api/errors';
import type { ListItemContainer } from '@/api/records/listItems';
import type { PagedAnswer } from '@/api/records/paged';
import { reportUnexpected } from '@/api/reportUnexpected';
import { ensureListMembersThunk } from '@/members/thunks';
import { ownTransfersIn } from '@/payables/model';
import { addOrUpdatePayableItems } from '@/state/slices/payableItems';
import { dropList, markListChanged } from '@/state/sync/listViews';
import { type Collection, fetchPage } from '@/state/sync/pages';
import { syncKeyForListItems, syncKeyForListItemsSettled } from '@/state/sync/syncKeys';
import { getListItem } from '@/state/transactions/listItemRecords';
import { replaceListItems, upsertListItems } from '@/state/transactions/listItems';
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
  replaces: boolean,
): Collection<PagedAnswer<ListItemContainer>> => ({
  key: (settled ? syncKeyForListItemsSettled : syncKeyForListItems)(listId),
  idOf: (container) => getListItem(container).id,
  select: ({ listItems }, id) => listItems.data[listId]?.[settled ? 'settled' : 'unsettled'][id],
  store: ({ data }) => [
    // Settled items stay, because several screens have pages of them.
    (replaces && !settled ? replaceListItems : upsertListItems)({
      listId,
      listItemContainers: data,
      settled,
    }),
    addOrUpdatePayableItems(ownTransfersIn(data, userId)),
    // Otherwise the balances would disagree with these items until their next periodic refetch.
    ...(replaces && !settled ? [markListChanged(listId)] : []),
  ],
});

/**
 * Sends the user's offline queue, then fetches a page of the list's settled or unsettled items. A
 * changed page 1 replaces all stored pages. A list that answers 403 or 404 is dropped from the store.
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

    const replaces = reset || page === 1;
    const items = itemsOf(listId, userId, settled, replaces);
    const answer = await dispatch(
      fetchPage(items, {
        page,
        reset,
        dropLaterPages: replaces,
        request: ({ getListItemsApi }, cacheKey) => {
          // A row shows its payer and the user's share, so the members are stored before the items.
          const members = dispatch(ensureListMembersThunk(listId)).catch(reportUnexpected);
          return getListItemsApi(listId, page, perPage, sorters, order, settled, cacheKey).finally(
            () => members,
          );
        },
      }),
    ).catch((error) => {
      if (error instanceof NotFoundError || error instanceof UnauthorizedError) {
        dispatch(dropList(listId));
      }
      throw error;
    });
    if (answer) {
      await dispatch(deleteListQueueItemsForListItems(listId, userId, answer.data));
      await dispatch(fetchMissingMembers(listId, answer.data));
      void dispatch(refreshStaleRatesThunk());
    }
    // The connection may have returned since the queue was sent, and the next fetch is a minute away.
    if (ownListQueueEntries(getState().listQueue, listId, userId).length > 0) {
      await dispatch(processListQueueItems(listId, userId));
    }
  };
