import { union, uniq } from 'es-toolkit/array';
import type { ListItemContainer } from '@/api/records/listItems';
import { reportUnexpected } from '@/api/reportUnexpected';
import type { PickedImage } from '@/platform/pictures/imagePicker';
import { keptPictures } from '@/platform/pictures/keptPictures';
import {
  type GenericListTransaction,
  toGenericListTransaction,
} from '@/state/transactions/genericListTransaction';
import { getListItem, getListItemType } from '@/state/transactions/listItemRecords';
import {
  addListQueueEdit,
  addListQueueExpense,
  addListQueueIncome,
  addListQueueListPayment,
  deleteListQueueItem,
  findListQueueItem,
  type ListQueue,
  listQueueEntries,
  ownListQueueEntries,
  updateListQueueEdit,
  updateListQueueExpense,
  updateListQueueIncome,
  updateListQueueItemStatus,
  updateListQueueListPayment,
} from '@/state/transactions/listQueue';
import {
  type Choice,
  getQueuedItemId,
  getQueuedPicture,
  isListQueueEdit,
  type ListQueueEdit,
  type ListQueueEntry,
  type ListTransactionRequest,
  type QueueListItemRequest,
} from '@/state/transactions/queueEntries';
import { QueueListItemState } from '@/state/transactions/queueItem';
import { GenericListTransactionType } from '@/state/transactions/transactionType';
import type { AppThunk } from '@/state/types';
import { addChanges, changedBy, changeNewest, withChange } from './mergeTransactions';
import { processListQueueItems } from './queue/processListQueueItems';
import {
  toExpenseAttributes,
  toIncomeAttributes,
  toListPaymentAttributes,
} from './requestAttributes';
import { listItemByIdSelector } from './selectors';
import { deleteListTransactionThunk } from './thunks';

type EntryFields = Omit<ListQueueEntry, 'payload'>;

