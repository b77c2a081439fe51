import { PayableState } from '@/api/entities/enumerations';
import type { ListPaymentAttributes } from '@/api/records/listItemBodies';
import type { ListPayment } from '@/api/records/listItems';
import type { PaymentRequestPayableItemContainer } from '@/api/records/payables';
import { changePayable, getPaymentRequestThunk } from '@/payables/thunks';
import { markListChanged } from '@/state/sync/listViews';
import { upsertListItem } from '@/state/transactions/listItems';
import { GenericListTransactionType } from '@/state/transactions/transactionType';
import type { AppThunk } from '@/state/types';
import { logTransactionEvent } from '@/transactions/transactionEvents';
import { createListPaymentRequestThunk, createListPaymentThunk } from '../listPayments';

// Both thunks can be repeated with the same transfer id: they go on where the last attempt failed.

/** Records a money transfer that was paid outside the app. */
export const markTransferAsPaidThunk =
  (listId: string, transfer: ListPaymentAttributes): AppThunk<Promise<ListPayment>> =>
  async (dispatch) => {
    const marked = { ...transfer, state: PayableState.Marked };
    let container = await dispatch(createListPaymentThunk(listId, { list_payment: marked }));
    // A request that failed halfway has left this transfer unpaid.
    if (container.list_payment.state !== PayableState.Marked) {
      const { id, ...list_payment } = marked;
      const changed = await dispatch(
        changePayable((calls) => calls.updateListPaymentListItemContainerApi(id, { list_payment })),
      );
      container = changed ?? container;
    }
    dispatch(upsertListItem(container));
    dispatch(markListChanged(listId));
    return container.list_payment;
  };

/** Creates an unpaid money transfer, and a request to pay it. */
export const requestTransferThunk =
  (
    listId: string,
    transfer: ListPaymentAttributes,
  ): AppThunk<Promise<PaymentRequestPayableItemContainer>> =>
  async (dispatch) => {
    const { list_payment } = await dispatch(
      createListPaymentThunk(listId, { list_payment: transfer }),
    );
    // It exists if the response to an earlier attempt was lost.
    const earlier = list_payment.effective_payment_request.payment_request;
    const request = await dispatch(
      earlier ? getPaymentRequestThunk(earlier.id) : createListPaymentRequestThunk(list_payment.id),
    );
    dispatch(logNewTransfer(list_payment));
    return request;
  };

export const logNewTransfer = ({ id, list_id, name, source_amount, payed_on }: ListPayment) =>
  logTransactionEvent('add', {
    type: GenericListTransactionType.ListPayment,
    id,
    list_id,
    name,
    source_amount,
    date: payed_on,
    shares: [],
    hasPicture: false,
    offline: false,
  });
