import { ListItemState, PayableState } from '@/api/entities/enumerations';
import type { ListPaymentAttributes } from '@/api/records/listItemBodies';
import type { ListPayment } from '@/api/records/listItems';
import type { PaymentRequestPayableItemContainer } from '@/api/records/payables';
import { refreshChangedListThunk } from '@/lists/thunks';
import { isPaidOrMarked } from '@/payables/model';
import { changePayable, getPaymentRequestThunk } from '@/payables/thunks';
import { uuid } from '@/platform/device/random';
import { updateSettings } from '@/state/slices/localSettings';
import { getListItem, isListPaymentListItemContainer } from '@/state/transactions/listItemRecords';
import { upsertListItem } from '@/state/transactions/listItems';
import { GenericListTransactionType } from '@/state/transactions/transactionType';
import type { AppThunk } from '@/state/types';
import { listItemByIdSelector } from '@/transactions/selectors';
import { logTransactionEvent } from '@/transactions/transactionEvents';
import { falseIfRefused, findFailedAttemptThunk } from '../earlierAttempts';
import { createListPaymentRequestThunk, createListPaymentThunk } from '../listPayments';

const RETRY_MS = 60 * 60 * 1000;

/**
 * The id for a transfer with these inputs. Until `forgetTransferId`, the same inputs get the same
 * id, also in a form opened anew or after a reload, so a retry doesn't add the transfer twice.
 */
export const transferIdThunk =
  (listId: string, values: unknown): AppThunk<string> =>
  (dispatch, getState) => {
    const state = getState();
    const inputs = JSON.stringify([listId, values]);
    const last = state.localSettings.unconfirmedTransfer;
    if (last?.inputs === inputs && Date.now() - last.startedAt < RETRY_MS) {
      const stored = listItemByIdSelector(state, listId, last.id, state.user.id);
      if (!stored || getListItem(stored).status !== ListItemState.Deleted) return last.id;
    }
    const id = uuid();
    dispatch(updateSettings({ unconfirmedTransfer: { id, inputs, startedAt: Date.now() } }));
    return id;
  };

export const forgetTransferId = () => updateSettings({ unconfirmedTransfer: undefined });

/**
 * To be called when a form opens. If the list shows the last transfer as paid, the user knows that it
 * has arrived, so the same inputs stand for another one.
 */
export const forgetPaidTransferThunk =
  (listId: string): AppThunk<void> =>
  (dispatch, getState) => {
    const { localSettings, user } = getState();
    const { id = '' } = localSettings.unconfirmedTransfer ?? {};
    const stored = listItemByIdSelector(getState(), listId, id, user.id);
    if (!isListPaymentListItemContainer(stored)) return;
    if (isPaidOrMarked(stored.list_payment.state)) dispatch(forgetTransferId());
  };

/** Resolves to the id of an earlier transfer between the same members that was left unpaid. */
const findFailedTransferThunk = (
  listId: string,
  { payer_id, beneficiary_id }: ListPaymentAttributes,
) =>
  findFailedAttemptThunk(
    (attempt) =>
      'list_payment' in attempt &&
      attempt.list_payment.list_id === listId &&
      attempt.list_payment.payer_id === payer_id &&
      attempt.list_payment.beneficiary_id === beneficiary_id,
  );

// The next thunks can be repeated with the same transfer id: they go on from the failed attempt.

/**
 * Resolves to the id of the transfer that is to be paid now. It is an earlier one if that was left
 * unpaid, so that failed attempts don't pile up in the list.
 */
export const beginTransferThunk =
  (listId: string, transfer: ListPaymentAttributes): AppThunk<Promise<string>> =>
  async (dispatch, getState) => {
    const { id } = transfer;
    const earlierId = await dispatch(findFailedTransferThunk(listId, transfer));
    const goesOn =
      earlierId !== undefined &&
      (await dispatch(updateTransferThunk({ ...transfer, id: earlierId })).then(
        () => true,
        falseIfRefused,
      ));
    if (goesOn) {
      // Otherwise a new form with the same inputs could repeat a payment of unknown outcome.
      const { unconfirmedTransfer: last } = getState().localSettings;
      if (last?.id === id) {
        dispatch(updateSettings({ unconfirmedTransfer: { ...last, id: earlierId } }));
      }
      dispatch(refreshChangedListThunk(listId));
      return earlierId;
    }
    const created = await dispatch(createListPaymentThunk(listId, { list_payment: transfer }));
    return created.list_payment.id;
  };

const updateTransferThunk = ({ id, ...list_payment }: ListPaymentAttributes) =>
  changePayable((calls) => calls.updateListPaymentListItemContainerApi(id, { list_payment }));

/**
 * Resolves to the id under which a transfer of the user is marked as paid: that of an earlier one that
 * was left unpaid, or else its own. A retry keeps the choice, because the first try may have arrived.
 */
export const idForMarkingThunk =
  (listId: string, transfer: ListPaymentAttributes): AppThunk<Promise<string>> =>
  async (dispatch, getState) => {
    const { unconfirmedTransfer: last } = getState().localSettings;
    if (!last || last.isMarked) return transfer.id;
    const earlierId = await dispatch(findFailedTransferThunk(listId, transfer));
    const id = earlierId ?? transfer.id;
    dispatch(updateSettings({ unconfirmedTransfer: { ...last, id, isMarked: true } }));
    return id;
  };

/** Records a money transfer that was paid outside the app. */
export const markTransferAsPaidThunk =
  (listId: string, transfer: ListPaymentAttributes): AppThunk<Promise<ListPayment>> =>
  async (dispatch) => {
    const marked = { ...transfer, state: PayableState.Marked };
    let container = await dispatch(createListPaymentThunk(listId, { list_payment: marked }));
    // A payment or a request that failed halfway has left this transfer unpaid.
    if (!isPaidOrMarked(container.list_payment.state)) {
      container = (await dispatch(updateTransferThunk(marked))) ?? container;
    }
    dispatch(upsertListItem(container));
    dispatch(refreshChangedListThunk(listId));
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
