import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { bankFinishUrl } from '@/api/configuration';
import { startBankVerificationApi } from '@/api/endpoints/financialAccounts';
import type { BankType } from '@/api/entities/banks';
import { ZelvantoError } from '@/api/errors';
import { afterInteractions } from '@/platform/lifecycle/afterInteractions';
import { leaveApp } from '@/platform/links/leaveApp';
import { untilInFront } from '@/shell/routing/onceInFront';
import { TabRoute } from '@/shell/routing/routes';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useFailureToast } from '@/shell/toasts/useFailureToast';
import { useAppDispatch } from '@/state/hooks';
import { usePolling } from '@/state/sync/usePolling';
import { useAlert } from '@/ui/dialogs/useAlert';
import { refetchOwnProfileThunk } from '../publicProfiles';
import { resetToPaymentMethods } from '../resetToPaymentMethods';

/** Sends the user to their bank, to verify an account with a small payment. */
export function useStartVerification() {
  const navigation = useAppNavigation();
  const { showError } = useAlert();
  const showFailure = useFailureToast();
  const [starting, setStarting] = useState<BankType>();
  const isStarting = useRef(false);

  async function verify(scheme: BankType) {
    // The verification costs money, so a double press must not open two.
    if (isStarting.current) return;
    isStarting.current = true;
    setStarting(scheme);
    await startBankVerificationApi(scheme, bankFinishUrl)
      .then(async (url) => {
        await untilInFront(navigation);
        await leaveApp(url);
        resetToPaymentMethods(TabRoute.Account);
      })
      .catch((error) =>
        error instanceof ZelvantoError ? showError(error.message) : showFailure(error),
      );
    isStarting.current = false;
    setStarting(undefined);
  }

  return { starting, verify };
}

/** The order status with which the bank's page reports a completed payment. */
const COMPLETED = 100;

function alertFor(status: number) {
  if (status < 0) return 'dialog.payment_method_fail';
  if (status === COMPLETED) return 'dialog.payment_method_success';
  return status > 0 ? 'dialog.payment_method_pending' : undefined;
}

/**
 * After the return from the bank: tells the outcome, and refreshes until there are more verified
 * accounts than when the screen opened. Returns whether it is refreshing.
 */
export function useVerificationReturn(
  orderStatusId: string | undefined,
  accountCount: number,
  refresh: () => unknown,
) {
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  const { showAlert } = useAlert();
  const [countBefore] = useState(accountCount);
  const [isPolling, { start }] = usePolling(
    (tick) => {
      if (accountCount <= countBefore) return refresh();
      tick.stop();
      dispatch(refetchOwnProfileThunk());
    },
    { initialStart: false },
  );

  const report = useEffectEvent(async (status: number) => {
    // A reload would otherwise tell the outcome again, also to the next user of this browser.
    navigation.setParams({ orderStatusId: undefined });
    const hasFailed = status < 0;
    if (!hasFailed) start();
    const alert = alertFor(status);
    if (alert) await showAlert(alert, undefined, undefined, false, false);
  });

  useEffect(() => {
    if (orderStatusId === undefined) return;
    return afterInteractions(() => report(Number.parseInt(orderStatusId, 10)));
  }, [orderStatusId]);

  return isPolling;
}
