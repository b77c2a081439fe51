import { useTranslation } from '@/localisation/useTranslation';
import type { PaymentMethodRoute } from '@/shell/routing/routes';
import { useAppSelector } from '@/state/hooks';
import { appSettingsSelector } from '@/state/slices/appSettings';
import { isLoggedInSelector } from '@/state/slices/user';
import { useActionSheet } from '@/ui/dialogs/useActionSheet';
import { PAYMENT_METHODS } from './paymentMethods';

/** The sheet behind every pay button. The caller must render `paymentMethodSheet`. */
export function usePaymentMethodSheet() {
  const { t } = useTranslation();
  const { actionSheet, showActionSheet } = useActionSheet();
  const settings = useAppSelector(appSettingsSelector);
  const isLoggedIn = useAppSelector(isLoggedInSelector);

  const isOffered: Record<PaymentMethodRoute, boolean> = {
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
          label: t('signed_in.payments.choose_method'),
          title,
          options: Object.values(PAYMENT_METHODS)
            .filter(({ route }) => isOffered[route])
            .map(({ route, name }) => ({ text: t(name), onPress: () => resolve(route) })),
          onDismiss: () => resolve(undefined),
        }),
      ),
  };
}
