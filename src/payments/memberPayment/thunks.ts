import { ListItemState, PayableState } from '@/api/entities/enumerations';
import type { ListPaymentAttributes } from '@/api/records/listItemBodies';
import type { ListPayment } from '@/api/records/listItems';
import type { List } from '@/api/records/lists';
import { refreshChangedListThunk } from '@/lists/thunks';
import { isPaidOrMarked } from '@/payables/model';
import { selectListPaymentItemById } from '@/payables/selectors';
import { changePayable, getPaymentRequestThunk } from '@/payables/thunks';
import { uuid } from '@/platform/device/random';
import { updateSettings } from '@/state/slices/localSettings';
import { isBrokenOffTransfer } from '@/state/transactions/listItemRecords';
import { upsertListItem } from '@/state/transactions/listItems';
import { GenericListTransactionType } from '@/state/transactions/transactionType';
import type { AppThunk } from '@/state/types';
import { logTransactionEvent } from '@/transactions/transactionEvents';
import {
  createListPaymentRequestThunk,
  createListPaymentThunk,
  type SentPaymentRequest,
} from '../listPayments';

const RETRY_MS = 60 * 60 * 1000;

/**
 * The id for a transfer with these inputs. Until `forgetTransferId`, the same inputs get the same
 * id, also in a form opened anew or after a reload, so a retry doesn't add the transfer twice.
 */
export const transferIdThunk =
  (listId: string, values: unknown): AppThunk<string> =>
  (dispatch, getState) => {
    const inputs = JSON.stringify([listId, values]);
    const last = getState().localSettings.unconfirmedTransfer;
    if (last?.inputs === inputs && Date.now() - last.startedAt < RETRY_MS) {
      const stored = selectListPaymentItemById(getState(), last.id);
      if (stored?.list_payment.status !== ListItemState.Deleted) return last.id;
    }
    const id = uuid();
    dispatch(updateSettings({ unconfirmedTransfer: { id, inputs, startedAt: Date.now() } }));
    return id;
  };

export const forgetTransferId = () => updateSettings({ unconfirmedTransfer: undefined });

/**
 * To be called when a form opens. If the app has shown the last transfer, the user knows that it has
 * arrived, so the same inputs stand for another one.
 */
export const forgetShownTransferThunk = (): AppThunk<void> => (dispatch, getState) => {
  const { id = '' } = getState().localSettings.unconfirmedTransfer ?? {};
  const stored = selectListPaymentItemById(getState(), id);
  if (stored && !isBrokenOffTransfer(stored)) dispatch(forgetTransferId());
};

// The next thunks can be repeated with the same transfer id: they go on from the failed attempt.

const updateTransferThunk = ({ id, ...list_payment }: ListPaymentAttributes) =>
  changePayable((calls) => calls.updateListPaymentListItemContainerApi(id, { list_payment }));

/** Records a money transfer that was paid outside the app. */
export const markTransferAsPaidThunk =
  (list: List, transfer: ListPaymentAttributes): AppThunk<Promise<ListPayment>> =>
  async (dispatch) => {
    const marked = { ...transfer, state: PayableState.Marked };
    let container = await dispatch(createListPaymentThunk(list, marked));
    // A request that failed halfway has left this transfer unpaid.
    if (!isPaidOrMarked(container.list_payment.state)) {
      container = (await dispatch(updateTransferThunk(marked))) ?? container;
    }
    dispatch(upsertListItem(container));
    dispatch(refreshChangedListThunk(list.id));
    return container.list_payment;
  };

/** Creates an unpaid money transfer, and a request to pay it. */
export const requestTransferThunk =
  (list: List, transfer: ListPaymentAttributes): AppThunk<Promise<SentPaymentRequest>> =>
  async (dispatch) => {
    const { list_payment } = await dispatch(createListPaymentThunk(list, transfer));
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
