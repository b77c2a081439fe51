import type { PickedImage } from '@/platform/pictures/imagePicker';
import { listQueueItemsSelector } from '@/state/transactions/listItemSelectors';
import {
  addListQueueEdit,
  addListQueueExpense,
  addListQueueIncome,
  addListQueueListPayment,
  findListQueueItem,
  updateListQueueEdit,
  updateListQueueExpense,
  updateListQueueIncome,
  updateListQueueListPayment,
} from '@/state/transactions/listQueue';
import {
  getQueuedItem,
  type ListQueueItem,
  type ListTransactionRequest,
  QueueListItemState,
} from '@/state/transactions/queueEntries';
import { GenericListTransactionType } from '@/state/transactions/transactionType';
import type { AppThunk, RootState } from '@/state/types';
import {
  toExpenseAttributes,
  toIncomeAttributes,
  toListPaymentAttributes,
} from './requestAttributes';

/** The action that adds a new transaction to the queue or, if `isRewritten`, replaces its entry. */
function storeNewItem(
  entry: Omit<ListQueueItem, 'payload'>,
  request: ListTransactionRequest,
  image: PickedImage | undefined,
  isRewritten: boolean,
) {
  if (request.type === GenericListTransactionType.ListPayment) {
    const payload = { list_payment: { ...toListPaymentAttributes(request), image } };
    return (isRewritten ? updateListQueueListPayment : addListQueueListPayment)({
      ...entry,
      payload,
    });
  }
  if (request.type === GenericListTransactionType.Income) {
    const payload = { income: { ...toIncomeAttributes(request), image } };
    return (isRewritten ? updateListQueueIncome : addListQueueIncome)({ ...entry, payload });
  }
  const payload = { expense: { ...toExpenseAttributes(request), image } };
  return (isRewritten ? updateListQueueExpense : addListQueueExpense)({ ...entry, payload });
}

function newEntry(state: RootState, list_id: string, user_id: string) {
  let created = Date.now();
  while (findListQueueItem(state.listQueue, String(created))) created += 1;
  return {
    queue_id: String(created),
    user_id,
    list_id,
    status: QueueListItemState.Pending,
    created,
  };
}

type Queue = (
  listId: string,
  userId: string,
  request: ListTransactionRequest,
  picture?: PickedImage,
) => AppThunk<void>;

export const queueNewTransaction: Queue =
  (listId, userId, request, picture) => (dispatch, getState) => {
    dispatch(storeNewItem(newEntry(getState(), listId, userId), request, picture, false));
  };

/**
 * Looks up entries by transaction id, not by queue id: while the editor was open, the entry may
 * have been sent or turned into an edit.
 */
export const queueChange: Queue = (listId, userId, request, picture) => (dispatch, getState) => {
  const { queueItems, edits } = listQueueItemsSelector(getState(), listId, userId);
  const newItem = queueItems.find((entry) => getQueuedItem(entry).id === request.id);
  if (newItem) {
    const { payload: _payload, ...entry } = newItem;
    const rewritten = { ...entry, status: QueueListItemState.Pending, created: Date.now() };
    dispatch(storeNewItem(rewritten, request, picture, true));
    return;
  }
  const payload = { ...request, imageToUpload: picture };
  const edit = edits.find((entry) => entry.payload.id === request.id);
  if (edit) dispatch(updateListQueueEdit({ ...payload, queue_id: edit.queue_id }));
  else dispatch(addListQueueEdit({ ...newEntry(getState(), listId, userId), payload }));
};
