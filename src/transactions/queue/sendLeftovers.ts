import { pictureChange } from '@/api/endpoints/requests';
import { NotFoundError } from '@/api/errors';
import { reportUnexpected } from '@/api/reportUnexpected';
import { keptPictures } from '@/platform/pictures/keptPictures';
import { updateListQueueItemStatus } from '@/state/transactions/listQueue';
import type { ListQueueEdit, QueueListItemRequest } from '@/state/transactions/queueEntries';
import { QueueListItemState } from '@/state/transactions/queueItem';
import type { AppThunk } from '@/state/types';
import { changePictureThunk } from '../pictureThunks';
import { toEditPayload } from '../requestAttributes';
import { deleteListTransactionThunk, getListItemThunk } from '../thunks';
import { giveUpIfRefused, isUnchanged, removeIfUnchanged } from './attemptRequest';

// What can be left to do for a transaction that the server already has.

/** Uploads or removes the picture of an entry that has nothing else left. */
export const sendPicture =
  (edit: ListQueueEdit): AppThunk =>
  async (dispatch, _getState, { queue }) => {
    const { imageToUpload = null } = edit.payload;
    const isFileGone = imageToUpload && !keptPictures.exists(imageToUpload.path);
    if (!isFileGone) {
      // The editor has given up on a picture that takes longer than other requests.
      await dispatch(changePictureThunk(edit.payload, imageToUpload, pictureChange)).catch(
        giveUpIfRefused,
      );
    }
    await queue.record((entries) => removeIfUnchanged(entries, edit));
  };

/** Deletes a queued transaction on the server, in case it arrived there. If not, that is a 404. */
export const sendDeletion =
  (entry: QueueListItemRequest): AppThunk =>
  async (dispatch, _getState, { queue }) => {
    const { type, id } = toEditPayload(entry);
    try {
      await dispatch(deleteListTransactionThunk(type, id));
    } catch (error) {
      giveUpIfRefused(error);
      if (!(error instanceof NotFoundError)) return dispatch(keepUndeleted(entry));
    }
    await queue.record((entries) => removeIfUnchanged(entries, entry));
  };

/** The server keeps the transaction, for example because it was settled. The user has yet to be told. */
const keepUndeleted =
  (entry: QueueListItemRequest): AppThunk =>
  async (dispatch, _getState, { queue }) => {
    await dispatch(getListItemThunk(toEditPayload(entry))).catch(reportUnexpected);
    await queue.record((entries) =>
      isUnchanged(entries, entry)
        ? updateListQueueItemStatus({ ...entry, status: QueueListItemState.Void })
        : undefined,
    );
  };
