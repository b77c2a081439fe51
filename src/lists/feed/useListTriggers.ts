import { useLinkTo, useNavigation } from '@react-navigation/native';
import { useCallback } from 'react';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useListInvitationUtils } from '@/members/useListInvitationUtils';
import { crashlytics } from '@/platform/services/crashReports';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useNotificationToast } from '@/shell/toasts/useNotificationToast';
import { useAppDispatch } from '@/state/hooks';
import { useDelayedFocusEffect, whenIdle } from '@/state/sync/useDelayedFocusEffect';
import { useLock } from '@/state/useLock';
import { useStableCallback } from '@/state/useStableCallback';
import {
  canShowPaymentOnboardingThunk,
  takeLinkThunk,
  updateUserPaymentOnboardingThunk,
} from '../triggerThunks';

/**
 * Whenever the lists tab comes into view, follows the first of these that is waiting: a link from
 * before the sign-in, an invitation, the push message that launched the app, the payment onboarding.
 */
export function useListTriggers() {
  const tab = useNavigation();
  const navigation = useAppNavigation();
  const dispatch = useAppDispatch();
  const linkTo = useLinkTo();
  const { handleInvitationToken } = useListInvitationUtils();
  const { checkInitialNotification } = useNotificationToast();

  async function offerPaymentOnboarding() {
    // The user may have opened another screen during the request.
    if (!(await dispatch(canShowPaymentOnboardingThunk())) || !tab.isFocused()) return;
    await dispatch(updateUserPaymentOnboardingThunk()).then(
      () => navigation.navigate('PaymentOnboarding'),
      (error) => crashlytics.recordError(error, 'show-payment-onboarding'),
    );
  }

  // Locked, because an invitation stays pending during its run and must not be handled twice.
  const follow = useLock(async () => {
    const link = await dispatch(takeLinkThunk());
    const token = dispatch((_dispatch, getState) => getState().listInvite.token);
    if (link) {
      linkTo(link);
    } else if (token !== null) {
      await handleInvitationToken(token);
    } else if (!(await checkInitialNotification())) {
      await offerPaymentOnboarding();
    }
  }, 0);

  const run = useStableCallback(() => follow().catch(reportUnexpected));
  useDelayedFocusEffect(
    useCallback(() => whenIdle(run), [run]),
    { delay: 10, interval: 70_000, shouldRunOnFocus: true },
  );
}
