import type { CallOptions } from '@/api/client';
import { unconditional } from '@/api/endpoints/requests';
import { ListItemSortType } from '@/api/entities/enumerations';
import type { ListSettlement } from '@/api/records/balances';
import type { ListItemContainer } from '@/api/records/listItems';
import type { List } from '@/api/records/lists';
import type { PagedAnswer } from '@/api/records/paged';
import { ownTransfersIn } from '@/payables/model';
import { selectListBalanceById, upsertListBalance } from '@/state/slices/listBalances';
import {
  addOrUpdateListSettlementPreview,
  getListSettlementPreviewSelector,
} from '@/state/slices/listSettlementPreviews';
import {
  addOrUpdateListSettlements,
  selectListSettlementsById,
  updateOrAddListSettlement,
} from '@/state/slices/listSettlements';
import { addOrUpdatePayableItems } from '@/state/slices/payableItems';
import { fetchAndStore } from '@/state/sync/fetchAndStore';
import { markListChanged } from '@/state/sync/listViews';
import { type Collection, fetchNewestFirst } from '@/state/sync/pages';
import { fetchList } from '@/state/sync/recordThunks';
import { markPaymentsStale } from '@/state/sync/refreshPayments';
import {
  syncKeyForListBalance,
  syncKeyForListSettlementTransactions,
  syncKeyForSettlement,
  syncKeyForSettlements,
} from '@/state/sync/syncKeys';
import { getListItem } from '@/state/transactions/listItemRecords';
import { upsertListItems } from '@/state/transactions/listItems';
import type { AppThunk } from '@/state/types';
import { fetchMissingMembers } from '@/transactions/missingMembers';

export const getListBalancesThunk = (listId: string, options?: CallOptions) =>
  fetchAndStore({
    key: syncKeyForListBalance(listId),
    request: async ({ getListBalanceApi }) => (await getListBalanceApi(listId, options)).balance,
    select: (state) => selectListBalanceById(state, listId),
    // Whatever changed the balances also changed the items and the user's balance in the lists tab.
    store: (balance) => [upsertListBalance(balance), markListChanged(listId)],
  });

/** Stores the preview from which the suggestions of a user who is owed money are read. */
export const getListSettlementPreviewListThunk = (listId: string) =>
  fetchAndStore({
    request: async ({ getListSettlementPreviewApi }) =>
      (await getListSettlementPreviewApi(listId)).settlement_preview,
    select: (state) => getListSettlementPreviewSelector(state, listId),
    store: (preview) => (preview ? addOrUpdateListSettlementPreview(preview) : []),
  });

/** For screens about one commitment. A changed settlement makes the payments tab refetch. */
export const getSettleItemThunk = (settleId: string, options?: CallOptions) =>
  fetchAndStore<ListSettlement>({
    key: syncKeyForSettlement(settleId),
    request: ({ getSettleItemApi }) => getSettleItemApi(settleId, options),
    select: (state) => selectListSettlementsById(state, settleId),
    store: (settlement) => [updateOrAddListSettlement(settlement), markPaymentsStale()],
  });

/** For a settlement's own screens. The app-wide error handler shows its failures. */
export const getSettlementThunk = (settleId: string) =>
  fetchAndStore<ListSettlement>({
    request: ({ getSettlementApi }) => getSettlementApi(settleId),
    select: (state) => selectListSettlementsById(state, settleId),
    store: (settlement) => updateOrAddListSettlement(settlement),
  });

/** The first settlement that the list got after this record of the list was fetched. */
export const findSettlementSinceThunk =
  ({
    id,
    settles_count,
  }: Pick<List, 'id' | 'settles_count'>): AppThunk<Promise<ListSettlement | undefined>> =>
  async (dispatch, _getState, { getListSettlementsApi }) => {
    const { list } = await dispatch(
      fetchList(id, ({ getListApi }) => getListApi(id, false, false)),
    );
    if (list.settles_count === null || settles_count === null) return undefined;
    const added = list.settles_count - settles_count;
    if (added <= 0) return undefined;
    const { data: newestFirst } = await getListSettlementsApi(id, 1, unconditional);
    return newestFirst.slice(0, added).at(-1);
  };

const settlementsOf = (listId: string): Collection<PagedAnswer<ListSettlement>> => ({
  key: syncKeyForSettlements(listId),
  idOf: ({ settle }) => settle.id,
  select: selectListSettlementsById,
  store: addOrUpdateListSettlements,
});

/** A page of the list's settlements, also of those in which the user neither pays nor receives. */
export const getListSettlementsThunk = (page: number, reset: boolean, listId: string) =>
  fetchNewestFirst(settlementsOf(listId), {
    page,
    reset,
    request: ({ getListSettlementsApi }, number, cacheKey) =>
      getListSettlementsApi(listId, number, { cacheKey }),
  });

const itemsOf = (
  listId: string,
  settleId: string,
  userId: string,
): Collection<PagedAnswer<ListItemContainer>> => ({
  key: syncKeyForListSettlementTransactions(listId, settleId),
  idOf: (container) => getListItem(container).id,
  select: ({ listItems }, id) => listItems.data[listId]?.settled[id],
  store: ({ data: listItemContainers }) => [
    upsertListItems({ listId, listItemContainers, settled: true }),
    addOrUpdatePayableItems(ownTransfersIn(listItemContainers, userId)),
  ],
});

/** A page of one settlement's items. */
export const getSettledListItemsThunk =
  (page: number, reset: boolean, listId: string, settleId: string): AppThunk =>
  async (dispatch, getState) => {
    const news = await dispatch(
      fetchNewestFirst(itemsOf(listId, settleId, getState().user.id), {
        page,
        reset,
        request: ({ getSettledListItemsApi }, number, cacheKey) =>
          getSettledListItemsApi(settleId, number, [ListItemSortType.PayedOn], 'desc', cacheKey),
      }),
    );
    if (news) await dispatch(fetchMissingMembers(listId, news));
  };
