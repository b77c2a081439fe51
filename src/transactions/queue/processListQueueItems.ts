import { ListItemState } from '@/api/entities/enumerations';
import type { ListItem, ListItemContainer } from '@/api/records/listItems';
import { reportUnexpected } from '@/api/reportUnexpected';
import { withLock } from '@/platform/storage/locks';
import { getListItem } from '@/state/transactions/listItemRecords';
import {
  deleteListQueueItem,
  type ListQueue,
  ownListQueueEntries,
} from '@/state/transactions/listQueue';
import {
  getQueuedItemId,
  hasOnlyImageLeft,
  isListQueueEdit,
  type ListQueueEntry,
  QueueListItemState,
} from '@/state/transactions/queueEntries';
import type { AppThunk } from '@/state/types';
import { replayListQueueEntry } from './replayListQueueEntry';
import { finishEntry, wasRewritten } from './sendListQueueEntry';

type Work = 'transactions' | 'pictures';

const workOf = (entry: ListQueueEntry): Work =>
  hasOnlyImageLeft(entry) ? 'pictures' : 'transactions';

/** Tries each version of each entry once. The queue is read again before every request. */
const sendInTurn =
  (work: Work, listId: string, userId: string): AppThunk =>
  async (dispatch, getState, { queue }) => {
    const tried = new Map<unknown, QueueListItemState>();
    const isDue = (entry: ListQueueEntry) =>
      workOf(entry) === work &&
      entry.status !== QueueListItemState.Error &&
      tried.get(entry.payload) !== entry.status;
    while (getState().user.id === userId) {
      await queue.refresh();
      const entry = ownListQueueEntries(getState().listQueue, listId, userId).find(isDue);
      if (!entry) return;
      tried.set(entry.payload, entry.status);
      await dispatch(replayListQueueEntry(entry)).catch(reportUnexpected);
    }
  };

const running = new Map<string, Promise<void>>();

/** Concurrent calls share one run, and browser tabs take turns: nothing is sent twice. */
const sendAll =
  (work: Work, listId: string, userId: string): AppThunk =>
  (dispatch) => {
    const name = `send ${work} ${listId} ${userId}`;
    const run =
      running.get(name) ??
      withLock(name, () => dispatch(sendInTurn(work, listId, userId)))
        .catch(reportUnexpected)
        .finally(() => running.delete(name));
    running.set(name, run);
    return run;
  };

/** Uploads and removes the pictures of transactions that the server has. Never rejects. */
export const processListQueuePictures = (listId: string, userId: string) =>
  sendAll('pictures', listId, userId);

/**
 * Sends a user's offline queue for a list: new transactions first, then edits. Their pictures follow
 * in the background. Never rejects; what could not be sent is retried on the next call.
 */
export const processListQueueItems =
  (listId: string, userId: string): AppThunk =>
  async (dispatch, getState) => {
    await dispatch(sendAll('transactions', listId, userId));
    if (ownListQueueEntries(getState().listQueue, listId, userId).some(hasOnlyImageLeft)) {
      dispatch(processListQueuePictures(listId, userId));
    }
  };

function afterFetch(entries: ListQueue, entry: ListQueueEntry, item: ListItem) {
  if (item.status === ListItemState.Deleted) return deleteListQueueItem(entry);
  if (!isListQueueEdit(entry)) return finishEntry(entries, entry, !wasRewritten(entry));
  return item.settle_id ? deleteListQueueItem(entry) : undefined;
}

/** Removes queue entries that the fetched items show to be already saved, deleted or settled. */
export const deleteListQueueItemsForListItems =
  (listId: string, userId: string, containers: ListItemContainer[]): AppThunk =>
  async (_dispatch, getState, { queue }) => {
    const items = containers.map((container) => getListItem(container));
    for (const entry of ownListQueueEntries(getState().listQueue, listId, userId)) {
      const item = items.find(({ id }) => id === getQueuedItemId(entry));
      if (item) await queue.record((entries) => afterFetch(entries, entry, item));
    }
  };
