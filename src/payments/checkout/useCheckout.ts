import { useState } from 'react';
import { useTranslation } from '@/localisation/useTranslation';
import { onceInFront, untilInFront } from '@/shell/routing/onceInFront';
import type { PaymentParams } from '@/shell/routing/screenParams';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useStoppable } from '@/shell/routing/useStoppable';
import { useFailureToast } from '@/shell/toasts/useFailureToast';
import { useNotificationToast } from '@/shell/toasts/useNotificationToast';
import { useAppDispatch } from '@/state/hooks';
import { useLock } from '@/state/useLock';
import { SettledMeanwhileError } from '../listPayments';
import type { PaymentMethod } from '../paymentMethods';
import { type CapturedPayment, createCheckout } from './checkout';

type Options = {
  params: PaymentParams;
  method: PaymentMethod;
  fundingOptionId: string;
  /** Called once the payment stack is in front, and not if it was closed. */
  onCaptured: (captured: CapturedPayment) => unknown;
};

/** The pay button: one payment at a time, and a toast when it fails. */
export function useCheckout({ params, method, fundingOptionId, onCaptured }: Options) {
  const dispatch = useAppDispatch();
  const root = useAppNavigation();
  const { t } = useTranslation();
  const { showFailure, showSuccess } = useNotificationToast();
  const showError = useFailureToast();
  const [payThunk] = useState(() => createCheckout(params, method));
  const [isPaying, setIsPaying] = useState(false);
  const runStoppable = useStoppable({
    onStopped: () => showFailure(t('toasts.transactions.user_cancelled')),
    onTooLate: () => showSuccess(t('web.payment_status.pending.description')),
  });

  const pay = useLock(async () => {
    setIsPaying(true);
    await runStoppable(async (send) => {
      const captured = await dispatch(payThunk(fundingOptionId, send));
      await untilInFront(root);
      return captured;
    })
      .then((captured) => captured && onCaptured(captured))
      .catch((error) => {
        if (!(error instanceof SettledMeanwhileError)) return showError(error);
        showFailure(t('toasts.lists.settle_list'));
        onceInFront(root, () => root.replace('SettlementOverview', error.settlement));
      });
    setIsPaying(false);
  }, 0);

  return { isPaying, pay };
}
