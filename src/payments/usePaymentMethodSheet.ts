import { useTranslation } from '@/localisation/useTranslation';
import type { PaymentMethodRoute } from '@/shell/routing/routes';
import { useAppSelector } from '@/state/hooks';
import { appSettingsSelector } from '@/state/slices/appSettings';
import { isLoggedInSelector } from '@/state/slices/user';
import { useActionSheet } from '@/ui/dialogs/useActionSheet';

const METHODS = [
  { route: 'Ideal', label: 'signed_in.payments.ideal' },
  { route: 'Bancontact', label: 'signed_in.payments.bancontact' },
  { route: 'PayPal', label: 'signed_in.payments.paypal' },
] as const;

/** The sheet behind every pay button. The caller must render `paymentMethodSheet`. */
export function usePaymentMethodSheet() {
  const { t } = useTranslation();
  const { actionSheet, showActionSheet } = useActionSheet();
  const settings = useAppSelector(appSettingsSelector);
  const isLoggedIn = useAppSelector(isLoggedInSelector);

  const isOffered = {
    Ideal: settings.hasIdealEnabled,
    Bancontact: settings.hasBancontactEnabled,
    // PayPal pays from the account that the user has connected.
    PayPal: settings.hasPayPalEnabled && isLoggedIn,
  };

  return {
    paymentMethodSheet: actionSheet,
    /** Resolves to the chosen method's screen in the payment stack, or undefined on cancel. */
    choosePaymentMethod: (title?: string) =>
      new Promise<PaymentMethodRoute | undefined>((resolve) =>
        showActionSheet({
          title,
          options: METHODS.filter(({ route }) => isOffered[route]).map(({ route, label }) => ({
            text: t(label),
            onPress: () => resolve(route),
          })),
          onDismiss: () => resolve(undefined),
        }),
      ),
  };
}
