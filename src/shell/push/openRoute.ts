import { CommonActions } from '@react-navigation/native';
import { analytics } from '@/platform/analytics';
import { navigationRef } from '../navigationRef';
import type { RouteData } from '../toasts/notification';

/** Opens the screen that a push message is about, and tells whether it could. */
export function openRoute(routeData: RouteData | undefined, appState: 'foreground' | 'background') {
  if (!routeData || !navigationRef.isReady()) return false;
  const { route, params } = routeData;
  // On its own, "List" would lead to the tab of that name.
  const target = navigationRef.getRootState()?.key;
  navigationRef.dispatch({ ...CommonActions.navigate(route, params), target });
  // Texts and parameters stay here: they hold names, amounts and invitation tokens.
  analytics.logEvent('navigation_referrer', {
    medium: 'notification',
    appState,
    notification: route,
  });
  return true;
}
