import { CommonActions, StackActions } from '@react-navigation/native';
import { analytics } from '@/platform/services/analytics';
import { dispatchToRootStack, navigationRef } from '../routing/navigationRef';
import type { InAppNotification } from '../toasts/notification';
import type { PushNotificationType } from './messageTypes';

/** Navigates to a push message's screen. Returns whether it did. */
export function openRoute(notification: InAppNotification, appState: PushNotificationType) {
  if (!notification.routeData || !navigationRef.isReady()) return false;
  dispatchToRootStack(actionFor(notification.routeData));
  logNavigationReferrer(notification, appState);
  return true;
}

/** Goes back to the tabs, and to a list that is open already, instead of stacking a second copy. */
function actionFor({ route, params }: NonNullable<InAppNotification['routeData']>) {
  const routes = navigationRef.getRootState()?.routes ?? [];
  const open = routes.findLastIndex(
    (screen) => screen.name === route && route === 'List' && idOf(screen.params) === idOf(params),
  );
  if (open !== -1) return StackActions.pop(routes.length - 1 - open);
  return CommonActions.navigate(route, params, { pop: route === 'SignedIn' });
}

const idOf = (params?: object) => params && 'id' in params && params.id;

function logNavigationReferrer({ routeData }: InAppNotification, appState: PushNotificationType) {
  analytics.logEvent('navigation_referrer', {
    medium: 'notification',
    appState,
    // Only the route name is logged: texts and params contain names, amounts and invitation tokens.
    notification: routeData?.route,
  });
}
