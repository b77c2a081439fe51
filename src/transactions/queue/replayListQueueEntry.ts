import { PayableState } from '@/api/entities/enumerations';
import type { ListItemContainer } from '@/api/records/listItems';
import { getListItem } from '@/state/transactions/listItemRecords';
import { localImage } from '@/state/transactions/queueContainers';
import {
  type ExpenseQueueListItemRequest,
  type IncomeQueueListItemRequest,
  isExpenseQueueListItemRequest,
  isIncomeQueueListItemRequest,
  isListPaymentQueueListItemRequest,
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
import type { AppThunk } from '@/state/types';
import { updateExchangeRateForQueuePayload } from '../exchangeRates';
import { toExpenseUpdate, toIncomeUpdate, toListPaymentUpdate } from '../requestAttributes';
import { sendListQueueEntry } from './sendListQueueEntry';

const create =
  <Item extends QueuedExpense | QueuedIncome | QueuedListPayment>(
    entry: QueueListItemRequest,
    queued: Item,
    post: (item: Omit<Item, 'image'>) => Promise<ListItemContainer>,
  ): AppThunk =>
  async (dispatch) => {
    const exchanged = await dispatch(updateExchangeRateForQueuePayload(queued));
    // Without an exchange rate the entry stays pending until the next replay.
    if (!exchanged) return;
    const { image: _image, ...item } = exchanged;
    await dispatch(sendListQueueEntry(entry, () => post(item)));
  };

type UploadImage = (id: string, filename: string, mime: string, path: string) => Promise<unknown>;

const update =
  (
    edit: ListQueueEdit,
    save: () => Promise<ListItemContainer | undefined>,
    uploadImage: UploadImage,
  ): AppThunk =>
  (dispatch, getState) => {
    const { id, list_id, type, imageToUpload, onlyImageLeft } = edit.payload;
    if (!imageToUpload || !onlyImageLeft) return dispatch(sendListQueueEntry(edit, save));

    const { filename = '', mime, path } = imageToUpload;
    return dispatch(
      sendListQueueEntry(edit, async () => {
        await uploadImage(id, filename, mime, path);
        const stored = getState().listItems.data[list_id]?.unsettled[id];
        return stored && { ...stored, [type]: { ...getListItem(stored), image: localImage(path) } };
      }),
    );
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
  (dispatch, _getState, { putListExpenseApi, patchListExpenseImageApi }) =>
    dispatch(
      update(
        edit,
        () => putListExpenseApi(edit.payload.id, { expense: toExpenseUpdate(edit.payload) }),
        patchListExpenseImageApi,
      ),
    );

export const processListQueueIncomeEdit =
  (edit: QueueIncomeListItemEdit): AppThunk =>
  (dispatch, _getState, { putListIncomeApi, patchListIncomeImageApi }) =>
    dispatch(
      update(
        edit,
        () => putListIncomeApi(edit.payload.id, { income: toIncomeUpdate(edit.payload) }),
        patchListIncomeImageApi,
      ),
    );

export const processListQueueListPaymentEdit =
  (edit: QueueListPaymentListItemEdit): AppThunk =>
  (dispatch, _getState, { updateListPaymentListItemContainerApi, patchListListPaymentImageApi }) =>
    dispatch(
      update(
        edit,
        () =>
          updateListPaymentListItemContainerApi(edit.payload.id, {
            list_payment: toListPaymentUpdate(edit.payload),
          }),
        patchListListPaymentImageApi,
      ),
    );

/** Sends a queue entry of any type. */
export function replayListQueueEntry(entry: ListQueueEntry): AppThunk {
  if (isExpenseQueueListItemRequest(entry)) return processListQueueExpense(entry);
  if (isIncomeQueueListItemRequest(entry)) return processListQueueIncome(entry);
  if (isListPaymentQueueListItemRequest(entry)) return processListQueueListPayment(entry);
  if (isQueueExpenseListItemEdit(entry)) return processListQueueExpenseEdit(entry);
  if (isQueueIncomeListItemEdit(entry)) return processListQueueIncomeEdit(entry);
  return processListQueueListPaymentEdit(entry as QueueListPaymentListItemEdit);
}
