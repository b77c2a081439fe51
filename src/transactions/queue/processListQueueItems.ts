import { ListItemState } from '@/api/entities/enumerations';
import type { ListItemContainer } from '@/api/records/listItems';
import { reportUnexpected } from '@/api/reportUnexpected';
import { getListItem } from '@/state/transactions/listItemRecords';
import { listQueueItemsSelector } from '@/state/transactions/listItemSelectors';
import { deleteListQueueItem, findListQueueItem } from '@/state/transactions/listQueue';
import { getQueuedItem, QueueListItemState } from '@/state/transactions/queueEntries';
import type { AppThunk } from '@/state/types';
import { replayListQueueEntry } from './replayListQueueEntry';
import { finishListQueueEntry, wasRewritten } from './sendListQueueEntry';

const replay =
  (listId: string, userId: string): AppThunk =>
  async (dispatch, getState) => {
    const { queueItems, edits } = listQueueItemsSelector(getState(), listId, userId);
    for (const { queue_id } of [...queueItems, ...edits]) {
      let sent: unknown;
      // One request per iteration. Remaining work, such as an image upload, stays in the same
      // entry.
      while (getState().user.id === userId) {
        const entry = findListQueueItem(getState().listQueue, queue_id);
        if (entry?.status !== QueueListItemState.Pending || entry.payload === sent) break;
        sent = entry.payload;
        await dispatch(replayListQueueEntry(entry)).catch(reportUnexpected);
      }
    }
  };

const running = new Map<string, Promise<void>>();

/**
 * Sends a user's offline queue for a list: new transactions first, then edits. Never rejects;
 * entries that could not be sent are retried on the next call.
 */
export const processListQueueItems =
  (listId: string, userId: string): AppThunk =>
  (dispatch) => {
    // Concurrent calls share one replay; otherwise every entry would be sent twice.
    const key = `${listId} ${userId}`;
    const current =
      running.get(key) ?? dispatch(replay(listId, userId)).finally(() => running.delete(key));
    running.set(key, current);
    return current;
  };

/** Removes queue entries that the fetched items show to be already saved, deleted or settled. */
export const deleteListQueueItemsForListItems =
  (listId: string, userId: string, containers: ListItemContainer[]): AppThunk<void> =>
  (dispatch, getState) => {
    const { queueItems, edits } = listQueueItemsSelector(getState(), listId, userId);
    const items = new Map(
      containers.map((container) => {
        const item = getListItem(container);
        return [item.id, item];
      }),
    );
    for (const entry of queueItems) {
      const item = items.get(getQueuedItem(entry).id);
      if (item?.status === ListItemState.Deleted) dispatch(deleteListQueueItem(entry));
      else if (item) dispatch(finishListQueueEntry(entry, !wasRewritten(entry)));
    }
    for (const edit of edits) {
      const item = items.get(edit.payload.id);
      const isClosed = item?.status === ListItemState.Deleted || item?.settle_id;
      if (isClosed) dispatch(deleteListQueueItem(edit));
    }
  };
