import { CommonActions } from '@react-navigation/native';
import { dispatchToRootStack } from '@/shell/routing/navigationRef';
import { Route, TabRoute } from '@/shell/routing/routes';

/** Closes everything and shows the payment methods over a tab, under any further routes. */
export function resetToPaymentMethods(tab: TabRoute, ...further: Route[]) {
  const routes = [
    { name: Route.SignedIn, params: { screen: tab } },
    ...[Route.PaymentMethods, ...further].map((name) => ({ name })),
  ];
  dispatchToRootStack(CommonActions.reset({ index: routes.length - 1, routes }));
}

/** Leaves a payment in order to connect PayPal. */
export const resetToPayPal = () => resetToPaymentMethods(TabRoute.Payment, Route.PayPal);
