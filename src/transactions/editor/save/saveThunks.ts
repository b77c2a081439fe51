import { delay } from 'es-toolkit/promise';
import { ListItemState } from '@/api/entities/enumerations';
import { isRefusal, ZelvantoError } from '@/api/errors';
import type { ListItemContainer } from '@/api/records/listItems';
import { reportUnexpected } from '@/api/reportUnexpected';
import { refreshChangedListThunk } from '@/lists/thunks';
import { isOnline } from '@/platform/device/connectivity';
import type { PickedImage } from '@/platform/pictures/imagePicker';
import {
  type GenericListTransaction,
  toGenericListTransaction,
} from '@/state/transactions/genericListTransaction';
import { getListItem, isQueueListItemContainer } from '@/state/transactions/listItemRecords';
import {
  getQueuedItemId,
  hasOnlyImageLeft,
  type ListQueueEntry,
  type ListTransactionRequest,
} from '@/state/transactions/queueEntries';
import { QueueListItemState } from '@/state/transactions/queueItem';
import { GenericListTransactionType } from '@/state/transactions/transactionType';
import type { AppThunk } from '@/state/types';
import { isUnchanged, removeIfUnchanged } from '../../queue/attemptRequest';
import { keepRefused, sendEntries } from '../../queue/processListQueueItems';
import {
  createListQueueTransaction,
  deleteTransactionThunk,
  findEntry,
  queueEditTransaction,
} from '../../queueThunks';
import { storedListItemSelector } from '../../selectors';
import { logTransactionEvent } from '../../transactionEvents';

/** A new picture, null for a removed one, or undefined when it is unchanged. */
export type PictureChange = PickedImage | null | undefined;

/** "deleted" if users have left the form and deleted the transaction while it was being sent. */
export type SavedTo = 'server' | 'queue' | 'deleted';

/** Nobody should wait longer for an answer. The queue goes on sending. */
const LONGEST_WAIT_IN_MS = 10_000;

/**
 * Resolves to where the transaction went. Rejects if it is neither on the server nor on disk, or if the
 * server refuses it. Unless `isOpen` says that the form has been closed, it then leaves the queue.
 */
export const saveNewTransactionThunk =
  (
    request: ListTransactionRequest,
    change: PictureChange,
    isOpen?: () => boolean,
  ): AppThunk<Promise<SavedTo>> =>
  async (dispatch) => {
    const { list_id } = request;
    const picture = change ?? undefined;
    const savedTo = await dispatch(
      save(request, isOpen, (userId, isBeingSent) =>
        createListQueueTransaction(list_id, userId, request, picture, { isBeingSent }),
      ),
    );
    const event = toEvent(request, picture, savedTo === 'queue');
    if (picture) dispatch(logTransactionEvent('image_add', event));
    dispatch(logTransactionEvent('add', event));
    return savedTo;
  };

/** Like `saveNewTransactionThunk`. `original` is the transaction before the change. */
export const saveChangeThunk =
  (
    request: ListTransactionRequest,
    picture: PictureChange,
    original?: GenericListTransaction,
    isOpen?: () => boolean,
  ): AppThunk<Promise<SavedTo>> =>
  async (dispatch) => {
    const savedTo = await dispatch(
      save(request, isOpen, (userId, isBeingSent) =>
        queueEditTransaction(request.list_id, userId, request, picture, { original, isBeingSent }),
      ),
    );
    dispatch(logTransactionEvent('edit', toEvent(request, picture, savedTo === 'queue')));
    return savedTo;
  };

/** Queues a transaction first, because the app can be ended before the answer, and sends it at once. */
const save =
  (
    { id, list_id }: ListTransactionRequest,
    isOpen = () => true,
    enqueue: (
      userId: string,
      isBeingSent: boolean,
    ) => AppThunk<Promise<ListQueueEntry | undefined>>,
  ): AppThunk<Promise<SavedTo>> =>
  async (dispatch, getState, { queue }) => {
    // Read first: after a request, somebody else may be signed in.
    const userId = getState().user.id;
    const canSend = await isOnline();
    const earlier = await dispatch(enqueue(userId, canSend));
    const undo = (entry: ListQueueEntry) =>
      queue.record((entries) => removeIfUnchanged(entries, entry, earlier));

    if (canSend) {
      let isWaiting = true;
      const isThis = (entry: ListQueueEntry) => getQueuedItemId(entry) === id;
      const showRefusal = async (entry: ListQueueEntry, failure: unknown) => {
        // The user has changed or deleted it since.
        if (!isUnchanged(getState().listQueue, entry)) return reportUnexpected(failure);
        const isRefused = failure instanceof ZelvantoError || isRefusal(failure);
        if (!isRefused || hasOnlyImageLeft(entry)) return reportUnexpected(failure);
        // Without a form to show it, the list does.
        await (isWaiting && isOpen() ? undo(entry) : dispatch(keepRefused(entry, failure)));
        throw failure;
      };
      await Promise.race([
        dispatch(sendEntries(userId, isThis, showRefusal)),
        delay(LONGEST_WAIT_IN_MS),
      ]);
      isWaiting = false;
    }

    const entry = findEntry(getState().listQueue, list_id, userId, id);
    const isSent = !entry || hasOnlyImageLeft(entry);
    if (!isSent) {
      // Changes nothing, but rejects if the entry can't be written.
      const stored = queue.save(() => undefined);
      await stored.catch(async (error) => {
        if (isOpen()) await undo(entry);
        throw error;
      });
    }
    // Also when it is queued: the queue is sent when the list is refetched.
    dispatch(refreshChangedListThunk(list_id));
    const stored = storedListItemSelector(getState(), list_id, id);
    const isDeleted = entry
      ? entry.status === QueueListItemState.Deleted
      : !stored || getListItem(stored).status === ListItemState.Deleted;
    if (isDeleted) return 'deleted';
    return isSent ? 'server' : 'queue';
  };

/** Resolves to whether the server or the queue confirmed the deletion. */
export const removeTransactionThunk =
  (container: ListItemContainer): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    const deleted = await dispatch(deleteTransactionThunk(container)).finally(() =>
      dispatch(refreshChangedListThunk(getListItem(container).list_id)),
    );
    const transaction = deleted && toGenericListTransaction(deleted);
    if (transaction && transaction.type !== GenericListTransactionType.ListPayment) {
      const offline = isQueueListItemContainer(deleted);
      dispatch(
        logTransactionEvent('delete', {
          ...transaction,
          id: offline ? '' : transaction.id,
          shares: Object.values(transaction.shares),
          hasPicture: Boolean(transaction.image?.medium),
          offline,
        }),
      );
    }
    return Boolean(deleted);
  };

const toEvent = (request: ListTransactionRequest, picture: PictureChange, offline: boolean) => ({
  ...request,
  shares: 'shares_attributes' in request ? request.shares_attributes.map(({ share }) => share) : [],
  hasPicture: Boolean(picture),
  offline,
});
