import { UnauthorizedError, ZelvantoError } from '@/api/errors';
import type { ListItemContainer } from '@/api/records/listItems';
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

/** If so, the server may have an earlier version, of which it could not tell. */
export const wasRewritten = ({ queue_id, created }: ListQueueEntry) => queue_id !== String(created);

/**
 * Takes an entry that the server has out of the queue. What the server still lacks stays as an
 * edit: a change made while the entry was being sent, or its picture.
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
    // The item is settled by now, for instance: the change can never be made.
    if (error instanceof UnauthorizedError && isListQueueEdit(sent)) {
      dispatch(deleteListQueueItem(sent));
    }
    // Only a refusal needs the author; everything else can go better the next time.
    if (!(error instanceof ZelvantoError) || error.status >= 500) return;
    if (error.errors.id && !isListQueueEdit(sent)) {
      // The server has this item already: the answer to an earlier attempt was lost.
      dispatch(finishListQueueEntry(sent, !wasRewritten(sent)));
      return;
    }
    const entry = findListQueueItem(getState().listQueue, sent.queue_id);
    if (entry?.payload === sent.payload) {
      dispatch(updateListQueueItemStatus({ ...entry, status: QueueListItemState.Error }));
    }
  };

/** Makes one request for an entry. Whatever comes of it shows in the queue. */
export const sendListQueueEntry =
  (entry: ListQueueEntry, request: () => Promise<ListItemContainer | undefined>): AppThunk =>
  async (dispatch) => {
    try {
      const container = await request();
      dispatch(finishListQueueEntry(entry));
      if (container) dispatch(upsertListItem(container));
    } catch (error) {
      dispatch(handleFailure(entry, error));
    }
  };
