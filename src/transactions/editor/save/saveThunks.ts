import { delay } from 'es-toolkit/promise';
import { ApiError, isNetworkError, isRefusal, ZelvantoError } from '@/api/errors';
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
import type { ListTransactionRequest } from '@/state/transactions/queueEntries';
import { GenericListTransactionType } from '@/state/transactions/transactionType';
import type { AppThunk } from '@/state/types';
import { changeNewest, versionsOf, withChange } from '../../mergeTransactions';
import { changePictureThunk } from '../../pictureThunks';
import {
  createListQueueTransaction,
  deleteTransactionThunk,
  queueEditTransaction,
} from '../../queueThunks';
import { listItemByIdSelector } from '../../selectors';
import {
  createListTransactionThunk,
  getListItemThunk,
  updateListTransactionThunk,
} from '../../thunks';
import { logTransactionEvent } from '../../transactionEvents';

/** A new picture, null for a removed one, or undefined when it is unchanged. */
export type PictureChange = PickedImage | null | undefined;

/** Resolves to where the transaction went. Rejects if it is neither on the server nor on disk. */
type SaveThunk = (
  request: ListTransactionRequest,
  picture: PictureChange,
  /** The stored transaction that was changed. */
  loaded?: GenericListTransaction,
) => AppThunk<Promise<'server' | 'queue'>>;

/** Nobody should wait longer for this: with its retry, a lost request takes over 20 seconds. */
const REFETCH_MS = 5000;

/** The ids of new transactions that were sent before, and whose form stayed open after an error. */
const attempted = new Set<string>();

export const saveNewTransactionThunk: SaveThunk =
  (request, change) => async (dispatch, getState) => {
    const { id, list_id } = request;
    const userId = getState().user.id;
    const picture = change ?? undefined;
    const isRewritten = attempted.has(id);
    attempted.add(id);
    const isSent =
      (await isOnline()) && (await dispatch(send(createListTransactionThunk, request, picture)));
    if (!isSent) {
      await dispatch(createListQueueTransaction(list_id, userId, request, picture, isRewritten));
    }
    attempted.delete(id);
    // Also when it is queued: the queue is sent when the list is refetched.
    dispatch(refreshChangedListThunk(list_id));

    const event = toEvent(request, picture, !isSent);
    if (picture) dispatch(logTransactionEvent('image_add', event));
    dispatch(logTransactionEvent('add', event));
    return isSent ? 'server' : 'queue';
  };

export const saveChangeThunk: SaveThunk =
  (changed, picture, loaded) =>
  async (dispatch, getState, { queue }) => {
    const { list_id, id } = changed;
    const userId = getState().user.id;
    // Sent directly, the change would later be overwritten by the older one in the queue, which
    // another browser tab may have put there.
    await queue.refresh();
    const findItem = () => listItemByIdSelector(getState(), list_id, id, userId);
    const canSend =
      !isQueueListItemContainer(findItem()) &&
      (await isOnline()) &&
      (await dispatch(refetch(changed)));
    const newest = findItem();
    const request = changeNewest(loaded ? [loaded] : [], changed, newest);
    const isSent = canSend && (await dispatch(send(updateListTransactionThunk, request, picture)));
    if (!isSent) {
      const sent = canSend && newest ? withChange(newest, request) : undefined;
      const known = versionsOf(newest, sent);
      await dispatch(queueEditTransaction(list_id, userId, request, picture, known));
    }

    dispatch(refreshChangedListThunk(list_id));
    dispatch(logTransactionEvent('edit', toEvent(request, picture, !isSent)));
    return isSent ? 'server' : 'queue';
  };

/**
 * Fetches what others may have changed. Resolves to false if the server can't be reached, and then the
 * queue looks again before it sends the change. Any other failure is left to the save.
 */
const refetch =
  (request: ListTransactionRequest): AppThunk<Promise<boolean>> =>
  (dispatch) => {
    const isReached = dispatch(getListItemThunk(request)).then(
      () => true,
      (error) => {
        reportUnexpected(error);
        return !isNetworkError(error);
      },
    );
    return Promise.race([isReached, delay(REFETCH_MS).then(() => false)]);
  };

/** Resolves to false when the request has to wait in the queue. */
const send =
  (
    save: (request: ListTransactionRequest) => AppThunk<Promise<unknown>>,
    request: ListTransactionRequest,
    picture: PictureChange,
  ): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    // Read first: after a request, somebody else may be signed in.
    const userId = getState().user.id;
    try {
      await dispatch(save(request));
    } catch (error) {
      if (canWait(error)) return false;
      throw error;
    }
    try {
      if (picture !== undefined) await dispatch(changePictureThunk(request, picture));
    } catch (error) {
      reportUnexpected(error);
      const left = { ...request, onlyImageLeft: true };
      await dispatch(queueEditTransaction(request.list_id, userId, left, picture));
    }
    return true;
  };

const canWait = (error: unknown) =>
  isNetworkError(error) ||
  (error instanceof ApiError && !isRefusal(error)) ||
  // An earlier attempt created the item. The queue sends this one as an update.
  (error instanceof ZelvantoError && 'id' in error.errors);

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
