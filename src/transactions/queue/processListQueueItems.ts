import { ListItemState } from '@/api/entities/enumerations';
import { isNetworkError, isRefusal } from '@/api/errors';
import type { ListItemContainer } from '@/api/records/listItems';
import { reportUnexpected } from '@/api/reportUnexpected';
import { withLock } from '@/platform/storage/locks';
import { getListItem } from '@/state/transactions/listItemRecords';
import {
  deleteListQueueItem,
  findListQueueItem,
  type ListQueue,
  listQueueEntries,
  ownListQueueEntries,
  updateListQueueItemStatus,
} from '@/state/transactions/listQueue';
import {
  getQueuedItemId,
  hasOnlyImageLeft,
  isListQueueEdit,
  type ListQueueEntry,
} from '@/state/transactions/queueEntries';
import { QueueListItemState } from '@/state/transactions/queueItem';
import type { AppThunk } from '@/state/types';
import { getListItemThunk } from '../thunks';
import { finishEntry, giveUpIfRefused, isUnchanged } from './attemptRequest';
import { sendEntry } from './sendEntry';

const DUE: QueueListItemState[] = [QueueListItemState.Pending, QueueListItemState.Deleted];

type Work = 'transactions' | 'pictures';

const workOf = (entry: ListQueueEntry): Work =>
  hasOnlyImageLeft(entry) ? 'pictures' : 'transactions';

/**
 * Sends a user's entries, one after another, and tries each version of each once. `onFailure` decides
 * about one that could not be sent, and rejects to leave the others. Each transaction has a lock, so that
 * neither two browser tabs nor the editor and the queue send the same.
 */
export const sendEntries =
  (
    userId: string,
    isIncluded: (entry: ListQueueEntry) => boolean,
    onFailure: (entry: ListQueueEntry, failure: unknown) => Promise<unknown>,
  ): AppThunk =>
  async (dispatch, getState, { queue }) => {
    const tried = new Map<unknown, QueueListItemState>();
    const isDue = (entry: ListQueueEntry) =>
      entry.user_id === userId &&
      DUE.includes(entry.status) &&
      tried.get(entry.payload) !== entry.status &&
      isIncluded(entry);
    const findNext = () =>
      getState().user.id === userId && listQueueEntries(getState().listQueue).find(isDue);

    for (let next = findNext(); next; next = findNext()) {
      const { queue_id } = next;
      const work = workOf(next);
      await withLock(`send ${work} ${getQueuedItemId(next)}`, async () => {
        // It may have been sent or changed while this waited.
        await queue.refresh();
        const entry = findListQueueItem(getState().listQueue, queue_id);
        if (!entry || !isDue(entry) || workOf(entry) !== work) return;
        tried.set(entry.payload, entry.status);
        await dispatch(sendEntry(entry)).catch((failure) => onFailure(entry, failure));
      });
    }
  };

/**
 * Keeps an entry that the server has refused, and rejects after any other failure. Its own list shows it,
 * unless that is refused too or the transaction can no longer be changed.
 */
export const keepRefused =
  (entry: ListQueueEntry, failure: unknown): AppThunk =>
  async (dispatch, _getState, { queue, getListApi }) => {
    if (!isRefusal(failure)) throw failure;
    reportUnexpected(failure);
    const isEdit = isListQueueEdit(entry);
    const list = await getListApi(entry.list_id, false, false).catch(giveUpIfRefused);
    const item =
      list && isEdit
        ? await dispatch(getListItemThunk(entry.payload)).catch(giveUpIfRefused)
        : undefined;
    let status: QueueListItemState = QueueListItemState.Error;
    if (!list) status = QueueListItemState.Unreported;
    else if (isEdit && !item) status = QueueListItemState.Void;
    await queue.record((entries) => {
      if (!isUnchanged(entries, entry)) return undefined;
      const ended = item && afterFetch(entries, entry, item);
      return ended ?? updateListQueueItemStatus({ ...entry, status });
    });
  };

/** Returns whether the server was reached all the same. */
function reportFailure(error: unknown) {
  reportUnexpected(error);
  return !isNetworkError(error);
}

const running = new Map<string, Promise<boolean>>();

/**
 * Resolves to false if the server can't be reached: the other entries would only wait for a timeout each.
 * Concurrent calls share one run.
 */
const sendAll =
  (work: Work, listId: string, userId: string, startsAnew = false): AppThunk<Promise<boolean>> =>
  async (dispatch, _getState, { queue }) => {
    const isIncluded = (entry: ListQueueEntry) =>
      entry.list_id === listId && workOf(entry) === work;
    const onFailure = (entry: ListQueueEntry, failure: unknown) =>
      dispatch(keepRefused(entry, failure)).catch((error) => {
        // A large picture can time out on any connection, and must not hold up the others for ever.
        if (!reportFailure(error) && work === 'transactions') throw error;
      });
    const name = `${work} ${listId} ${userId}`;
    if (startsAnew) await running.get(name);
    const run =
      running.get(name) ??
      queue
        .refresh()
        .then(() => dispatch(sendEntries(userId, isIncluded, onFailure)))
        .then(() => true, reportFailure)
        .finally(() => running.delete(name));
    running.set(name, run);
    return run;
  };

/** Uploads and removes the pictures of transactions that the server has. Never rejects. */
export const processListQueuePictures = (listId: string, userId: string) =>
  sendAll('pictures', listId, userId);

/**
 * Sends a user's offline queue for a list: new transactions first, then edits. Their pictures follow
 * in the background. Never rejects; what could not be sent is retried on the next call. Resolves to
 * whether the server could be reached. With `startsAnew`, it doesn't join a run that may have begun
 * without a connection.
 */
export const processListQueueItems =
  (listId: string, userId: string, startsAnew?: boolean): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    if (!(await dispatch(sendAll('transactions', listId, userId, startsAnew)))) return false;
    if (ownListQueueEntries(getState().listQueue, listId, userId).some(hasOnlyImageLeft)) {
      dispatch(processListQueuePictures(listId, userId));
    }
    return true;
  };

function afterFetch(entries: ListQueue, entry: ListQueueEntry, container: ListItemContainer) {
  if (getListItem(container).status === ListItemState.Deleted) return deleteListQueueItem(entry);
  if (!isListQueueEdit(entry)) return finishEntry(entries, entry);
  return container.permissions.update || hasOnlyImageLeft(entry)
    ? undefined
    : updateListQueueItemStatus({ ...entry, status: QueueListItemState.Void });
}

/** Ends queue entries that the fetched items show to be already saved or no longer possible. */
export const deleteListQueueItemsForListItems =
  (listId: string, userId: string, containers: ListItemContainer[]): AppThunk =>
  async (_dispatch, getState, { queue }) => {
    for (const entry of ownListQueueEntries(getState().listQueue, listId, userId)) {
      const fetched = containers.find((one) => getListItem(one).id === getQueuedItemId(entry));
      if (fetched) await queue.record((entries) => afterFetch(entries, entry, fetched));
    }
  };
