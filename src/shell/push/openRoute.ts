import { CommonActions } from '@react-navigation/native';
import { analytics } from '@/platform/services/analytics';
import { navigationRef } from '../routing/navigationRef';
import type { InAppNotification } from '../toasts/notification';
import type { PushNotificationType } from './messageTypes';

/** Opens the screen that a push message is about, and tells whether it could. */
export function openRoute(notification: InAppNotification, appState: PushNotificationType) {
  if (!notification.routeData || !navigationRef.isReady()) return false;
  const { route, params } = notification.routeData;
  // On its own, "List" would lead to the tab of that name.
  const target = navigationRef.getRootState()?.key;
  navigationRef.dispatch({ ...CommonActions.navigate(route, params), target });
  logNavigationReferrer(notification, appState);
  return true;
}

function logNavigationReferrer({ routeData }: InAppNotification, appState: PushNotificationType) {
  analytics.logEvent('navigation_referrer', {
    medium: 'notification',
    appState,
    // Texts and parameters stay here: they hold names, amounts and invitation tokens.
    notification: routeData?.route,
  });
}
