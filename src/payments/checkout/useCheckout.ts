import { useState } from 'react';
import { isRefusal } from '@/api/errors';
import type { PaymentParams } from '@/shell/routing/screenParams';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useFailureToast } from '@/shell/toasts/useFailureToast';
import { useAppDispatch } from '@/state/hooks';
import { useLock } from '@/state/useLock';
import { forgetTransferId } from '../memberPayment/thunks';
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
  const showError = useFailureToast();
  const [payThunk] = useState(() => createCheckout(params, method));
  const [isPaying, setIsPaying] = useState(false);

  /** Once the outcome is known, the same inputs in a new form stand for another transfer. */
  function endTransfer() {
    if ('payerMemberId' in params) dispatch(forgetTransferId());
  }

  const pay = useLock(async () => {
    setIsPaying(true);
    await dispatch(payThunk(fundingOptionId))
      .then((captured) => {
        endTransfer();
        return root.isFocused() && onCaptured(captured);
      })
      .catch((error) => {
        if (isRefusal(error)) endTransfer();
        showError(error);
      });
    setIsPaying(false);
  }, 0);

  return { isPaying, pay };
}
