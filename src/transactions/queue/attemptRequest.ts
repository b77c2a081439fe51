import { isRefusal, ZelvantoError } from '@/api/errors';
import type { ListItemContainer } from '@/api/records/listItems';
import { markStale } from '@/state/slices/localSync';
import { addOrUpdatePayableItem } from '@/state/slices/payableItems';
import { ARCHIVED_LISTS_VIEW, LISTS_VIEW } from '@/state/sync/listViews';
import { syncKeyForListBalance } from '@/state/sync/syncKeys';
import { isListPaymentListItemContainer } from '@/state/transactions/listItemRecords';
import { upsertSentListItem } from '@/state/transactions/listItems';
import {
  deleteListQueueItem,
  findListQueueItem,
  keepListQueueItemAsEdit,
  type ListQueue,
  listQueueEntries,
  noteAttempt,
  replaceListQueue,
} from '@/state/transactions/listQueue';
import {
  isListQueueEdit,
  type ListQueueEdit,
  type ListQueueEntry,
} from '@/state/transactions/queueEntries';
import { QueueListItemState } from '@/state/transactions/queueItem';
import type { AppThunk } from '@/state/types';
import { ALL_CHOICES } from '../mergeTransactions';
import { toEditPayload } from '../requestAttributes';
import { readTransaction } from '../thunks';

/** Whether the queue still has this version of the entry: the user may edit or delete it anytime. */
export function isUnchanged(entries: ListQueue, { queue_id, payload, status }: ListQueueEntry) {
  const entry = findListQueueItem(entries, queue_id);
  return entry?.payload === payload && entry.status === status;
}

function findUndeleted(entries: ListQueue, { queue_id }: ListQueueEntry) {
  const entry = findListQueueItem(entries, queue_id);
  if (!entry || entry.status === QueueListItemState.Deleted) return undefined;
  // The server has refused to delete it, and the user has yet to be told.
  const isRefusedDeletion = entry.status === QueueListItemState.Void && !isListQueueEdit(entry);
  return isRefusedDeletion ? undefined : entry;
}

/** What is left of a new transaction that the server turns out to have is an edit. */
const asEdit = (entry: ListQueueEntry): ListQueueEdit =>
  isListQueueEdit(entry) ? entry : { ...entry, payload: toEditPayload(entry) };

/**
 * The action that removes an entry, and puts back the one that it has `replaced`. None if the user has
 * changed the entry since.
 */
export function removeIfUnchanged(
  entries: ListQueue,
  entry: ListQueueEntry,
  replaced?: ListQueueEntry,
) {
  if (!isUnchanged(entries, entry)) return undefined;
  const others = listQueueEntries(entries).filter(({ queue_id }) => queue_id !== entry.queue_id);
  if (!replaced) return replaceListQueue(others);
  return replaceListQueue([...others, isListQueueEdit(entry) ? asEdit(replaced) : replaced]);
}

/** Swallows a refusal, since the request would get it every time, and throws any other error. */
export function giveUpIfRefused(error: unknown): undefined {
  if (!isRefusal(error)) throw error;
}

/**
 * The action that removes an entry which the server has. Anything still unsent stays queued as an
 * edit: a change made during the request, or the picture.
 */
export function finishEntry(entries: ListQueue, sent: ListQueueEntry) {
  const entry = findUndeleted(entries, sent);
  // An entry that has become an edit meanwhile is finished already.
  if (!entry || isListQueueEdit(entry) !== isListQueueEdit(sent)) return undefined;
  const edit = asEdit(entry);
  const { payload } = edit;
  const isNewer = isListQueueEdit(entry)
    ? payload !== sent.payload
    : Boolean(entry.attempt?.changedSince.length);
  if (!isNewer && !payload.imageToUpload && !payload.removeImage) return deleteListQueueItem(entry);
  return keepListQueueItemAsEdit({
    ...edit,
    status: QueueListItemState.Pending,
    before: undefined,
    payload: isNewer ? payload : { ...payload, onlyImageLeft: true },
  });
}

/** Stores what the server has of an entry's transaction, and leaves in the queue only what it lacks. */
export const finishSendingThunk =
  (entry: ListQueueEntry, container: ListItemContainer | undefined): AppThunk =>
  async (dispatch, getState, { queue }) => {
    if (container && findUndeleted(getState().listQueue, entry)) {
      dispatch(upsertSentListItem(container));
      if (isListPaymentListItemContainer(container)) dispatch(addOrUpdatePayableItem(container));
    }
    dispatch(markStale(LISTS_VIEW, ARCHIVED_LISTS_VIEW, syncKeyForListBalance(entry.list_id)));
    await queue.record((entries) => finishEntry(entries, entry));
  };

/** Sends an entry, unless it has just been changed, and updates the queue once the server has it. */
export const attemptRequest =
  (entry: ListQueueEntry, request: () => Promise<ListItemContainer | undefined>): AppThunk =>
  async (dispatch, getState, calls) => {
    const { queue } = calls;
    // Noted first, because the app may be ended before the answer.
    await queue.record((entries) =>
      isUnchanged(entries, entry)
        ? noteAttempt({ ...entry, attempt: { changedSince: [] } })
        : undefined,
    );
    // Fetching the exchange rates or the newest record may have taken a while.
    if (!isUnchanged(getState().listQueue, entry)) return;
    const container = await request().catch(async (error) => {
      if (isListQueueEdit(entry) || !(error instanceof ZelvantoError && error.errors.id))
        throw error;
      // Duplicate id: the browser has repeated this POST, or the server has an earlier version.
      await queue.record(() => noteAttempt({ ...entry, attempt: { changedSince: ALL_CHOICES } }));
      return readTransaction(toEditPayload(entry), calls);
    });
    await dispatch(finishSendingThunk(entry, container));
  };
