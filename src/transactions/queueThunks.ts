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
  keepListQueueItemAsEdit,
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
  type ListQueueEditPayload,
  type ListQueueEntry,
  type ListTransactionRequest,
} from '@/state/transactions/queueEntries';
import { QueueListItemState } from '@/state/transactions/queueItem';
import { GenericListTransactionType } from '@/state/transactions/transactionType';
import type { AppThunk } from '@/state/types';
import { changeNewest, versionsOf } from './mergeTransactions';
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
const findEntry = (entries: ListQueue, listId: string, userId: string, itemId: string) =>
  ownListQueueEntries(entries, listId, userId).find((entry) => getQueuedItemId(entry) === itemId);

/**
 * Queues a transaction. `add` makes the entry if the queue has none for it yet. The request is a change
 * of the `known` versions, by default of the transaction as it is shown.
 */
const queueTransaction =
  (
    listId: string,
    userId: string,
    request: ListQueueEditPayload,
    picture: PickedImage | null | undefined,
    add: (entry: EntryFields, image: PickedImage | undefined) => UnknownAction,
    known?: GenericListTransaction[],
  ): AppThunk =>
  async (_dispatch, getState, { queue }) => {
    const kept = picture && (await keepPicture(picture));
    try {
      await queue.save((entries) => {
        const entry = findEntry(entries, listId, userId, request.id);
        const shown = listItemByIdSelector(getState(), listId, request.id, userId);
        const versions = known ?? versionsOf(shown);
        return entry
          ? rewrite(entry, request, kept, versions, shown)
          : add({ ...newEntry(entries, listId, userId), known: versions }, kept ?? undefined);
      });
    } catch (error) {
      if (kept) keptPictures.remove(kept.path);
      throw error;
    }
  };

function rewrite(
  entry: ListQueueEntry,
  request: ListQueueEditPayload,
  picture: PickedImage | null | undefined,
  known: GenericListTransaction[],
  shown: ListItemContainer | undefined,
) {
  const { payload: _payload, isRecovered: _isRecovered, ...fields } = entry;
  const image = picture === undefined ? getQueuedPicture(entry) : (picture ?? undefined);
  const changed = changeNewest(known, request, shown);
  if (!isListQueueEdit(entry)) {
    // The server may have any version of a new transaction.
    const versions = [...(entry.known ?? []), ...versionsOf(shown)];
    return storeNewItem({ ...asRewritten(fields), known: versions }, changed, image, true);
  }
  const payload = {
    ...(request.onlyImageLeft ? entry.payload : changed),
    queue_id: entry.queue_id,
    imageToUpload: image,
    removeImage: picture === undefined ? entry.payload.removeImage : picture === null,
    replacedAt: Date.now(),
  };
  return hasOnlyImageLeft(entry)
    ? keepListQueueItemAsEdit({ ...fields, known, payload })
    : updateListQueueEdit(payload);
}

/** The replay recognises a rewritten entry by a `created` that is later than its queue id. */
const asRewritten = (entry: EntryFields): EntryFields => ({
  ...entry,
  status: QueueListItemState.Pending,
  created: Math.max(Date.now(), entry.created + 1),
});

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
  request: ListQueueEditPayload,
  picture?: PickedImage | null,
  known?: GenericListTransaction[],
) =>
  queueTransaction(
    listId,
    userId,
    request,
    picture,
    (entry, imageToUpload) =>
      addListQueueEdit({
        ...entry,
        payload: { ...request, imageToUpload, removeImage: picture === null },
      }),
    known,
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
