import { ListItemState } from '@/api/entities/enumerations';
import { isNetworkError } from '@/api/errors';
import type { ListItemContainer } from '@/api/records/listItems';
import { reportUnexpected } from '@/api/reportUnexpected';
import { withLock } from '@/platform/storage/locks';
import { getListItem } from '@/state/transactions/listItemRecords';
import {
  deleteListQueueItem,
  type ListQueue,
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
import { replayListQueueEntry } from './replayListQueueEntry';
import { finishEntry, wasRewritten } from './sendListQueueEntry';

type Work = 'transactions' | 'pictures';

const workOf = (entry: ListQueueEntry): Work =>
  hasOnlyImageLeft(entry) ? 'pictures' : 'transactions';

/**
 * Tries each version of each entry once. The queue is read again before every request. Resolves to
 * false if the server can't be reached: the other entries would only wait for a timeout each.
 */
const sendInTurn =
  (work: Work, listId: string, userId: string): AppThunk<Promise<boolean>> =>
  async (dispatch, getState, { queue }) => {
    const tried = new Map<unknown, QueueListItemState>();
    const isDue = (entry: ListQueueEntry) =>
      workOf(entry) === work &&
      entry.status !== QueueListItemState.Error &&
      entry.status !== QueueListItemState.Void &&
      tried.get(entry.payload) !== entry.status;
    while (getState().user.id === userId) {
      await queue.refresh();
      const entry = ownListQueueEntries(getState().listQueue, listId, userId).find(isDue);
      if (!entry) break;
      tried.set(entry.payload, entry.status);
      const isReached = await dispatch(replayListQueueEntry(entry)).then(() => true, reportFailure);
      // A large picture can time out on any connection, and must not hold up the others for ever.
      if (!isReached && work === 'transactions') return false;
    }
    return true;
  };

/** Returns whether the server was reached all the same. */
function reportFailure(error: unknown) {
  reportUnexpected(error);
  return !isNetworkError(error);
}

const running = new Map<string, Promise<boolean>>();

/** Concurrent calls share one run, and browser tabs take turns: nothing is sent twice. */
const sendAll =
  (work: Work, listId: string, userId: string, startsAnew = false): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    const name = `send ${work} ${listId} ${userId}`;
    if (startsAnew) await running.get(name);
    const run =
      running.get(name) ??
      withLock(name, () => dispatch(sendInTurn(work, listId, userId)))
        .catch(reportFailure)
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
  if (!isListQueueEdit(entry)) return finishEntry(entries, entry, !wasRewritten(entry));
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
