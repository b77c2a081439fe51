import { unconditional } from '@/api/endpoints/requests';
import { PayableState } from '@/api/entities/enumerations';
import type { ListItemContainer } from '@/api/records/listItems';
import { getListItem } from '@/state/transactions/listItemRecords';
import { addKnownVersions } from '@/state/transactions/listQueue';
import { toQueueListItemContainer } from '@/state/transactions/queueContainers';
import {
  type ExpenseQueueListItemRequest,
  getSavedAt,
  hasOnlyImageLeft,
  type IncomeQueueListItemRequest,
  isExpenseQueueListItemRequest,
  isIncomeQueueListItemRequest,
  isListPaymentQueueListItemRequest,
  isListQueueEdit,
  isQueueExpenseListItemEdit,
  isQueueIncomeListItemEdit,
  type ListPaymentQueueListItemRequest,
  type ListQueueEdit,
  type ListQueueEntry,
  type QueuedExpense,
  type QueuedIncome,
  type QueuedListPayment,
  type QueueExpenseListItemEdit,
  type QueueIncomeListItemEdit,
  type QueueListItemRequest,
  type QueueListPaymentListItemEdit,
} from '@/state/transactions/queueEntries';
import { QueueListItemState } from '@/state/transactions/queueItem';
import type { AppThunk } from '@/state/types';
import { findNewCurrencyThunk, updateExchangeRateForQueuePayload } from '../exchangeRates';
import { changeNewest, versionsOf, withChange } from '../mergeTransactions';
import { toExpenseUpdate, toIncomeUpdate, toListPaymentUpdate } from '../requestAttributes';
import { sendDeletion, sendPicture } from './sendLeftovers';
import { removeIfUnchanged, sendListQueueEntry } from './sendListQueueEntry';

/** Notes a version before it is sent, because the app may be closed before the answer. */
const noteVersion =
  ({ queue_id }: ListQueueEntry, container: ListItemContainer | undefined): AppThunk =>
  (_dispatch, _getState, { queue }) =>
    queue.record(() => addKnownVersions({ queue_id, versions: versionsOf(container) }));

const create =
  <Item extends QueuedExpense | QueuedIncome | QueuedListPayment>(
    entry: QueueListItemRequest,
    queued: Item,
    post: (item: Omit<Item, 'image'>) => Promise<ListItemContainer>,
  ): AppThunk =>
  async (dispatch) => {
    const convert = () => dispatch(updateExchangeRateForQueuePayload(entry.list_id, queued));
    const send = async ({ image: _image, ...item }: Item) => {
      await dispatch(noteVersion(entry, toQueueListItemContainer(entry)));
      return post(item);
    };
    const converted = await convert();
    // Without an exchange rate the entry stays pending until the next replay.
    if (!converted) return;

    const request = async () => {
      try {
        return await send(converted);
      } catch (error) {
        await dispatch(findNewCurrencyThunk(entry.list_id, converted.amount.currency, error));
        const again = await convert();
        if (!again) throw error;
        return send(again);
      }
    };
    await dispatch(sendListQueueEntry(entry, request));
  };

/** A recovered edit is given up if the item was changed after it was made. */
const update =
  <Edit extends ListQueueEdit>(
    edit: Edit,
    fetchItem: () => Promise<ListItemContainer>,
    send: (request: Edit['payload']) => Promise<ListItemContainer | undefined>,
  ): AppThunk =>
  async (dispatch, _getState, { queue }) => {
    const { payload, known } = edit;
    const save = async () => {
      if (!known?.length) return send(payload);
      const newest = await fetchItem();
      await dispatch(noteVersion(edit, withChange(newest, payload)));
      return send(changeNewest(known, payload, newest));
    };
    const changedAt = edit.isRecovered ? getListItem(await fetchItem()).updated_at : 0;
    if (changedAt < Math.floor(getSavedAt(edit) / 1000))
      await dispatch(sendListQueueEntry(edit, save));
    else await queue.record((entries) => removeIfUnchanged(entries, edit));
  };

export const processListQueueExpense =
  (entry: ExpenseQueueListItemRequest): AppThunk =>
  (dispatch, _getState, { createListExpenseApi }) =>
    dispatch(
      create(entry, entry.payload.expense, (expense) =>
        createListExpenseApi(entry.list_id, { expense }),
      ),
    );

export const processListQueueIncome =
  (entry: IncomeQueueListItemRequest): AppThunk =>
  (dispatch, _getState, { createListIncomeApi }) =>
    dispatch(
      create(entry, entry.payload.income, (income) =>
        createListIncomeApi(entry.list_id, { income }),
      ),
    );

export const processListQueueListPayment =
  (entry: ListPaymentQueueListItemRequest): AppThunk =>
  (dispatch, _getState, { createListPaymentListItemContainerApi }) =>
    dispatch(
      create(entry, entry.payload.list_payment, (list_payment) =>
        createListPaymentListItemContainerApi(entry.list_id, {
          list_payment: { state: PayableState.Marked, ...list_payment },
        }),
      ),
    );

export const processListQueueExpenseEdit =
  (edit: QueueExpenseListItemEdit): AppThunk =>
  (dispatch, _getState, { getExpenseApi, updateListExpenseApi }) =>
    dispatch(
      update(
        edit,
        () => getExpenseApi(edit.payload.id),
        (request) => updateListExpenseApi(request.id, { expense: toExpenseUpdate(request) }),
      ),
    );

export const processListQueueIncomeEdit =
  (edit: QueueIncomeListItemEdit): AppThunk =>
  (dispatch, _getState, { getIncomeApi, updateListIncomeApi }) =>
    dispatch(
      update(
        edit,
        () => getIncomeApi(edit.payload.id),
        (request) => updateListIncomeApi(request.id, { income: toIncomeUpdate(request) }),
      ),
    );

export const processListQueueListPaymentEdit =
  (edit: QueueListPaymentListItemEdit): AppThunk =>
  (dispatch, _getState, calls) =>
    dispatch(
      update(
        edit,
        () => calls.getListPaymentListItemContainerApi(edit.payload.id, unconditional),
        (request) =>
          calls.updateListPaymentListItemContainerApi(request.id, {
            list_payment: toListPaymentUpdate(request),
          }),
      ),
    );

/** Sends a queue entry of any type. */
export function replayListQueueEntry(entry: ListQueueEntry): AppThunk {
  if (hasOnlyImageLeft(entry)) return sendPicture(entry);
  if (entry.status === QueueListItemState.Deleted && !isListQueueEdit(entry))
    return sendDeletion(entry);
  if (isExpenseQueueListItemRequest(entry)) return processListQueueExpense(entry);
  if (isIncomeQueueListItemRequest(entry)) return processListQueueIncome(entry);
  if (isListPaymentQueueListItemRequest(entry)) return processListQueueListPayment(entry);
  if (isQueueExpenseListItemEdit(entry)) return processListQueueExpenseEdit(entry);
  if (isQueueIncomeListItemEdit(entry)) return processListQueueIncomeEdit(entry);
  return processListQueueListPaymentEdit(entry as QueueListPaymentListItemEdit);
}
