import { ZelvantoError } from '@/api/errors';
import type { ListPaymentRequestBody } from '@/api/records/listItemBodies';
import type { ListPaymentListItemContainer } from '@/api/records/listItems';
import type { PaymentRequestPayableItemContainer } from '@/api/records/payables';
import { changePayable } from '@/payables/thunks';
import { markStale } from '@/state/slices/localSync';
import { syncKeyForListBalance, syncKeyForListItems } from '@/state/sync/syncKeys';
import type { AppThunk } from '@/state/types';
import { getListPaymentListItemContainerThunk } from '@/transactions/thunks';

const markListStale = (listId: string) =>
  markStale(syncKeyForListItems(listId), syncKeyForListBalance(listId));

/** Creates a money transfer. Repeated with the same id, it resolves to the first one. */
export const createListPaymentThunk =
  (listId: string, body: ListPaymentRequestBody): AppThunk<Promise<ListPaymentListItemContainer>> =>
  async (dispatch) => {
    try {
      return await dispatch(
        changePayable((calls) => calls.createListPaymentListItemContainerApi(listId, body)),
      );
    } catch (error) {
      // Duplicate id: an earlier attempt created the transfer.
      if (!(error instanceof ZelvantoError && error.errors.id)) throw error;
      return await dispatch(getListPaymentListItemContainerThunk(body.list_payment.id));
    } finally {
      // Also after a failure, which may be only a lost response.
      dispatch(markListStale(listId));
    }
  };

/** Asks the payer of an unpaid money transfer to pay it. */
export const createListPaymentRequestThunk =
  (listPaymentId: string): AppThunk<Promise<PaymentRequestPayableItemContainer>> =>
  async (dispatch) => {
    const container = await dispatch(
      changePayable((calls) => calls.createListPaymentPaymentRequestApi(listPaymentId)),
    );
    dispatch(markListStale(container.payment_request.list_id));
    return container;
  };
