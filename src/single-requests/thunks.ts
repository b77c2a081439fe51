import type { SinglePaymentRequestBody } from '@/api/endpoints/singlePaymentRequests';
import type { PayableState } from '@/api/entities/enumerations';
import type { Amount } from '@/api/records/amount';
import type { ImageContainer } from '@/api/records/images';
import {
  getSinglePayableItemContainerSelector,
  getSinglePaymentRequestItemContainerSelector,
} from '@/payables/selectors';
import { changePayable, PAYABLE_ITEMS_PER_PAGE, payablePages } from '@/payables/thunks';
import type { PickedImage } from '@/platform/pictures/imagePicker';
import { addOrUpdatePayableItem } from '@/state/slices/payableItems';
import { fetchAndStore } from '@/state/sync/fetchAndStore';
import { fetchPage } from '@/state/sync/pages';
import { syncKeyForSinglePayable, syncKeyForSinglePayables } from '@/state/sync/syncKeys';
import type { AppThunk } from '@/state/types';

export const getSinglePayablesPaginatedThunk = (
  requestId: string,
  states: PayableState[],
  page: number,
  reset: boolean,
) =>
  fetchPage(payablePages(syncKeyForSinglePayables(requestId)), {
    page,
    reset,
    request: ({ getSinglePayablesPaginatedApi: get }, cacheKey) =>
      get(requestId, states, [], [], page, PAYABLE_ITEMS_PER_PAGE, cacheKey),
  });

export const getSinglePayableThunk = (id: string) =>
  fetchAndStore({
    key: syncKeyForSinglePayable(id),
    request: ({ getSinglePayableApi }) => getSinglePayableApi(id),
    select: (state) => getSinglePayableItemContainerSelector(state, id),
    store: (container) => addOrUpdatePayableItem(container),
  });

export const createSinglePaymentRequestThunk = (body: SinglePaymentRequestBody) =>
  changePayable((calls) => calls.createSinglePaymentRequestApi(body));

export const createSinglePayableItemContainerThunk = (requestId: string, amount: Amount) =>
  changePayable((calls) => calls.createSinglePayableApi(requestId, amount));

// The next three resolve to undefined if the response is empty.

export const updateSinglePayableThunk = (
  id: string,
  changes: { amount?: Amount; payerMessage?: string },
) => changePayable((calls) => calls.patchSingelPayableApi(id, changes));

/** The payer declines. */
export const cancelSinglePayableThunk = (id: string) =>
  changePayable((calls) => calls.cancelSinglePayableApi(id));

export const cancelSinglePaymentRequestThunk = (id: string) =>
  changePayable((calls) => calls.cancelSinglePaymentRequestApi(id));

const storeImage =
  (requestId: string, image: ImageContainer): AppThunk<void> =>
  (dispatch, getState) => {
    const stored = getSinglePaymentRequestItemContainerSelector(getState(), requestId);
    if (!stored) return;
    const single_payment_request = { ...stored.single_payment_request, image };
    dispatch(addOrUpdatePayableItem({ ...stored, single_payment_request }));
  };

export const updateSinglePaymentRequestImageThunk =
  (requestId: string, { filename = '', mime, path }: PickedImage): AppThunk =>
  async (dispatch, _getState, calls) => {
    const image = await calls.patchSinglePaymentRequestImageApi(requestId, filename, mime, path);
    dispatch(storeImage(requestId, image));
  };

export const deleteSinglePaymentRequestImageThunk =
  (requestId: string): AppThunk =>
  async (dispatch, _getState, calls) => {
    await calls.deleteSinglePaymentRequestImageApi(requestId);
    dispatch(storeImage(requestId, { image: null }));
  };