/** The action that adds a new transaction to the queue or replaces its entry. */
function storeNewItem(
  entry: EntryFields,
  request: ListTransactionRequest,
  image: PickedImage | undefined,
  isReplaced = false,
) {
  if (request.type === GenericListTransactionType.ListPayment) {
    const payload = { list_payment: { ...toListPaymentAttributes(request), image } };
    return (isReplaced ? updateListQueueListPayment : addListQueueListPayment)({
      ...entry,
      payload,
    });
  }
  if (request.type === GenericListTransactionType.Income) {
    const payload = { income: { ...toIncomeAttributes(request), image } };
    return (isReplaced ? updateListQueueIncome : addListQueueIncome)({ ...entry, payload });
  }
  const payload = { expense: { ...toExpenseAttributes(request), image } };
  return (isReplaced ? updateListQueueExpense : addListQueueExpense)({ ...entry, payload });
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
export const findEntry = (entries: ListQueue, listId: string, userId: string, itemId: string) =>
  ownListQueueEntries(entries, listId, userId).find((entry) => getQueuedItemId(entry) === itemId);

/** Null for a removed picture, undefined for one that is left as it is. */
type Picture = PickedImage | null | undefined;

type Options = {
  /** The transaction before the user's change, by default as it is shown. */
  original?: GenericListTransaction;
  /** Keeps the transaction in the queue even if it can't be written to the disk. */
  isBeingSent?: boolean;
};

/** Queues a transaction, and resolves to what the queue had of it before. */
const queueTransaction =
  (
    isNew: boolean,
    listId: string,
    userId: string,
    request: ListTransactionRequest,
    picture: Picture,
    { original, isBeingSent }: Options = {},
  ): AppThunk<Promise<ListQueueEntry | undefined>> =>
  async (_dispatch, getState, { queue }) => {
    const kept = picture && (await keepPicture(picture));
    let earlier: ListQueueEntry | undefined;
    try {
      await queue[isBeingSent ? 'record' : 'save']((entries) => {
        earlier = findEntry(entries, listId, userId, request.id);
        // In another browser tab, while this one still showed it.
        const isDeleted = earlier?.status === QueueListItemState.Deleted;
        if (isDeleted && !isNew) return undefined;
        const container = listItemByIdSelector(getState(), listId, request.id, userId);
        const shown = container && toGenericListTransaction(container);
        const changed = changedBy(request, original ?? shown);
        // Only that, because another browser tab may have changed the rest.
        const merged = changeNewest(request, changed, withEdit(shown ?? original, earlier));
        if (earlier && !isListQueueEdit(earlier)) {
          return rewriteNewItem(earlier, merged, kept, changed);
        }
        const entry = newEntry(entries, listId, userId);
        if (!earlier && isNew) return storeNewItem(entry, merged, kept ?? undefined);
        const changes = addChanges(earlier, merged, changed, original ?? shown);
        return storeEdit({ ...entry, ...changes }, earlier, merged, kept);
      });
      return earlier;
    } catch (error) {
      if (kept) keptPictures.remove(kept.path);
      throw error;
    }
  };

/** This tab may lack the stored transaction, and then doesn't show its edit. */
const withEdit = (transaction: GenericListTransaction | undefined, entry?: ListQueueEntry) =>
  transaction && entry && isListQueueEdit(entry)
    ? withChange(transaction, entry.payload)
    : transaction;

function rewriteNewItem(
  entry: QueueListItemRequest,
  request: ListTransactionRequest,
  picture: Picture,
  changed: Choice[],
) {
  const fields = {
    ...entry,
    status: QueueListItemState.Pending,
    created: Date.now(),
    attempt: entry.attempt && { changedSince: union(entry.attempt.changedSince, changed) },
  };
  const image = picture === undefined ? getQueuedPicture(entry) : (picture ?? undefined);
  return storeNewItem(fields, request, image, true);
}

/** The action that adds an edit to the queue or replaces an earlier one. */
function storeEdit(
  entry: EntryFields,
  earlier: ListQueueEdit | undefined,
  request: ListTransactionRequest,
  picture: Picture,
) {
  const { queue_id, created } = earlier ?? entry;
  const payload = {
    ...request,
    queue_id,
    // In browsers, the picture as it is shown would be stored four more times.
    image: undefined,
    imageToUpload: picture === undefined ? earlier?.payload.imageToUpload : (picture ?? undefined),
    removeImage: picture === undefined ? earlier?.payload.removeImage : picture === null,
    replacedAt: earlier && Date.now(),
  };
  const edit = { ...entry, queue_id, created, payload };
  return (earlier ? updateListQueueEdit : addListQueueEdit)(edit);
}

/** Picked pictures lie in the cache folder. If the copy fails, that is still better than none. */
async function keepPicture(picture: PickedImage): Promise<PickedImage> {
  const path = await keptPictures.keep(picture.path).catch(reportUnexpected);
  return { ...picture, path: path ?? picture.path };
}

/** Resolves once the transaction is on the disk. Otherwise rejects, with the queue as it was. */
export const createListQueueTransaction = (
  listId: string,
  userId: string,
  request: ListTransactionRequest,
  picture?: PickedImage,
  options?: Options,
) => queueTransaction(true, listId, userId, request, picture, options);

/**
 * Like `createListQueueTransaction`, for a change of a stored or a queued transaction. `picture` is null to
 * remove the transaction's picture, and undefined to leave it as it is.
 */
export const queueEditTransaction = (
  listId: string,
  userId: string,
  request: ListTransactionRequest,
  picture?: PickedImage | null,
  options?: Options,
) => queueTransaction(false, listId, userId, request, picture, options);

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

/**
 * Sends what the user has entered offline, one list after another, until the server can't be reached.
 * Never rejects.
 */
export const sendQueuesThunk =
  (): AppThunk =>
  async (dispatch, getState, { queue }) => {
    const userId = getState().user.id;
    await queue.refresh().catch(reportUnexpected);
    const own = listQueueEntries(getState().listQueue).filter(({ user_id }) => user_id === userId);
    for (const listId of uniq(own.map(({ list_id }) => list_id))) {
      if (!(await dispatch(processListQueueItems(listId, userId, true)))) return;
    }
  };
