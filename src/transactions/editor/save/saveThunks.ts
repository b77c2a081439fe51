import { ApiError, isRefusal, NetworkError, ZelvantoError } from '@/api/errors';
import type { ListItemContainer } from '@/api/records/listItems';
import { reportUnexpected } from '@/api/reportUnexpected';
import { refreshChangedListThunk } from '@/lists/thunks';
import { isOnline } from '@/platform/device/connectivity';
import type { PickedImage } from '@/platform/pictures/imagePicker';
import { toGenericListTransaction } from '@/state/transactions/genericListTransaction';
import { getListItem, isQueueListItemContainer } from '@/state/transactions/listItemRecords';
import type { ListTransactionRequest } from '@/state/transactions/queueEntries';
import { GenericListTransactionType } from '@/state/transactions/transactionType';
import type { AppThunk } from '@/state/types';
import { changePictureThunk } from '../../pictureThunks';
import {
  createListQueueTransaction,
  deleteTransactionThunk,
  queueEditTransaction,
} from '../../queueThunks';
import { listItemByIdSelector } from '../../selectors';
import { createListTransactionThunk, updateListTransactionThunk } from '../../thunks';
import { logTransactionEvent } from '../../transactionEvents';

/** A new picture, null for a removed one, or undefined when it is unchanged. */
export type PictureChange = PickedImage | null | undefined;

/** Resolves to where the transaction went. Rejects if it is neither on the server nor on disk. */
type SaveThunk = (
  request: ListTransactionRequest,
  picture: PictureChange,
) => AppThunk<Promise<'server' | 'queue'>>;

/** The ids of new transactions that were sent before, and whose form stayed open after an error. */
const attempted = new Set<string>();

export const saveNewTransactionThunk: SaveThunk =
  (request, change) => async (dispatch, getState) => {
    const { id, list_id } = request;
    const userId = getState().user.id;
    const picture = change ?? undefined;
    const isRewritten = attempted.has(id);
    attempted.add(id);
    const isSent = await dispatch(send(createListTransactionThunk, request, picture));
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
  (request, picture) =>
  async (dispatch, getState, { queue }) => {
    const { list_id, id } = request;
    const userId = getState().user.id;
    // Sent directly, the change would later be overwritten by the older one in the queue, which
    // another browser tab may have put there.
    await queue.refresh();
    const isQueued = isQueueListItemContainer(
      listItemByIdSelector(getState(), list_id, id, userId),
    );
    const isSent =
      !isQueued && (await dispatch(send(updateListTransactionThunk, request, picture)));
    if (!isSent) await dispatch(queueEditTransaction(list_id, userId, request, picture));

    dispatch(refreshChangedListThunk(list_id));
    dispatch(logTransactionEvent('edit', toEvent(request, picture, !isSent)));
    return isSent ? 'server' : 'queue';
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
    if (!(await isOnline())) return false;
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
      await dispatch(queueEditTransaction(request.list_id, userId, request, picture));
    }
    return true;
  };

const canWait = (error: unknown) =>
  error instanceof NetworkError ||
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
