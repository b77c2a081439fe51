import { CommonActions, type NavigationState, StackActions } from '@react-navigation/native';
import { analytics } from '@/platform/services/analytics';
import { dispatchToRootStack, isFormOpen, navigationRef } from '../routing/navigationRef';
import type { RouteData } from '../toasts/notification';
import type { PushNotificationType } from './messageTypes';

/** Navigates to a push message's screen. Returns whether it did. */
export function openRoute(routeData: RouteData | undefined, appState: PushNotificationType) {
  if (!routeData || !navigationRef.isReady()) return false;
  const routes = navigationRef.getRootState()?.routes ?? [];
  // A notification can stay on the phone after a sign-out. Only a payment request is public.
  if (routes[0]?.name === 'SignedOut' && routeData.route !== 'PaymentRequestDetail') return false;
  // Everything else opens above a form, but going to a tab would close it.
  if (routeData.route === 'SignedIn' && isFormOpen()) return false;
  dispatchToRootStack(actionFor(routeData, routes));
  logNavigationReferrer(routeData, appState);
  return true;
}

/** Goes back to the tabs, and to a list that is open already, instead of stacking a second copy. */
function actionFor({ route, params }: RouteData, routes: NavigationState['routes']) {
  if (route === 'SignedIn') return CommonActions.navigate(route, params, { pop: true });
  const open = routes.findLastIndex(
    (screen) => screen.name === route && route === 'List' && idOf(screen.params) === idOf(params),
  );
  const canGoBack = open !== -1 && !isFormOpen(open + 1);
  if (canGoBack) return StackActions.pop(routes.length - 1 - open);
  // `navigate` would reuse the screen in front, and move a half-typed expense to another list.
  return StackActions.push(route, params);
}

const idOf = (params?: object) => params && 'id' in params && params.id;

function logNavigationReferrer({ route }: RouteData, appState: PushNotificationType) {
  analytics.logEvent('navigation_referrer', {
    medium: 'notification',
    appState,
    // Only the route name is logged: texts and params contain names, amounts and invitation tokens.
    notification: route,
  });
}
