import { PaymentState } from '@/api/entities/enumerations';
import { isRefusal } from '@/api/errors';
import type { ListPaymentListItemContainer } from '@/api/records/listItems';
import type { DirectPayableItemContainer, Payment } from '@/api/records/payables';
import { hasMovedMoney, isFinalPayable } from '@/payables/effectivePayment';
import { getPayableStatus } from '@/payables/model';
import { getNewestPayables, getPaymentThunk } from '@/payables/thunks';
import type { PaymentParams } from '@/shell/routing/screenParams';
import { ownAttemptsSelector } from '@/single-requests/selectors';
import { updateSettings } from '@/state/slices/localSettings';
import type { AppThunk, RootState } from '@/state/types';

type Attempt = ListPaymentListItemContainer | DirectPayableItemContainer;

const MAX_REMEMBERED = 20;

/** To be called before money can move, because a payable may not name its payment until then. */
export const rememberPaymentThunk =
  (payableId: string, paymentId: string): AppThunk<void> =>
  (dispatch, getState) => {
    const { startedPayments: earlier = [] } = getState().localSettings;
    const others = earlier.filter((one) => one.paymentId !== paymentId);
    const startedPayments = [{ payableId, paymentId }, ...others].slice(0, MAX_REMEMBERED);
    dispatch(updateSettings({ startedPayments }));
  };

/** For a request whose refusal is an answer. Other failures leave open what has happened. */
export function falseIfRefused(error: unknown) {
  if (!isRefusal(error)) throw error;
  return false as const;
}

/**
 * Resolves to the id of an earlier attempt with which a new one can go on. If one of its payments
 * could still arrive, the money would be taken twice and booked once.
 */
export const findFailedAttemptThunk =
  (isSame: (attempt: Attempt) => boolean): AppThunk<Promise<string | undefined>> =>
  async (dispatch, getState, calls) => {
    const hasFailed = (paymentId: string) =>
      dispatch(getPaymentThunk(paymentId)).then(
        ({ payment }) => payment.state === PaymentState.Cancelled,
        falseIfRefused,
      );

    for (const container of await getNewestPayables(calls)) {
      if (!('list_payment' in container || 'direct_payable' in container)) continue;
      if (getPayableStatus(container) !== 'unpaid' || !isSame(container)) continue;

      const { id, effective_payment } =
        'list_payment' in container ? container.list_payment : container.direct_payable;
      const { startedPayments = [] } = getState().localSettings;
      const paymentIds = new Set([
        ...startedPayments.flatMap(({ payableId, paymentId }) =>
          payableId === id ? paymentId : [],
        ),
        ...(effective_payment.payment ? [effective_payment.payment.id] : []),
      ]);
      const failed = await Promise.all([...paymentIds].map(hasFailed));
      if (failed.every(Boolean)) return id;
    }
    return undefined;
  };

/** The payables that the user's earlier attempts at the same payment have created. */
function earlierAttempts(state: RootState, params: PaymentParams) {
  if ('singlePaymentRequestId' in params && 'amount' in params) {
    const attempts = ownAttemptsSelector(state, params.singlePaymentRequestId);
    return attempts.map(({ single_payable }) => single_payable);
  }
  if (!('payerMemberId' in params)) return [];
  // Another amount is another payment. The balance still asks for this one while it is under way.
  return Object.values(state.payableItems.entities)
    .flatMap((container) => ('list_payment' in container ? container.list_payment : []))
    .filter(
      ({ payer_id, beneficiary_id, source_amount }) =>
        payer_id === params.payerMemberId &&
        beneficiary_id === params.beneficiaryMemberId &&
        source_amount?.fractional === params.sourceFractional &&
        source_amount.currency === params.sourceCurrency,
    );
}

/**
 * The same payment, if the user has made it already and it has left their account. The app may not
 * have heard of it, if they came back from the bank without its link.
 */
export const findRunningPaymentThunk =
  (params: PaymentParams): AppThunk<Promise<{ id: string; payment: Payment } | undefined>> =>
  async (dispatch, getState) => {
    const attempts = earlierAttempts(getState(), params).filter(
      ({ state }) => !isFinalPayable(state),
    );
    const { startedPayments = [] } = getState().localSettings;
    for (const { payableId: id, paymentId } of startedPayments) {
      if (!attempts.some((attempt) => attempt.id === id)) continue;
      const found = await dispatch(getPaymentThunk(paymentId)).catch(falseIfRefused);
      if (found && hasMovedMoney(found.payment)) return { id, payment: found.payment };
    }
    return undefined;
  };
