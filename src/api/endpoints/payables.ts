import type { CallOptions } from '../client';
import { PayableState, type ReminderType } from '../entities/enumerations';
import { path } from '../paths';
import type { Amount } from '../records/amount';
import { pageOf } from '../records/paged';
import {
  commitmentContainerShape,
  directPayableContainerShape,
  payableContainerShape,
  paymentRequestContainerShape,
} from '../records/payables';
import { created, id, ignored, label, record } from '../shape';
import { appendQueryParams, filterCollectionArgs, pageArgs } from './query';
import {
  changesNothing,
  handleDelete,
  handledByCaller,
  handleGet,
  handlePatch,
  handlePost,
} from './requests';

export const getPayableItemsApi = (
  states: PayableState[],
  page: number,
  perPage: number,
  cacheKey: string,
  options?: CallOptions,
) =>
  handleGet(
    pageOf(payableContainerShape, page),
    appendQueryParams('/payables', [
      pageArgs(page, perPage),
      filterCollectionArgs('state', states),
    ]),
    { cacheKey, ...options },
  );

export const getPaymentRequestApi = (paymentRequestId: string, options?: CallOptions) =>
  handleGet(paymentRequestContainerShape, path`/payment_requests/${paymentRequestId}`, {
    ...handledByCaller,
    ...options,
  });

export const createListPaymentPaymentRequestApi = (listPaymentId: string) =>
  handlePost(
    record({ payment_request: record({ id, list_id: label, payer_name: label }) }),
    path`/list_payments/${listPaymentId}/payment_requests`,
    {},
    handledByCaller,
  );

export const createCommitmentPaymentRequestApi = (commitmentId: string) =>
  handlePost(
    paymentRequestContainerShape,
    path`/commitments/${commitmentId}/payment_requests`,
    undefined,
    handledByCaller,
  );

export const cancelPaymentRequestApi = (paymentRequestId: string) =>
  handleDelete(
    paymentRequestContainerShape,
    path`/payment_requests/${paymentRequestId}`,
    ({ payment_request }) => payment_request.state === PayableState.Deleted,
  );

export const declinePaymentRequestApi = (paymentRequestId: string) =>
  handlePatch(
    paymentRequestContainerShape,
    path`/payment_requests/${paymentRequestId}/decline`,
    undefined,
    handledByCaller,
  );

export const createDirectPayableApi = (
  beneficiary_id: string,
  description: string,
  amount: Amount,
) =>
  handlePost(
    created('direct_payable'),
    '/direct_payables',
    { direct_payable: { beneficiary_id, description, amount } },
    handledByCaller,
  );

export const getDirectPayableApi = (directPayableId: string) =>
  handleGet(
    directPayableContainerShape,
    path`/direct_payables/${directPayableId}`,
    handledByCaller,
  );

/** Marks a commitment as paid outside the app, or undoes that. */
export const markCommitmentApi = (commitmentId: string, state: 'paid' | 'unpaid') =>
  handlePatch(
    commitmentContainerShape,
    path`/commitments/${commitmentId}`,
    { commitment: { state } },
    handledByCaller,
  );

/** Resets the user's count of new payables. */
export const markPayablesViewedApi = () =>
  handlePost(ignored, '/views', { view: { content_id: 'payables' } }, changesNothing);

/** Reminds a user to connect a payment method, so that they can receive this amount. */
export const postRemindersApi = (user_id: string, content_id: ReminderType, data: Amount) =>
  handlePost(ignored, '/reminders', { reminder: { user_id, content_id, data } }, changesNothing);
