import type { CallOptions } from '../client';
import type { PayableState } from '../entities/enumerations';
import { path } from '../paths';
import type { Amount } from '../records/amount';
import type { ShareMeta } from '../records/listItems';
import { pageOf } from '../records/paged';
import {
  type SinglePaymentRequest,
  singlePayableContainerShape,
  singlePaymentRequestContainerShape,
} from '../records/payables';
import { created } from '../shape';
import { appendQueryParams, filterArg, filterCollectionArgs, pageArgs } from './query';
import {
  handleDelete,
  handledByCaller,
  handleGet,
  handleImage,
  handlePatch,
  handlePost,
  type Picture,
  pictureChange,
} from './requests';

/** Either open to anyone with the link, or split between named people. */
export type SinglePaymentRequestBody = {
  single_payment_request: {
    amount: SinglePaymentRequest['amount'];
    description: string;
    variable_amount: boolean;
  } & (
    | { public: false; open: true; splitted: false }
    | {
        public: true;
        open: false;
        splitted: true;
        single_payables_attributes: SinglePayableAttributes[];
      }
  );
};

type SinglePayableAttributes = {
  /** A user id, or a newly generated id for a person without an account. */
  splitted_user_id: string;
  splitted_user_nickname: string;
  amount: Amount;
  meta: ShareMeta;
};

export const createSinglePaymentRequestApi = (body: SinglePaymentRequestBody) =>
  handlePost(created('single_payment_request'), '/single_payment_requests', body, handledByCaller);

export const getSinglePaymentRequestApi = (singlePaymentRequestId: string, options?: CallOptions) =>
  handleGet(
    singlePaymentRequestContainerShape,
    path`/single_payment_requests/${singlePaymentRequestId}`,
    options,
  );

export const cancelSinglePaymentRequestApi = (singlePaymentRequestId: string) =>
  handleDelete(
    singlePaymentRequestContainerShape,
    path`/single_payment_requests/${singlePaymentRequestId}`,
    ({ single_payment_request }) => single_payment_request.cancelled_at !== null,
  );

export const patchSinglePaymentRequestImageApi = (
  singlePaymentRequestId: string,
  ...picture: Picture
) =>
  handleImage('single_payment_requests', singlePaymentRequestId, pictureChange).patch(...picture);

export const deleteSinglePaymentRequestImageApi = (singlePaymentRequestId: string) =>
  handleImage('single_payment_requests', singlePaymentRequestId, pictureChange).delete();

/** The server filters by at most one state, so several states are sent as no filter. */
export const getSinglePayablesPaginatedApi = (
  singlePaymentRequestId: string,
  states: PayableState[],
  included_users: string[],
  excluded_users: string[],
  page: number,
  perPage: number,
  cacheKey: string,
  options?: CallOptions,
) => {
  const [state, ...otherStates] = states;
  return handleGet(
    pageOf(singlePayableContainerShape, page),
    appendQueryParams(path`/single_payment_requests/${singlePaymentRequestId}/single_payables`, [
      pageArgs(page, perPage),
      included_users.length > 0 && filterCollectionArgs('included_users', included_users),
      excluded_users.length > 0 && filterCollectionArgs('excluded_users', excluded_users),
      state && otherStates.length === 0 && filterArg('state', state),
    ]),
    { cacheKey, ...options },
  );
};

export const createSinglePayableApi = (singlePaymentRequestId: string, amount: Amount) =>
  handlePost(
    created('single_payable'),
    path`/single_payment_requests/${singlePaymentRequestId}/single_payables`,
    { single_payable: { amount } },
    handledByCaller,
  );

export const getSinglePayableApi = (singlePayableId: string) =>
  handleGet(singlePayableContainerShape, path`/single_payables/${singlePayableId}`);

export const patchSingelPayableApi = (
  singlePayableId: string,
  { amount, payerMessage }: { amount?: Amount; payerMessage?: string },
) =>
  handlePatch(
    singlePayableContainerShape,
    path`/single_payables/${singlePayableId}`,
    {
      single_payable: {
        amount: amount && { fractional: amount.fractional },
        payer_message: payerMessage,
      },
    },
    handledByCaller,
  );

export const cancelSinglePayableApi = (singlePayableId: string) =>
  handleDelete(
    singlePayableContainerShape,
    path`/single_payables/${singlePayableId}`,
    ({ single_payable }) => single_payable.declined_at !== null,
  );
