import type { CallOptions } from '@/api/client';
import { unconditional } from '@/api/endpoints/requests';
import { PayableState } from '@/api/entities/enumerations';
import type { ListPaymentRequestBody } from '@/api/records/listItemBodies';
import type { ListItemContainer } from '@/api/records/listItems';
import { selectListPaymentItemById } from '@/payables/selectors';
import { markStale } from '@/state/slices/localSync';
import { addOrUpdatePayableItem } from '@/state/slices/payableItems';
import { fetchAndStore, type Request } from '@/state/sync/fetchAndStore';
import {
  syncKeyForListBalance,
  syncKeyForListItems,
  syncKeyForPayable,
} from '@/state/sync/syncKeys';
import { isListPaymentListItemContainer } from '@/state/transactions/listItemRecords';
import { upsertListItem } from '@/state/transactions/listItems';
import type { ListTransactionRequest } from '@/state/transactions/queueEntries';
import { GenericListTransactionType } from '@/state/transactions/transactionType';
import type { AppThunk, ThunkExtraArgument } from '@/state/types';
import {
  toExpenseAttributes,
  toExpenseUpdate,
  toIncomeAttributes,
  toIncomeUpdate,
  toListPaymentAttributes,
  toListPaymentUpdate,
} from './requestAttributes';
import { storedListItemSelector } from './selectors';

const { Expense, Income, ListPayment } = GenericListTransactionType;

/** Sends a request and stores the item in its response. A money transfer is also a payable. */
const requestItem =
  <Container extends ListItemContainer | undefined>(
    request: (calls: ThunkExtraArgument) => Promise<Container>,
  ): AppThunk<Promise<Container>> =>
  async (dispatch, _getState, calls) => {
    const container = await request(calls);
    if (container) dispatch(upsertListItem(container));
    if (isListPaymentListItemContainer(container)) dispatch(addOrUpdatePayableItem(container));
    return container;
  };

/** Sends a new transaction. */
export function postTransaction(
  request: ListTransactionRequest,
  calls: ThunkExtraArgument,
): Promise<ListItemContainer> {
  const { list_id } = request;
  switch (request.type) {
    case Expense:
      return calls.createListExpenseApi(list_id, { expense: toExpenseAttributes(request) });
    case Income:
      return calls.createListIncomeApi(list_id, { income: toIncomeAttributes(request) });
    case ListPayment:
      return calls.createListPaymentListItemContainerApi(list_id, {
        list_payment: { ...toListPaymentAttributes(request), state: PayableState.Marked },
      });
  }
}

/** Sends a changed transaction. Resolves to undefined if the response has no body. */
export function putTransaction(
  request: ListTransactionRequest,
  calls: ThunkExtraArgument,
): Promise<ListItemContainer | undefined> {
  const { id } = request;
  switch (request.type) {
    case Expense:
      return calls.updateListExpenseApi(id, { expense: toExpenseUpdate(request) });
    case Income:
      return calls.updateListIncomeApi(id, { income: toIncomeUpdate(request) });
    case ListPayment:
      return calls.updateListPaymentListItemContainerApi(id, {
        list_payment: toListPaymentUpdate(request),
      });
  }
}

/** Reads what the server has of a transaction. */
export function readTransaction(
  { type, id }: Pick<ListTransactionRequest, 'type' | 'id'>,
  calls: ThunkExtraArgument,
): Promise<ListItemContainer> {
  if (type === Expense) return calls.getExpenseApi(id);
  return type === Income
    ? calls.getIncomeApi(id)
    : calls.getListPaymentListItemContainerApi(id, unconditional);
}

// Unused. The editor saves through the queue, which also decides whether to store the response.
export const createListTransactionThunk = (request: ListTransactionRequest) =>
  requestItem((calls) => postTransaction(request, calls));
export const updateListTransactionThunk = (request: ListTransactionRequest) =>
  requestItem((calls) => putTransaction(request, calls));

/** The item stays in the store, with the status "deleted". */
export const deleteListTransactionThunk = (type: GenericListTransactionType, id: string) =>
  requestItem<ListItemContainer | undefined>((calls) => {
    switch (type) {
      case Expense:
        return calls.deleteExpenseListItemContainerApi(id);
      case Income:
        return calls.deleteIncomeListItemContainerApi(id);
      case ListPayment:
        return calls.deleteListPaymentListItemContainerApi(id);
    }
  });

/** These are always sent in full, so the stored copy is never needed. */
const fetchItem = <Container extends ListItemContainer>(request: Request<Container>) =>
  fetchAndStore({ request, select: () => undefined, store: upsertListItem });

export const getExpenseThunk = (id: string, options?: CallOptions) =>
  fetchItem((calls) => calls.getExpenseApi(id, options));

export const getIncomeThunk = (id: string, options?: CallOptions) =>
  fetchItem((calls) => calls.getIncomeApi(id, options));

/** A changed money transfer also makes its list's items and balances stale. */
export const getListPaymentListItemContainerThunk = (id: string, options?: CallOptions) =>
  fetchAndStore({
    key: syncKeyForPayable(id),
    request: (calls) => calls.getListPaymentListItemContainerApi(id, options),
    // Screens show the list's copy, which may be gone while the payable is still stored.
    select: (state) => {
      const stored = selectListPaymentItemById(state, id);
      return stored && storedListItemSelector(state, stored.list_payment.list_id, id) && stored;
    },
    store: (container) => {
      const { list_id } = container.list_payment;
      return [
        upsertListItem(container),
        addOrUpdatePayableItem(container),
        markStale(syncKeyForListItems(list_id), syncKeyForListBalance(list_id)),
      ];
    },
  });

export function getListItemThunk({
  type,
  id,
}: Pick<ListTransactionRequest, 'type' | 'id'>): AppThunk<Promise<ListItemContainer>> {
  if (type === Expense) return getExpenseThunk(id);
  return type === Income ? getIncomeThunk(id) : getListPaymentListItemContainerThunk(id);
}

/** Unused. The editor saves through the queue, and payments use `createListPaymentThunk`. */
export const createListPaymentListItemContainerThunk = (
  listId: string,
  body: ListPaymentRequestBody,
) => requestItem((calls) => calls.createListPaymentListItemContainerApi(listId, body));
