import { CommonActions } from '@react-navigation/native';
import { analytics } from '@/platform/services/analytics';
import { dispatchToRootStack, navigationRef } from '../routing/navigationRef';
import type { InAppNotification } from '../toasts/notification';
import type { PushNotificationType } from './messageTypes';

/** Navigates to a push message's screen. Returns whether it did. */
export function openRoute(notification: InAppNotification, appState: PushNotificationType) {
  if (!notification.routeData || !navigationRef.isReady()) return false;
  const { route, params } = notification.routeData;
  dispatchToRootStack(CommonActions.navigate(route, params));
  logNavigationReferrer(notification, appState);
  return true;
}

function logNavigationReferrer({ routeData }: InAppNotification, appState: PushNotificationType) {
  analytics.logEvent('navigation_referrer', {
    medium: 'notification',
    appState,
    // Only the route name is logged: texts and params contain names, amounts and invitation tokens.
    notification: routeData?.route,
  });
}
