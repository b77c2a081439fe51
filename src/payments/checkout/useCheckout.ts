import { useState } from 'react';
import { useTranslation } from '@/localisation/useTranslation';
import type { PaymentParams } from '@/shell/routing/screenParams';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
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
  /** Not called if the payment stack was closed meanwhile. */
  onCaptured: (captured: CapturedPayment) => unknown;
};

/** The pay button: one payment at a time, and a toast when it fails. */
export function useCheckout({ params, method, fundingOptionId, onCaptured }: Options) {
  const dispatch = useAppDispatch();
  const root = useAppNavigation();
  const { t } = useTranslation();
  const { showFailure } = useNotificationToast();
  const showError = useFailureToast();
  const [payThunk] = useState(() => createCheckout(params, method));
  const [isPaying, setIsPaying] = useState(false);

  const pay = useLock(async () => {
    setIsPaying(true);
    await dispatch(payThunk(fundingOptionId))
      .then((captured) => root.isFocused() && onCaptured(captured))
      .catch((error) => {
        if (!(error instanceof SettledMeanwhileError)) return showError(error);
        showFailure(t('toasts.lists.settle_list'));
        if (root.isFocused()) root.replace('SettlementOverview', error.settlement);
      });
    setIsPaying(false);
  }, 0);

  return { isPaying, pay };
}
