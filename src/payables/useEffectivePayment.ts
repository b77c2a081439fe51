import { useCallback, useEffect, useEffectEvent, useState } from 'react';
import { PayableState, PaymentState } from '@/api/entities/enumerations';
import type { EffectivePayment as NamedPayment } from '@/api/records/parties';
import type { Payment } from '@/api/records/payables';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useTranslation } from '@/localisation/useTranslation';
import { useAppState } from '@/platform/lifecycle/useAppState';
import type { PaymentReturn } from '@/shell/routing/screenParams';
import { useNotificationToast } from '@/shell/toasts/useNotificationToast';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { updateSettings } from '@/state/slices/localSettings';
import { selectPaymentItemById } from '@/state/slices/paymentItems';
import { markPaymentsStale } from '@/state/sync/refreshPayments';
import { type PollingTick, usePolling } from '@/state/sync/usePolling';
import { useStableCallback } from '@/state/useStableCallback';
import {
  derivePaymentState,
  isFinalPayable,
  isFinalPayment,
  isLastCheck,
  weighEvidence,
} from './effectivePayment';
import { getPaymentThunk } from './thunks';
import { useAccountActivation } from './useAccountActivation';

/** What is known of the payment of a payable. */
export type EffectivePayment = {
  /** As the server sent it. */
  payment?: Payment;
  /** The payment's state or, until that is known, what the return link claims. */
  state?: PaymentState;
  /** Money is on its way or has arrived, even if the payable doesn't say so yet. */
  isCovered: boolean;
  /** The viewer made this payment. */
  isOwn: boolean;
  isPolling: boolean;
  /** The bank account that paid is being activated. */
  isActivating: boolean;
  /** To be told about the sheet with the payment's result. Questions wait until it has closed. */
  setIsResultShown: (isShown: boolean) => void;
};

type Followed = { id: string; state?: PayableState; effective_payment: NamedPayment };

/**
 * Follows a payable's payment until both are final or the server has answered for the tenth time.
 * `params` is the screen's route params, and `fetchPayable` runs with every check.
 */
export function useEffectivePayment(
  payable: Followed | undefined,
  params: PaymentReturn,
  fetchPayable: () => Promise<unknown>,
  { offersActivation = true } = {},
): EffectivePayment {
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  const { showFailure } = useNotificationToast();
  const { offerActivation, ...activation } = useAccountActivation();
  const userId = useAppSelector(({ user }) => user.id);

  const remembered = useAppSelector(({ localSettings }) => localSettings.unconfirmedReturn);
  const isRemembered = payable !== undefined && payable.id === remembered?.payableId;
  const isReturn = params.paymentId !== undefined || params.orderStatusId !== undefined;
  const { orderStatusId, ...link } = isRemembered && !isReturn ? remembered : params;
  const namedId = payable?.effective_payment.payment?.id;
  const named = useStoredPayment(namedId);
  // Right after a second attempt, the stored payable still names the one that failed.
  const paymentId =
    named?.state === PaymentState.Cancelled
      ? (link.paymentId ?? namedId)
      : (namedId ?? link.paymentId);
  const stored = useStoredPayment(paymentId);

  const isPaymentFinal = isFinalPayment(stored?.state);
  const isPayableFinal = isFinalPayable(payable?.state);
  const isAnnounced = derivePaymentState(orderStatusId) === PaymentState.Processing;
  const isAwaited = isAnnounced && !isPayableFinal;
  const isDone = paymentId ? isPaymentFinal && isPayableFinal : !isAwaited;

  // A payment that the bank refuses late makes its payable unpaid again.
  const isProcessing = payable?.state === PayableState.Processing;
  const followUp = [paymentId, orderStatusId, isPaymentFinal, isPayableFinal, isProcessing].join();
  const [endedFollowUp, setEndedFollowUp] = useState<string>();

  async function fetchPayment(id: string) {
    const { payment } = await dispatch(getPaymentThunk(id));
    if (payment.state !== PaymentState.Paid || !orderStatusId) return;
    if (offersActivation) offerActivation(payment);
    dispatch(markPaymentsStale());
  }

  /** Resolves to whether the server has nothing more to say. */
  const check = useStableCallback(async (count: number) => {
    if (isDone) return true;
    const results = await Promise.allSettled([
      paymentId && fetchPayment(paymentId),
      fetchPayable(),
    ]);
    const errors = results.flatMap((result) =>
      result.status === 'rejected' ? [result.reason] : [],
    );
    errors.forEach(reportUnexpected);
    return isLastCheck(count, errors, isAwaited);
  });
  const [isPolling] = usePolling(
    useCallback(
      async ({ count, stop }: PollingTick) => {
        if (!(await check(count))) return;
        stop();
        setEndedFollowUp(followUp);
      },
      [check, followUp],
    ),
    { maxCount: Number.POSITIVE_INFINITY },
  );

  // Payers may leave the bank's page without its link, by switching back to the app.
  useAppState((appState, wasAway) => {
    if (wasAway && appState === 'active' && payable && !isPayableFinal) {
      fetchPayable().catch(reportUnexpected);
    }
  });

  const { payment, state, isRefuted } = weighEvidence({
    stored,
    isNamed: paymentId !== undefined && paymentId === namedId,
    payableState: payable?.state,
    orderStatusId,
    hasEnded: endedFollowUp === followUp,
  });

  // The payer may go on to another screen of this payable, which must not offer to pay it again.
  const isUnconfirmed = state === PaymentState.Processing && !payment;
  const unconfirmedId = isUnconfirmed ? payable?.id : undefined;
  const rememberReturn = useEffectEvent((payableId?: string) => {
    const { paymentId } = link;
    if (payableId) {
      dispatch(updateSettings({ unconfirmedReturn: { payableId, paymentId, orderStatusId } }));
    } else if (isRemembered) dispatch(updateSettings({ unconfirmedReturn: undefined }));
  });
  useEffect(() => rememberReturn(unconfirmedId), [unconfirmedId]);

  const reportLink = useEffectEvent(() =>
    showFailure(t('errors.email_confirmation_token_invalid')),
  );
  useEffect(() => {
    if (isRefuted) reportLink();
  }, [isRefuted]);

  // The payment of somebody who isn't signed in has no payer; they come back through the link.
  const payerId = stored?.payer?.user?.id;
  const isOwn = payerId ? payerId === userId : Boolean(orderStatusId);
  // Not `hasMovedMoney`: a payment in a state that the app doesn't know may have failed, so the payable decides.
  const isCovered =
    state === PaymentState.Processing ||
    (state === PaymentState.Paid && !payment?.returned_to_payer_at);

  return {
    payment,
    state,
    isCovered,
    isOwn,
    // After a failure there is nothing to wait for, unless the payer tries again.
    isPolling: isPolling && !isDone && state !== PaymentState.Cancelled,
    ...activation,
  };
}

const useStoredPayment = (id?: string) =>
  useAppSelector((state) => selectPaymentItemById(state, id ?? '')?.payment);
