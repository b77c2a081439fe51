import { ListItemState, PayableState } from '@/api/entities/enumerations';
import type { ListPaymentAttributes } from '@/api/records/listItemBodies';
import type { ListPayment } from '@/api/records/listItems';
import type { List } from '@/api/records/lists';
import { refreshChangedListThunk } from '@/lists/thunks';
import { selectListPaymentItemById } from '@/payables/selectors';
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
 * The id for a transfer with these inputs. The server can have it although an earlier try has failed.
 * So until `forgetTransferThunk`, a retry gets the same id, also in a form opened anew or after a
 * reload, and so does whatever the same form sends instead.
 */
export const transferIdThunk =
  (formId: string, listId: string, values: unknown): AppThunk<string> =>
  (dispatch, getState) => {
    const inputs = JSON.stringify([listId, values]);
    const last = getState().localSettings.unconfirmedTransfer;
    const isRetry = last?.inputs === inputs && Date.now() - last.startedAt < RETRY_MS;
    const tried = isRetry || last?.formId === formId ? last : undefined;
    const stored = selectListPaymentItemById(getState(), tried?.id ?? '');
    const isDeleted = stored?.list_payment.status === ListItemState.Deleted;
    const id = tried && !isDeleted ? tried.id : uuid();
    const unconfirmedTransfer = { id, formId, inputs, startedAt: Date.now() };
    dispatch(updateSettings({ unconfirmedTransfer }));
    return id;
  };

/** To be called once this transfer has arrived. Another form may have sent one since. */
export const forgetTransferThunk =
  (id: string): AppThunk<void> =>
  (dispatch, getState) => {
    if (getState().localSettings.unconfirmedTransfer?.id !== id) return;
    dispatch(updateSettings({ unconfirmedTransfer: undefined }));
  };

/**
 * To be called when a form opens. If the app has shown the last transfer, the user knows that it has
 * arrived, so the same inputs stand for another one.
 */
export const forgetShownTransferThunk = (): AppThunk<void> => (dispatch, getState) => {
  const { id = '' } = getState().localSettings.unconfirmedTransfer ?? {};
  const stored = selectListPaymentItemById(getState(), id);
  if (stored && !isBrokenOffTransfer(stored)) dispatch(forgetTransferThunk(id));
};

// The next thunks can be repeated with the same transfer id: they go on from the failed attempt.

/** Records a money transfer that was paid outside the app. */
export const markTransferAsPaidThunk =
  (list: List, transfer: ListPaymentAttributes): AppThunk<Promise<ListPayment>> =>
  async (dispatch) => {
    const marked = { ...transfer, state: PayableState.Marked };
    const container = await dispatch(createListPaymentThunk(list, marked));
    dispatch(upsertListItem(container));
    dispatch(refreshChangedListThunk(list.id));
    return container.list_payment;
  };

/** Creates an unpaid money transfer, and a request to pay it. */
export const requestTransferThunk =
  (list: List, transfer: ListPaymentAttributes): AppThunk<Promise<SentPaymentRequest>> =>
  async (dispatch) => {
    const { list_payment } = await dispatch(createListPaymentThunk(list, transfer));
    const request = await dispatch(createListPaymentRequestThunk(list_payment));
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
