import { ImageType } from '@/api/entities/enumerations';
import { ApiError, ZelvantoError } from '@/api/errors';
import { keptPictures } from '@/platform/pictures/keptPictures';
import { getListItem } from '@/state/transactions/listItemRecords';
import { upsertListItem } from '@/state/transactions/listItems';
import { localImage } from '@/state/transactions/queueContainers';
import type { ListQueueEdit, QueueListItemRequest } from '@/state/transactions/queueEntries';
import type { AppThunk, ThunkExtraArgument } from '@/state/types';
import { toEditPayload } from '../requestAttributes';
import { deleteListTransactionThunk } from '../thunks';
import { removeIfUnchanged } from './sendListQueueEntry';

// What can be left to do for a transaction that the server already has.

/** Not signed in, timed out, too many requests. */
const PASSING = [401, 408, 429];

/** Swallows a refusal, since the request would get it every time, and throws any other error. */
function giveUpIfRefused(error: unknown): undefined {
  const { status = 0 } =
    error instanceof ApiError ? error.response : error instanceof ZelvantoError ? error : {};
  if (status < 400 || status >= 500 || PASSING.includes(status)) throw error;
}

const IMAGE_TYPES = {
  expense: ImageType.Expenses,
  income: ImageType.Incomes,
  list_payment: ImageType.ListPayments,
};

/** Resolves to the item's new image, or to undefined if the file is gone. */
async function changeImage({ payload }: ListQueueEdit, calls: ThunkExtraArgument) {
  const { id, type, imageToUpload } = payload;
  if (!imageToUpload) {
    await calls.deleteListItemImageApi(IMAGE_TYPES[type], id);
    return localImage(undefined);
  }
  const { filename = '', mime, path } = imageToUpload;
  if (!keptPictures.exists(path)) return undefined;
  const upload = {
    expense: calls.patchListExpenseImageApi,
    income: calls.patchListIncomeImageApi,
    list_payment: calls.patchListListPaymentImageApi,
  }[type];
  return upload(id, filename, mime, path);
}

/** Uploads or removes the picture of an entry that has nothing else left. */
export const sendPicture =
  (edit: ListQueueEdit): AppThunk =>
  async (dispatch, getState, calls) => {
    const { id, list_id, type } = edit.payload;
    const image = await changeImage(edit, calls).catch(giveUpIfRefused);
    const stored = getState().listItems.data[list_id]?.unsettled[id];
    if (image && stored) {
      dispatch(upsertListItem({ ...stored, [type]: { ...getListItem(stored), image } }));
    }
    await calls.queue.record((entries) => removeIfUnchanged(entries, edit));
  };

/** Deletes a queued transaction on the server, in case it arrived there. If not, that is a 404. */
export const sendDeletion =
  (entry: QueueListItemRequest): AppThunk =>
  async (dispatch, _getState, { queue }) => {
    const { type, id } = toEditPayload(entry);
    await dispatch(deleteListTransactionThunk(type, id)).catch(giveUpIfRefused);
    await queue.record((entries) => removeIfUnchanged(entries, entry));
  };
