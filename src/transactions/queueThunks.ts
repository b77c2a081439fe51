import type { UnknownAction } from '@reduxjs/toolkit';
import { uniq } from 'es-toolkit/array';
import type { ListItemContainer } from '@/api/records/listItems';
import { reportUnexpected } from '@/api/reportUnexpected';
import type { PickedImage } from '@/platform/pictures/imagePicker';
import { keptPictures } from '@/platform/pictures/keptPictures';
import type { GenericListTransaction } from '@/state/transactions/genericListTransaction';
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
  getQueuedItemId,
  getQueuedPicture,
  hasOnlyImageLeft,
  isListQueueEdit,
  type ListQueueEntry,
  type ListTransactionRequest,
  type QueueListItemRequest,
} from '@/state/transactions/queueEntries';
import { type ListQueueItem, QueueListItemState } from '@/state/transactions/queueItem';
import { GenericListTransactionType } from '@/state/transactions/transactionType';
import type { AppThunk } from '@/state/types';
import { beforeChanges } from './mergeTransactions';
import { processListQueueItems } from './queue/processListQueueItems';
import {
  toExpenseAttributes,
  toIncomeAttributes,
  toListPaymentAttributes,
} from './requestAttributes';
import { listItemByIdSelector } from './selectors';
import { deleteListTransactionThunk } from './thunks';

type EntryFields = Omit<ListQueueItem, 'payload'>;

/** The action that adds a new transaction to the queue or, with `replaced`, replaces its entry. */
function storeNewItem(
  entry: EntryFields,
  request: ListTransactionRequest,
  image: PickedImage | undefined,
  replaced?: Pick<QueueListItemRequest['payload'], 'before'>,
) {
  if (request.type === GenericListTransactionType.ListPayment) {
    const payload = { ...replaced, list_payment: { ...toListPaymentAttributes(request), image } };
    return (replaced ? updateListQueueListPayment : addListQueueListPayment)({
      ...entry,
      payload,
    });
  }
  if (request.type === GenericListTransactionType.Income) {
    const payload = { ...replaced, income: { ...toIncomeAttributes(request), image } };
    return (replaced ? updateListQueueIncome : addListQueueIncome)({ ...entry, payload });
  }
  const payload = { ...replaced, expense: { ...toExpenseAttributes(request), image } };
  return (replaced ? updateListQueueExpense : addListQueueExpense)({ ...entry, payload });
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

/** Queues a transaction. `add` makes the entry if the queue has none for it yet. */
const queueTransaction =
  (
    listId: string,
    userId: string,
    request: ListTransactionRequest,
    picture: PickedImage | null | undefined,
    add: (
      entry: EntryFields,
      image: PickedImage | undefined,
      before: GenericListTransaction | undefined,
    ) => UnknownAction,
  ): AppThunk =>
  async (_dispatch, getState, { queue }) => {
    const kept = picture && (await keepPicture(picture));
    try {
      await queue.save((entries) => {
        const entry = findEntry(entries, listId, userId, request.id);
        const shown = listItemByIdSelector(getState(), listId, request.id, userId);
        const before = shown && findBefore(entry, shown, request);
        return entry
          ? rewrite(entry, request, kept, before)
          : add(newEntry(entries, listId, userId), kept ?? undefined, before);
      });
    } catch (error) {
      if (kept) keptPictures.remove(kept.path);
      throw error;
    }
  };

function findBefore(
  entry: ListQueueEntry | undefined,
  shown: ListItemContainer,
  request: ListTransactionRequest,
) {
  if (!entry || hasOnlyImageLeft(entry)) return beforeChanges(shown, request);
  const { before } = entry.payload;
  // The edits that older app versions have queued are sent whole.
  if (!before && isListQueueEdit(entry)) return undefined;
  return beforeChanges(shown, request, before);
}

function rewrite(
  entry: ListQueueEntry,
  request: ListTransactionRequest,
  picture: PickedImage | null | undefined,
  before: GenericListTransaction | undefined,
) {
  const image = picture === undefined ? getQueuedPicture(entry) : (picture ?? undefined);
  if (isListQueueEdit(entry)) {
    const isRemoved = picture === undefined ? entry.payload.removeImage : picture === null;
    const edit = toEdit(request, before, image, isRemoved);
    return updateListQueueEdit({ ...edit, queue_id: entry.queue_id, replacedAt: Date.now() });
  }
  const { payload: _payload, isRecovered: _isRecovered, ...fields } = entry;
  return storeNewItem(asRewritten(fields), request, image, { before });
}

/** The replay recognises a rewritten entry by a `created` that is later than its queue id. */
const asRewritten = (entry: EntryFields): EntryFields => ({
  ...entry,
  status: QueueListItemState.Pending,
  created: Math.max(Date.now(), entry.created + 1),
});

const toEdit = (
  request: ListTransactionRequest,
  before: GenericListTransaction | undefined,
  imageToUpload: PickedImage | undefined,
  isRemoved: boolean | undefined,
) => ({ ...request, before, imageToUpload, ...(isRemoved && { removeImage: true }) });

/** Picked pictures lie in the cache folder. If the copy fails, that is still better than none. */
async function keepPicture(picture: PickedImage): Promise<PickedImage> {
  const path = await keptPictures.keep(picture.path).catch(reportUnexpected);
  return { ...picture, path: path ?? picture.path };
}

/**
 * Resolves once the transaction is on the disk. Otherwise rejects, with the queue as it was.
 * `isRewritten`: the server may already have an older version of it.
 */
export const createListQueueTransaction = (
  listId: string,
  userId: string,
  request: ListTransactionRequest,
  picture?: PickedImage,
  isRewritten = false,
) =>
  queueTransaction(listId, userId, request, picture, (entry, image) =>
    storeNewItem(isRewritten ? asRewritten(entry) : entry, request, image),
  );

/**
 * Like `createListQueueTransaction`, for a change of a stored or a queued transaction. `picture` is null to
 * remove the transaction's picture, and undefined to leave it as it is.
 */
export const queueEditTransaction = (
  listId: string,
  userId: string,
  request: ListTransactionRequest,
  picture?: PickedImage | null,
) =>
  queueTransaction(listId, userId, request, picture, (entry, image, before) =>
    addListQueueEdit({ ...entry, payload: toEdit(request, before, image, picture === null) }),
  );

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
