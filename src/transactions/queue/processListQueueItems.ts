import { ListItemState } from '@/api/entities/enumerations';
import type { ListItemContainer } from '@/api/records/listItems';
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
      // One request at a time: what it leaves over, a picture for instance, is the same entry again.
      while (getState().user.id === userId) {
        const entry = findListQueueItem(getState().listQueue, queue_id);
        if (entry?.status !== QueueListItemState.Pending || entry.payload === sent) break;
        sent = entry.payload;
        await dispatch(replayListQueueEntry(entry));
      }
    }
  };

const running = new Map<string, Promise<void>>();

/**
 * Sends what a user has queued for a list: new transactions first, then changes. It never fails;
 * what could not be sent waits for the next time.
 */
export const processListQueueItems =
  (listId: string, userId: string): AppThunk =>
  (dispatch) => {
    // Two fetches at the same time would otherwise send every change twice.
    const key = `${listId} ${userId}`;
    const current =
      running.get(key) ?? dispatch(replay(listId, userId)).finally(() => running.delete(key));
    running.set(key, current);
    return current;
  };

/** Removes entries of which the fetched items show that the server has them, or never will. */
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
