import type { ListItemContainer } from '@/api/records/listItems';
import { reportUnexpected } from '@/api/reportUnexpected';
import type { PickedImage } from '@/platform/pictures/imagePicker';
import { keptPictures } from '@/platform/pictures/keptPictures';
import { getListItem, getListItemType } from '@/state/transactions/listItemRecords';
import {
  addListQueueEdit,
  addListQueueExpense,
  addListQueueIncome,
  addListQueueListPayment,
  deleteListQueueItem,
  findListQueueItem,
  type ListQueue,
  ownListQueueEntries,
  updateListQueueEdit,
  updateListQueueExpense,
  updateListQueueIncome,
  updateListQueueItemStatus,
  updateListQueueListPayment,
} from '@/state/transactions/listQueue';
import {
  getQueuedItemId,
  getQueuedPicture,
  isListQueueEdit,
  type ListQueueItem,
  type ListTransactionRequest,
  QueueListItemState,
} from '@/state/transactions/queueEntries';
import { GenericListTransactionType } from '@/state/transactions/transactionType';
import type { AppThunk } from '@/state/types';
import {
  toExpenseAttributes,
  toIncomeAttributes,
  toListPaymentAttributes,
} from './requestAttributes';
import { deleteListTransactionThunk } from './thunks';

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

function newEntry(entries: ListQueue, list_id: string, user_id: string) {
  let created = Date.now();
  while (findListQueueItem(entries, String(created))) created += 1;
  return {
    queue_id: String(created),
    user_id,
    list_id,
    status: QueueListItemState.Pending,
    created,
  };
}

/**
 * Entries are looked up by transaction id, not by queue id: while the editor was open, the entry
 * may have been sent or turned into an edit.
 */
const findEntry = (entries: ListQueue, listId: string, userId: string, itemId: string) =>
  ownListQueueEntries(entries, listId, userId).find((entry) => getQueuedItemId(entry) === itemId);

/** `picture` is null to remove the transaction's picture, and undefined to leave it as it is. */
type Queue = (
  listId: string,
  userId: string,
  request: ListTransactionRequest,
  picture?: PickedImage | null,
) => AppThunk;

const queueTransaction =
  (isNew: boolean): Queue =>
  (listId, userId, request, picture) =>
  async (_dispatch, _getState, { queue }) => {
    const kept = picture && (await keepPicture(picture));
    try {
      await queue.save((entries) => {
        const entry = findEntry(entries, listId, userId, request.id);
        const image = kept === undefined ? entry && getQueuedPicture(entry) : (kept ?? undefined);
        if (!entry) {
          const fields = newEntry(entries, listId, userId);
          if (isNew) return storeNewItem(fields, request, image, false);
          return addListQueueEdit({ ...fields, payload: toEdit(request, image, kept === null) });
        }
        if (isListQueueEdit(entry)) {
          const isRemoved = kept === undefined ? entry.payload.removeImage : kept === null;
          const { queue_id } = entry;
          return updateListQueueEdit(toEdit({ ...request, queue_id }, image, isRemoved));
        }
        const { payload: _payload, isRecovered: _isRecovered, ...fields } = entry;
        // Always later than before, since that is how the replay recognises a rewritten entry.
        const created = Math.max(Date.now(), entry.created + 1);
        const status = QueueListItemState.Pending;
        return storeNewItem({ ...fields, status, created }, request, image, true);
      });
    } catch (error) {
      if (kept) keptPictures.remove(kept.path);
      throw error;
    }
  };

const toEdit = (
  request: ListTransactionRequest,
  imageToUpload: PickedImage | undefined,
  isRemoved: boolean | undefined,
) => ({ ...request, imageToUpload, ...(isRemoved && { removeImage: true }) });

/** Picked pictures lie in the cache folder. If the copy fails, that is still better than none. */
async function keepPicture(picture: PickedImage): Promise<PickedImage> {
  const path = await keptPictures.keep(picture.path).catch(reportUnexpected);
  return { ...picture, path: path ?? picture.path };
}

/** Resolves once the transaction is on the disk. Otherwise rejects, with the queue as it was. */
export const queueNewTransaction = queueTransaction(true);

/** Like `queueNewTransaction`, for a change of a stored or a queued transaction. */
export const queueChange = queueTransaction(false);

/**
 * Deletes a transaction as it is shown: stored, queued, or stored with a queued edit. Resolves to
 * the deleted item, or to undefined if the server's response is not that item.
 */
export const deleteTransactionThunk =
  (container: ListItemContainer): AppThunk<Promise<ListItemContainer | undefined>> =>
  async (dispatch, getState, { queue }) => {
    const { id, list_id } = getListItem(container);
    const userId = getState().user.id;

    let wasOnlyQueued = false;
    await queue.save((entries) => {
      const entry = findEntry(entries, list_id, userId, id);
      if (!entry || isListQueueEdit(entry) || entry.status === QueueListItemState.Deleted) return;
      wasOnlyQueued = true;
      // The server may have it from a request whose response was lost or is still to come.
      return updateListQueueItemStatus({ ...entry, status: QueueListItemState.Deleted });
    });
    if (wasOnlyQueued) return container;

    const deleted = await dispatch(deleteListTransactionThunk(getListItemType(container), id));
    if (!deleted) return undefined;
    await queue.record((entries) => {
      const entry = findEntry(entries, list_id, userId, id);
      return entry && deleteListQueueItem(entry);
    });
    return deleted;
  };
