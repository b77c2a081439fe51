/*
 * Loads single payment requests and their payables into the store and sends the user's changes to
 * them. List loading goes through `fetchPayables`, where a sync key names the list, so lists with
 * different filters keep separate pages. Creating, declining and cancelling go through
 * `changePayable`, while pictures are sent directly and then merged into the stored request.
 * Payments on an open request need two lists, paid and running, which are loaded in a fixed order.
 */
import type { SinglePaymentRequestBody } from '@/api/endpoints/singlePaymentRequests';
import { PayableState } from '@/api/entities/enumerations';
import type { Amount } from '@/api/records/amount';
import type { ImageContainer } from '@/api/records/images';
import type { PayableItemContainer } from '@/api/records/payables';
import { reportUnexpected } from '@/api/reportUnexpected';
import {
  getSinglePayableItemContainerSelector,
  getSinglePaymentRequestItemContainerSelector,
} from '@/payables/selectors';
import { changePayable, fetchPayables, PAYABLE_ITEMS_PER_PAGE } from '@/payables/thunks';
import type { PickedImage } from '@/platform/pictures/imagePicker';
import { getPaginationMetadata } from '@/state/slices/metadata';
import { addOrUpdatePayableItem, getPayableItemByIdSelector } from '@/state/slices/payableItems';
import { fetchAndStore } from '@/state/sync/fetchAndStore';
import { getSinglePaymentRequestThunk } from '@/state/sync/recordThunks';
import {
  syncKeyForMySinglePayables,
  syncKeyForRunningSinglePayables,
  syncKeyForSinglePayable,
  syncKeyForSinglePayables,
  syncKeyForSinglePaymentRequest,
} from '@/state/sync/syncKeys';
import type { AppThunk, ThunkExtraArgument } from '@/state/types';

/**
 * Fixes the filters first and leaves the page and cache key to `fetchPayables`. An empty array
 * stands for no filter: the user's own share is looked up with no states, and the general list
 * with no user ids.
 */
const requestPage =
  (requestId: string, states: PayableState[], userIds: string[]) =>
  ({ getSinglePayablesPaginatedApi: get }: ThunkExtraArgument, page: number, cacheKey: string) =>
    get(requestId, states, userIds, [], page, PAYABLE_ITEMS_PER_PAGE, cacheKey);

export const getSinglePayablesPaginatedThunk = (
  requestId: string,
  states: PayableState[],
  page: number,
  reset: boolean,
) =>
  fetchPayables(
    syncKeyForSinglePayables(requestId),
    page,
    reset,
    requestPage(requestId, states, []),
  );

/** The user's own share of a split request, whichever page it is on. */
export const getMySinglePayablesThunk = (requestId: string, userId: string) =>
  fetchPayables(
    syncKeyForMySinglePayables(requestId),
    1,
    false,
    requestPage(requestId, [], [userId]),
  );

/** A page of the payments on an open request, and with the first one those that are under way. */
export const getSinglePaymentsThunk =
  (requestId: string, page: number, reset: boolean): AppThunk =>
  async (dispatch, getState) => {
    // Kept as a function because the same page may have to be fetched a second time below.
    const fetchPaid = () =>
      dispatch(getSinglePayablesPaginatedThunk(requestId, [PayableState.Paid], page, reset));
    await fetchPaid();
    // Running payments are loaded only along with page 1, so scrolling further doesn't fetch them
    // again.
    if (page > 1) return;

    const key = syncKeyForRunningSinglePayables(requestId);
    // Has to be read before the next fetch, which renews the pages under this key. Pages that
    // aren't loaded count as empty. Suppose p7 was running: the paid list was fetched before it
    // completed and the running list after, so neither has it. If it's also gone from the store,
    // the paid page is fetched again. With no earlier running ids there is no second fetch.
    const runningIds = getPaginationMetadata(getState(), key).pages.flatMap((ids) => ids ?? []);
    const request = requestPage(requestId, [PayableState.Processing], []);
    await dispatch(fetchPayables(key, page, reset, request));
    // A payment that arrived between the two requests is in neither response.
    if (runningIds.some((id) => !getPayableItemByIdSelector(getState(), id))) await fetchPaid();
  };

/**
 * The key, the request and the selector must all be about the same id, because `fetchAndStore`
 * combines them.
 */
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

/** Sends a decline or a cancellation. Rejects unless the response has the changed record. */
const endPayable =
  (
    key: string,
    request: (calls: ThunkExtraArgument) => Promise<PayableItemContainer | undefined>,
  ): AppThunk =>
  async (dispatch) => {
    // The key ties the change to the record that is being ended.
    const ended = await dispatch(changePayable(request, key));
    // Callers can therefore take a resolved promise to mean that a record came back.
    if (!ended) throw new Error('The response has no record.');
  };

/** The payer declines. A message that can't be saved doesn't hold that up. */
export const cancelSinglePayableThunk = (id: string, payerMessage?: string) =>
  endPayable(syncKeyForSinglePayable(id), async (calls) => {
    // Without a message, or with an empty one, only the decline is sent.
    if (payerMessage) {
      // Awaited, so the decline goes out after the message has been dealt with. Without the catch,
      // a failed message would reject here and the decline would never be sent.
      await calls.patchSingelPayableApi(id, { payerMessage }).catch(reportUnexpected);
    }
    return calls.cancelSinglePayableApi(id);
  });

export const cancelSinglePaymentRequestThunk = (id: string) =>
  endPayable(syncKeyForSinglePaymentRequest(id), (calls) =>
    calls.cancelSinglePaymentRequestApi(id),
  );

/**
 * Replaces only the picture of a stored request and keeps its other fields.
 */
const storeImage =
  (requestId: string, image: ImageContainer): AppThunk<void> =>
  (dispatch, getState) => {
    const stored = getSinglePaymentRequestItemContainerSelector(getState(), requestId);
    // With no stored request there is nothing to merge the picture into, and a picture alone can't
    // make a record.
    if (!stored) return;
    // Copies the container and the request inside it, since state in the store must not be changed
    // in place.
    const single_payment_request = { ...stored.single_payment_request, image };
    dispatch(addOrUpdatePayableItem({ ...stored, single_payment_request }));
  };

export const updateSinglePaymentRequestImageThunk =
  (requestId: string, { filename = '', mime, path }: PickedImage): AppThunk =>
  async (dispatch, _getState, calls) => {
    // A failed upload rejects to the caller and leaves the stored picture as it was.
    const image = await calls.patchSinglePaymentRequestImageApi(requestId, filename, mime, path);
    // Without an image in the response the whole request is fetched instead. By then the upload
    // has succeeded, so a failure of that fetch is reported and doesn't reject.
    if (image) dispatch(storeImage(requestId, image));
    else await dispatch(getSinglePaymentRequestThunk(requestId)).catch(reportUnexpected);
  };

export const deleteSinglePaymentRequestImageThunk =
  (requestId: string): AppThunk =>
  async (dispatch, _getState, calls) => {
    // Awaited first, so the picture stays in the store if the deletion fails.
    await calls.deleteSinglePaymentRequestImageApi(requestId);
    // The container stays and only its content becomes null, so readers of `image.image` still
    // find an object.
    dispatch(storeImage(requestId, { image: null }));
  };
