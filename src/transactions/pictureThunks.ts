import type { CallOptions } from '@/api/client';
import { ImageType } from '@/api/entities/enumerations';
import { reportUnexpected } from '@/api/reportUnexpected';
import type { PickedImage } from '@/platform/pictures/imagePicker';
import { getListItem } from '@/state/transactions/listItemRecords';
import { upsertListItem } from '@/state/transactions/listItems';
import { localImage } from '@/state/transactions/queueContainers';
import type { ListTransactionRequest } from '@/state/transactions/queueEntries';
import type { AppThunk } from '@/state/types';
import { storedListItemSelector } from './selectors';
import { getListItemThunk } from './thunks';

const IMAGE_TYPES = {
  expense: ImageType.Expenses,
  income: ImageType.Incomes,
  list_payment: ImageType.ListPayments,
};

/** Uploads the picture of an item that the server has or, given null, removes it. */
export const changePictureThunk =
  (
    { type, id, list_id }: Pick<ListTransactionRequest, 'type' | 'id' | 'list_id'>,
    picture: PickedImage | null,
    options?: CallOptions,
  ): AppThunk =>
  async (dispatch, getState, calls) => {
    const upload = {
      expense: calls.patchListExpenseImageApi,
      income: calls.patchListIncomeImageApi,
      list_payment: calls.patchListListPaymentImageApi,
    }[type];
    const image = picture
      ? await upload(id, picture.filename ?? '', picture.mime, picture.path, options)
      : await calls.deleteListItemImageApi(IMAGE_TYPES[type], id).then(() => localImage(undefined));
    calls.api.overtakeReads();
    if (!image) {
      await dispatch(getListItemThunk({ type, id })).catch(reportUnexpected);
      return;
    }

    const stored = storedListItemSelector(getState(), list_id, id);
    if (stored) dispatch(upsertListItem({ ...stored, [type]: { ...getListItem(stored), image } }));
  };
