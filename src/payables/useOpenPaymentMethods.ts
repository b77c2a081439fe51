import { useAppNavigation } from '@/shell/routing/useAppNavigation';

const PAYMENTS_TAB = { name: 'SignedIn' as const, state: { routes: [{ name: 'Payment' }] } };

/** Closes everything, modals too, and opens the payment methods on top of the payments tab. */
export function useOpenPaymentMethods() {
  const navigation = useAppNavigation();
  const open = (...names: ('PaymentMethods' | 'PayPal')[]) =>
    navigation.reset({
      index: names.length,
      routes: [PAYMENTS_TAB, ...names.map((name) => ({ name }))],
    });
  return {
    openPaymentMethods: () => open('PaymentMethods'),
    openPayPal: () => open('PaymentMethods', 'PayPal'),
  };
}
