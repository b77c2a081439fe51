import { path } from '../paths';
import type { Amount } from '../records/amount';
import { fundingOptionsShape } from '../records/fundingOptions';
import { paymentItemShape } from '../records/payables';
import { created, record } from '../shape';
import { handledByCaller, handleGet, handlePost } from './requests';

export const createFundingOptionsApi = (beneficiary_id: string, amount: Amount) =>
  handlePost(
    record({ funding_options: fundingOptionsShape }),
    '/funding_options',
    { funding_options: { beneficiary_id, amount } },
    handledByCaller,
  );

const createPayment = (payment: object) =>
  handlePost(created('payment'), '/payments', { payment }, handledByCaller);

export const createCommitmentPaymentApi = (funding_option_id: string, id: string) =>
  createPayment({ funding_option_id, payable: { commitment: { id } } });

export const createDirectPayablePaymentApi = (funding_option_id: string, id: string) =>
  createPayment({ funding_option_id, payable: { direct_payable: { id } } });

export const createListPaymentPaymentApi = (funding_option_id: string, id: string) =>
  createPayment({ funding_option_id, payable: { list_payment: { id } } });

export const createSinglePayablePaymentApi = (
  funding_option_id: string,
  id: string,
  payer_message?: string,
) => createPayment({ funding_option_id, payer_message, payable: { single_payable: { id } } });

export const createPaymentRequestPaymentApi = (
  funding_option_id: string,
  paymentRequestId: string,
) =>
  handlePost(
    created('payment'),
    path`/payment_requests/${paymentRequestId}/payments`,
    { payment: { funding_option_id } },
    handledByCaller,
  );

/** Starts the payment at the provider, which redirects the payer to `finishUrl` afterwards. */
export const capturePaymentApi = (paymentId: string, finishUrl: string) =>
  handlePost(
    paymentItemShape,
    path`/payments/${paymentId}/capture`,
    { capture: { options: { finish_url: encodeURI(finishUrl) } } },
    handledByCaller,
  );

export const getPaymentApi = (paymentId: string) =>
  handleGet(paymentItemShape, path`/payments/${paymentId}`, handledByCaller);
