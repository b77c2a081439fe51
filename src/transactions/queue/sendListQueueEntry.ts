import { isNetworkError, isRefusal, ZelvantoError } from '@/api/errors';
import type { ListItemContainer } from '@/api/records/listItems';
import { reportUnexpected } from '@/api/reportUnexpected';
import { markStale } from '@/state/slices/localSync';
import { ARCHIVED_LISTS_VIEW, LISTS_VIEW } from '@/state/sync/listViews';
import { syncKeyForListBalance } from '@/state/sync/syncKeys';
import { upsertListItem } from '@/state/transactions/listItems';
import {
  deleteListQueueItem,
  findListQueueItem,
  keepListQueueItemAsEdit,
  type ListQueue,
  updateListQueueItemStatus,
} from '@/state/transactions/listQueue';
import { isListQueueEdit, type ListQueueEntry } from '@/state/transactions/queueEntries';
import { QueueListItemState } from '@/state/transactions/queueItem';
import type { AppThunk } from '@/state/types';
import { toEditPayload } from '../requestAttributes';
import { getListItemThunk } from '../thunks';

/**
 * Edited after it was queued. The server may then have an older version whose response was lost.
 */
export const wasRewritten = ({ queue_id, created }: ListQueueEntry) => queue_id !== String(created);

/** Whether the queue still has this version of the entry: the user may edit or delete it anytime. */
function isUnchanged(entries: ListQueue, { queue_id, payload, status }: ListQueueEntry) {
  const entry = findListQueueItem(entries, queue_id);
  return entry?.payload === payload && entry.status === status;
}

function findUndeleted(entries: ListQueue, { queue_id }: ListQueueEntry) {
  const entry = findListQueueItem(entries, queue_id);
  return entry?.status === QueueListItemState.Deleted ? undefined : entry;
}

/** The action that removes an entry, unless the user has changed it since it was sent. */
export const removeIfUnchanged = (entries: ListQueue, sent: ListQueueEntry) =>
  isUnchanged(entries, sent) ? deleteListQueueItem(sent) : undefined;

/**
 * The action that removes an entry which the server has. Anything still unsent stays queued as an
 * edit: a change made during the request, or the picture.
 */
export function finishEntry(entries: ListQueue, sent: ListQueueEntry, isThisVersion = true) {
  const entry = findUndeleted(entries, sent);
  // An entry that has become an edit meanwhile is finished already.
  if (!entry || isListQueueEdit(entry) !== isListQueueEdit(sent)) return undefined;
  const payload = isListQueueEdit(entry) ? entry.payload : toEditPayload(entry);
  const isNewer = entry.payload !== sent.payload || !isThisVersion;
  if (!isNewer && !payload.imageToUpload && !payload.removeImage) return deleteListQueueItem(entry);
  return keepListQueueItemAsEdit({
    ...entry,
    status: QueueListItemState.Pending,
    payload: isNewer ? payload : { ...payload, onlyImageLeft: true },
  });
}

/**
 * Resolves to how a refused entry is kept: its own list shows it, unless that is refused too or the
 * transaction can no longer be changed.
 */
const afterRefusal =
  (entry: ListQueueEntry): AppThunk<Promise<QueueListItemState>> =>
  async (dispatch, _getState, { getListApi }) => {
    try {
      const item = isListQueueEdit(entry) && (await dispatch(getListItemThunk(entry.payload)));
      if (item && !item.permissions.update) return QueueListItemState.Void;
      await getListApi(entry.list_id, false, false);
      return QueueListItemState.Error;
    } catch (error) {
      if (!isRefusal(error)) throw error;
      return QueueListItemState.Unreported;
    }
  };

/**
 * Sends an entry, unless it has just been changed, and updates the queue with the result. Rejects only
 * if the server can't be reached.
 */
export const sendListQueueEntry =
  (entry: ListQueueEntry, request: () => Promise<ListItemContainer | undefined>): AppThunk =>
  async (dispatch, getState, { queue }) => {
    // Fetching the exchange rates may have taken a while.
    await queue.refresh();
    if (!isUnchanged(getState().listQueue, entry)) return;
    let isThisVersion = true;
    try {
      const container = await request().catch((error) => {
        if (isListQueueEdit(entry) || !(error instanceof ZelvantoError && error.errors.id))
          throw error;
        // Duplicate id: an earlier attempt created the item, but its response was lost.
        isThisVersion = !wasRewritten(entry);
        return dispatch(getListItemThunk(toEditPayload(entry)));
      });
      if (container && findUndeleted(getState().listQueue, entry)) {
        dispatch(upsertListItem(container));
      }
      dispatch(markStale(LISTS_VIEW, ARCHIVED_LISTS_VIEW, syncKeyForListBalance(entry.list_id)));
      await queue.record((entries) => finishEntry(entries, entry, isThisVersion));
    } catch (error) {
      if (isNetworkError(error)) throw error;
      reportUnexpected(error);
      // Everything but a refusal is retried in the next replay.
      if (!isRefusal(error)) return;
      const status = await dispatch(afterRefusal(entry));
      await queue.record((entries) =>
        isUnchanged(entries, entry) ? updateListQueueItemStatus({ ...entry, status }) : undefined,
      );
    }
  };
