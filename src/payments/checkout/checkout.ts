import { basePaymentFinishUrl, ios } from '@/api/configuration';
import { dateToShortIsoString } from '@/api/dates';
import { DEFAULT_MONEY_TRANSFER_CATEGORY_ID } from '@/api/entities/categories';
import { PaymentState } from '@/api/entities/enumerations';
import type { Payment } from '@/api/records/payables';
import { reportUnexpected } from '@/api/reportUnexpected';
import { hasMovedMoney } from '@/payables/effectivePayment';
import { getPaymentThunk } from '@/payables/thunks';
import type { PaymentParams } from '@/shell/routing/screenParams';
import { createSinglePayableItemContainerThunk } from '@/single-requests/thunks';
import { updateSettings } from '@/state/slices/localSettings';
import { markPaymentsStale } from '@/state/sync/refreshPayments';
import type { AppThunk, ThunkExtraArgument } from '@/state/types';
import { createListPaymentThunk } from '../listPayments';
import type { PaymentMethod } from '../paymentMethods';
import { findRunningPaymentThunk, rememberPaymentThunk } from '../startedPayments';
import { finishUrlOf } from './finishUrl';

/** `id` is the payable's. */
export type CapturedPayment = { id: string; payment: Payment };

/**
 * Returns the thunk that pays this payable with a funding option. It remembers what its earlier
 * runs have created, so that a retry after a failure goes on with that and never pays again.
 */
export function createCheckout(params: PaymentParams, method: PaymentMethod) {
  let id: string | undefined;
  let earlier: { paymentId: string; fundingOptionId: string } | undefined;

  /**
   * `onSend` is called right before PayPal is asked for the money, and may throw to stop that. With the
   * other methods the money leaves only on the bank's page.
   */
  return (fundingOptionId: string, onSend?: () => void): AppThunk<Promise<CapturedPayment>> =>
    async (dispatch, _getState, calls) => {
      if (!id) {
        const running = await dispatch(findRunningPaymentThunk(params));
        if (running) return running;
      }
      id ??= await dispatch(ensurePayableThunk(params));

      if (earlier) {
        // The capture may have succeeded although its response was lost.
        const { payment } = await dispatch(getPaymentThunk(earlier.paymentId));
        const isSameOption = earlier.fundingOptionId === fundingOptionId;
        if (hasMovedMoney(payment)) return { id, payment };
        if (payment.state !== PaymentState.Unpaid || !isSameOption) earlier = undefined;
        else if (method !== 'paypal' && payment.payment_url) return { id, payment };
      }
      earlier ??= {
        paymentId: (await createPayment(calls, params, id, fundingOptionId)).payment.id,
        fundingOptionId,
      };

      if (method === 'paypal') {
        onSend?.();
      } else {
        dispatch(updateSettings({ lastUsedBankId: undefined, lastUsedBankType: method }));
      }
      const { paymentId } = earlier;
      dispatch(rememberPaymentThunk(params, id, paymentId));
      const way = { baseUrl: basePaymentFinishUrl, viaStatusPage: ios };
      const { payment } = await calls
        .capturePaymentApi(paymentId, finishUrlOf(params, { id, paymentId }, way))
        .catch(async (error) => {
          // Reporting a failure although the money has left would invite a second payment.
          const known = await dispatch(getPaymentThunk(paymentId)).catch(reportUnexpected);
          if (known && hasMovedMoney(known.payment)) return known;
          throw error;
        })
        .finally(() => dispatch(markPaymentsStale()));
      return { id, payment };
    };
}

/** Resolves to the payable's id. A money transfer or a new single payable is created first. */
const ensurePayableThunk =
  (params: PaymentParams): AppThunk<Promise<string>> =>
  async (dispatch) => {
    if ('paymentRequestId' in params) return params.paymentRequestId;
    if ('payerMemberId' in params) {
      const list = { id: params.listId, settles_count: params.settlesCount };
      const { list_payment } = await dispatch(
        createListPaymentThunk(list, {
          id: params.id,
          name: params.description,
          payer_id: params.payerMemberId,
          beneficiary_id: params.beneficiaryMemberId,
          category: { id: DEFAULT_MONEY_TRANSFER_CATEGORY_ID, category_source: 'auto' },
          amount: { currency: params.targetCurrency, fractional: params.targetFractional },
          source_amount: { currency: params.sourceCurrency, fractional: params.sourceFractional },
          exchange_rate: params.exchangeRate,
          payed_on: dateToShortIsoString(new Date()),
        }),
      );
      return list_payment.id;
    }
    if ('commitmentId' in params) return params.commitmentId;
    if ('directPayableId' in params) return params.directPayableId;
    if (!('amount' in params)) return params.singlePayableId;
    const { single_payable } = await dispatch(
      createSinglePayableItemContainerThunk(params.singlePaymentRequestId, params.amount),
    );
    return single_payable.id;
  };

function createPayment(
  calls: ThunkExtraArgument,
  params: PaymentParams,
  id: string,
  optionId: string,
) {
  if ('paymentRequestId' in params) return calls.createPaymentRequestPaymentApi(optionId, id);
  if ('payerMemberId' in params) return calls.createListPaymentPaymentApi(optionId, id);
  if ('commitmentId' in params) return calls.createCommitmentPaymentApi(optionId, id);
  if ('directPayableId' in params) return calls.createDirectPayablePaymentApi(optionId, id);
  return calls.createSinglePayablePaymentApi(optionId, id, params.message);
}
