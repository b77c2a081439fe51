import { pictureChange } from '@/api/endpoints/requests';
import { keptPictures } from '@/platform/pictures/keptPictures';
import type { ListQueueEdit, QueueListItemRequest } from '@/state/transactions/queueEntries';
import type { AppThunk } from '@/state/types';
import { changePictureThunk } from '../pictureThunks';
import { toEditPayload } from '../requestAttributes';
import { deleteListTransactionThunk } from '../thunks';
import { giveUpIfRefused, removeIfUnchanged } from './attemptRequest';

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
    await dispatch(deleteListTransactionThunk(type, id)).catch(giveUpIfRefused);
    await queue.record((entries) => removeIfUnchanged(entries, entry));
  };
