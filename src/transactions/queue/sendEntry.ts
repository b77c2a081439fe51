import { mapValues } from 'es-toolkit/object';
import { isNetworkError, isRefusal } from '@/api/errors';
import {
  type GenericListTransaction,
  toGenericListTransaction,
} from '@/state/transactions/genericListTransaction';
import { getListItem } from '@/state/transactions/listItemRecords';
import {
  type Choice,
  type ExpenseQueueListItemRequest,
  getQueuedItem,
  getSavedAt,
  hasOnlyImageLeft,
  type IncomeQueueListItemRequest,
  isListQueueEdit,
  type ListPaymentQueueListItemRequest,
  type ListQueueEdit,
  type ListQueueEntry,
  type QueueExpenseListItemEdit,
  type QueueIncomeListItemEdit,
  type QueueListItemRequest,
  type QueueListPaymentListItemEdit,
} from '@/state/transactions/queueEntries';
import { QueueListItemState } from '@/state/transactions/queueItem';
import type { AppThunk } from '@/state/types';
import { findNewCurrencyThunk, updateExchangeRateForQueuePayload } from '../exchangeRates';
import { changeNewest, leftToChange } from '../mergeTransactions';
import { toEditPayload } from '../requestAttributes';
import { storedListItemSelector } from '../selectors';
import { postTransaction, putTransaction, readTransaction } from '../thunks';
import {
  attemptRequest,
  finishSendingThunk,
  giveUpIfRefused,
  removeIfUnchanged,
} from './attemptRequest';
import { sendDeletion, sendPicture } from './sendLeftovers';

/** Sends a new transaction, at the current exchange rate and in the currency that its list has now. */
const create =
  (entry: QueueListItemRequest): AppThunk =>
  async (dispatch, _getState, calls) => {
    const arrived =
      entry.attempt && (await readTransaction(toEditPayload(entry), calls).catch(giveUpIfRefused));
    if (arrived) return dispatch(finishSendingThunk(entry, arrived));

    const convert = async () => {
      const convertItem = updateExchangeRateForQueuePayload(entry.list_id, getQueuedItem(entry));
      const item = await dispatch(convertItem);
      const payload = mapValues(entry.payload, () => item);
      return item && toEditPayload({ ...entry, payload } as QueueListItemRequest);
    };
    const converted = await convert();
    // Without an exchange rate the entry stays pending until the next replay.
    if (!converted) return;

    const request = async () => {
      try {
        return await postTransaction(converted, calls);
      } catch (error) {
        await dispatch(findNewCurrencyThunk(entry.list_id, converted.amount.currency, error));
        const again = await convert();
        if (!again) throw error;
        return postTransaction(again, calls);
      }
    };
    await dispatch(attemptRequest(entry, request));
  };

/** Sends an edit. A recovered one is given up if the item was changed after it was made. */
const update =
  (edit: ListQueueEdit): AppThunk =>
  async (dispatch, getState, calls) => {
    const { payload, list_id, isRecovered } = edit;
    const container = await readTransaction(payload, calls).catch((error) => {
      const stored = storedListItemSelector(getState(), list_id, payload.id);
      // A server that can't show the record may still take the change. After an earlier attempt, which may
      // have arrived, the edit waits until the record can be seen.
      if (!stored || edit.attempt || isNetworkError(error) || isRefusal(error)) throw error;
      return stored;
    });
    const changedAt = isRecovered ? getListItem(container).updated_at : 0;
    if (changedAt >= Math.floor(getSavedAt(edit) / 1000)) {
      return calls.queue.record((entries) => removeIfUnchanged(entries, edit));
    }
    const newest = toGenericListTransaction(container) as GenericListTransaction;
    const before = leftToChange(edit, newest);
    const changed = Object.keys(before) as Choice[];
    const request = async () =>
      changed.length > 0
        ? putTransaction(changeNewest(payload, changed, newest), calls)
        : container;
    await dispatch(attemptRequest({ ...edit, before }, request));
  };

/** Sends a queue entry of any type. */
export function sendEntry(entry: ListQueueEntry): AppThunk {
  if (hasOnlyImageLeft(entry)) return sendPicture(entry);
  if (isListQueueEdit(entry)) return update(entry);
  return entry.status === QueueListItemState.Deleted ? sendDeletion(entry) : create(entry);
}

// Unused. `sendEntry` needs no type.
export const processListQueueExpense = (entry: ExpenseQueueListItemRequest) => create(entry);
export const processListQueueIncome = (entry: IncomeQueueListItemRequest) => create(entry);
export const processListQueueListPayment = (entry: ListPaymentQueueListItemRequest) =>
  create(entry);
export const processListQueueExpenseEdit = (edit: QueueExpenseListItemEdit) => update(edit);
export const processListQueueIncomeEdit = (edit: QueueIncomeListItemEdit) => update(edit);
export const processListQueueListPaymentEdit = (edit: QueueListPaymentListItemEdit) => update(edit);
