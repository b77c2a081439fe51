import { UnauthorizedError, ZelvantoError } from '@/api/errors';
import type { ListItemContainer } from '@/api/records/listItems';
import { reportUnexpected } from '@/api/reportUnexpected';
import { upsertListItem } from '@/state/transactions/listItems';
import {
  deleteListQueueItem,
  findListQueueItem,
  keepListQueueItemAsEdit,
  updateListQueueItemStatus,
} from '@/state/transactions/listQueue';
import {
  isListQueueEdit,
  type ListQueueEntry,
  QueueListItemState,
} from '@/state/transactions/queueEntries';
import type { AppThunk } from '@/state/types';
import { toEditPayload } from '../requestAttributes';

/**
 * Edited after it was queued. The server may then have an older version whose response was lost.
 */
export const wasRewritten = ({ queue_id, created }: ListQueueEntry) => queue_id !== String(created);

/**
 * Removes a sent entry from the queue. Anything still unsent stays queued as an edit: a change made
 * during the request, or the image.
 */
export const finishListQueueEntry =
  (sent: ListQueueEntry, isThisVersion = true): AppThunk<void> =>
  (dispatch, getState) => {
    const entry = findListQueueItem(getState().listQueue, sent.queue_id);
    if (!entry) return;
    const payload = isListQueueEdit(entry) ? entry.payload : toEditPayload(entry);
    const isNewer = entry.payload !== sent.payload || !isThisVersion;
    const lacksImage = Boolean(payload.imageToUpload) && !payload.onlyImageLeft;
    if (!isNewer && !lacksImage) {
      dispatch(deleteListQueueItem(entry));
      return;
    }
    const left = isNewer ? payload : { ...payload, onlyImageLeft: true };
    dispatch(
      keepListQueueItemAsEdit({ ...entry, status: QueueListItemState.Pending, payload: left }),
    );
  };

const handleFailure =
  (sent: ListQueueEntry, error: unknown): AppThunk<void> =>
  (dispatch, getState) => {
    // A 403 is permanent, for example because the item has been settled, so discard the edit.
    if (error instanceof UnauthorizedError && isListQueueEdit(sent)) {
      dispatch(deleteListQueueItem(sent));
    }
    // Only a 4xx with a message needs the user's action; other errors are retried in the next
    // replay.
    if (!(error instanceof ZelvantoError) || error.status >= 500) return;
    if (error.errors.id && !isListQueueEdit(sent)) {
      // Duplicate id: an earlier attempt created the item, but its response was lost.
      dispatch(finishListQueueEntry(sent, !wasRewritten(sent)));
      return;
    }
    const entry = findListQueueItem(getState().listQueue, sent.queue_id);
    if (entry?.payload === sent.payload) {
      dispatch(updateListQueueItemStatus({ ...entry, status: QueueListItemState.Error }));
    }
  };

/** Sends one request for an entry and updates the queue with the result. Never rejects. */
export const sendListQueueEntry =
  (entry: ListQueueEntry, request: () => Promise<ListItemContainer | undefined>): AppThunk =>
  async (dispatch) => {
    try {
      const container = await request();
      dispatch(finishListQueueEntry(entry));
      if (container) dispatch(upsertListItem(container));
    } catch (error) {
      reportUnexpected(error);
      dispatch(handleFailure(entry, error));
    }
  };
