import type { CallOptions } from '@/api/client';
import { lookUp } from '@/api/endpoints/requests';
import { PayableState } from '@/api/entities/enumerations';
import type { PagedAnswer } from '@/api/records/paged';
import { type PayableItemContainer, payableContainerShape } from '@/api/records/payables';
import { reportUnexpected } from '@/api/reportUnexpected';
import { wholeOf } from '@/api/shape';
import { markStale } from '@/state/slices/localSync';
import {
  addOrUpdatePayableItem,
  addOrUpdatePayableItems,
  deletePayableItems,
  getPayableItem,
  getPayableItemByIdSelector,
} from '@/state/slices/payableItems';
import { addOrUpdatePaymentItem, selectPaymentItemById } from '@/state/slices/paymentItems';
import { updateUser } from '@/state/slices/user';
import { fetchAndStore } from '@/state/sync/fetchAndStore';
import { type Collection, fetchNewestFirst } from '@/state/sync/pages';
import { markPaymentsStale } from '@/state/sync/refreshPayments';
import { syncKeyForPayable, syncKeyForPayments } from '@/state/sync/syncKeys';
import type { AppThunk, RootState, ThunkExtraArgument } from '@/state/types';
import { getDirectPayableItemContainerSelector, selectPaymentRequestItemById } from './selectors';

export const PAYABLE_ITEMS_PER_PAGE = 30;

/** The two lists of the payments tab. */
export const PaymentListFilter = { All: 'all', Open: 'open' } as const;
export type PaymentListFilter = (typeof PaymentListFilter)[keyof typeof PaymentListFilter];

const STATES: Record<PaymentListFilter, PayableState[]> = {
  all: [PayableState.Paid, PayableState.Unpaid],
  open: [PayableState.Unpaid],
};

/** A paged list of payables under this sync key. */
export const payablePages = (key: string): Collection<PagedAnswer<PayableItemContainer>> => ({
  key,
  idOf: (container) => getPayableItem(container).id,
  select: getPayableItemByIdSelector,
  store: ({ data }) => addOrUpdatePayableItems(data),
  remove: (ids, state) => deletePayableItems(ids.filter((id) => !hasStoredParts(state, id))),
});

/** A single payable can't be shown without its request. */
const hasStoredParts = ({ payableItems }: RootState, requestId: string) =>
  Object.values(payableItems.entities).some(
    (stored) =>
      'single_payable' in stored && stored.single_payable.single_payment_request_id === requestId,
  );

type PageRequest = (
  calls: ThunkExtraArgument,
  page: number,
  cacheKey: string,
) => Promise<PagedAnswer<PayableItemContainer>>;

export const fetchPayables = (key: string, page: number, reset: boolean, request: PageRequest) =>
  fetchNewestFirst(payablePages(key), { page, reset, request });

export const getPayableItemsThunk = (filter: PaymentListFilter, page: number, reset: boolean) =>
  fetchPayables(syncKeyForPayments(filter), page, reset, (calls, number, cacheKey) =>
    calls.getPayableItemsApi(STATES[filter], number, PAYABLE_ITEMS_PER_PAGE, cacheKey),
  );

/** The first page of the payments tab, as it is now. What was just created is on it. */
export const getNewestPayables = async ({ getPayableItemsApi }: ThunkExtraArgument) => {
  const key = syncKeyForPayments('all');
  return (await getPayableItemsApi(STATES.all, 1, PAYABLE_ITEMS_PER_PAGE, key, lookUp)).data;
};

export const getPaymentRequestThunk = (id: string, options?: CallOptions) =>
  fetchAndStore({
    key: syncKeyForPayable(id),
    request: ({ getPaymentRequestApi }) => getPaymentRequestApi(id, options),
    select: (state) => selectPaymentRequestItemById(state, id),
    store: (container) => addOrUpdatePayableItem(container),
  });

export const getDirectPayableThunk = (id: string) =>
  fetchAndStore({
    key: syncKeyForPayable(id),
    request: ({ getDirectPayableApi }) => getDirectPayableApi(id),
    select: (state) => getDirectPayableItemContainerSelector(state, id),
    store: (container) => addOrUpdatePayableItem(container),
  });

export const getPaymentThunk = (id: string) =>
  fetchAndStore({
    request: ({ getPaymentApi }) => getPaymentApi(id),
    select: (state) => selectPaymentItemById(state, id),
    store: (payment) => addOrUpdatePaymentItem(payment),
  });

/**
 * Sends a change, stores the payable of its response and makes the payments tab refetch. The
 * response may be empty, or hold only the id of a new payable. After a failure, the screen that shows the
 * record under `key` refetches it: somebody else may have ended it, or only the response was lost.
 */
export const changePayable =
  <Answer>(
    request: (calls: ThunkExtraArgument) => Promise<Answer>,
    key?: string,
  ): AppThunk<Promise<Answer>> =>
  async (dispatch, _getState, calls) => {
    try {
      const answer = await request(calls);
      const container = wholeOf(payableContainerShape, answer);
      if (container) dispatch(addOrUpdatePayableItem(container));
      return answer;
    } catch (error) {
      if (key) dispatch(markStale(key));
      throw error;
    } finally {
      dispatch(markPaymentsStale());
    }
  };

/** Resolves to undefined for an empty response. */
export const markCommitmentThunk = (id: string, state: 'paid' | 'unpaid') =>
  changePayable((calls) => calls.markCommitmentApi(id, state));

export const createPaymentRequestThunk = (commitmentId: string) =>
  changePayable((calls) => calls.createCommitmentPaymentRequestApi(commitmentId));

export const cancelPaymentRequestThunk = (id: string) =>
  changePayable((calls) => calls.cancelPaymentRequestApi(id), syncKeyForPayable(id));

export const declinePaymentRequestThunk = (id: string) =>
  changePayable((calls) => calls.declinePaymentRequestApi(id), syncKeyForPayable(id));

/** Clears the badge of the payments tab, even if the server can't be told. */
export const markPayablesAsSeenThunk =
  (): AppThunk =>
  async (dispatch, getState, { markPayablesViewedApi }) => {
    if (!getState().user.totals.payables?.created_since_last_view) return;
    await markPayablesViewedApi().catch(reportUnexpected);
    const payables = { created_since_last_view: 0, last_viewed_at: Date.now() / 1000 };
    dispatch(updateUser({ totals: { ...getState().user.totals, payables } }));
  };
