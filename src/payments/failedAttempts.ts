import { PaymentState } from '@/api/entities/enumerations';
import { isRefusal } from '@/api/errors';
import type { ListPaymentListItemContainer } from '@/api/records/listItems';
import type { DirectPayableItemContainer, Payment } from '@/api/records/payables';
import { hasMovedMoney, isFinalPayable } from '@/payables/effectivePayment';
import { getPayableStatus } from '@/payables/model';
import { getNewestPayables, getPaymentThunk } from '@/payables/thunks';
import { ownAttemptsSelector } from '@/single-requests/selectors';
import { updateSettings } from '@/state/slices/localSettings';
import type { AppThunk } from '@/state/types';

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

/**
 * The user's payment on an open request that has left their account. The app may not have heard of
 * it, if they came back from the bank without its link.
 */
export const findRunningPaymentThunk =
  (requestId: string): AppThunk<Promise<{ id: string; payment: Payment } | undefined>> =>
  async (dispatch, getState) => {
    const attempts = ownAttemptsSelector(getState(), requestId)
      .map(({ single_payable }) => single_payable)
      .filter(({ state }) => !isFinalPayable(state));
    const { startedPayments = [] } = getState().localSettings;
    for (const { payableId: id, paymentId } of startedPayments) {
      if (!attempts.some((attempt) => attempt.id === id)) continue;
      const found = await dispatch(getPaymentThunk(paymentId)).catch(falseIfRefused);
      if (found && hasMovedMoney(found.payment)) return { id, payment: found.payment };
    }
    return undefined;
  };
