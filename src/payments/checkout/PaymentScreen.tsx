import type { Translate } from '@/localisation/i18n';
import type { PlainKey } from '@/localisation/keys';
import { createHeaderTitleLogo } from '@/shell/headers/headerTitles';
import { NavigationId } from '@/shell/routing/routes';
import type { PaymentStackParams } from '@/shell/routing/screenParams';
import { NestedStack, type StackTable, withCloseIcon } from '@/shell/routing/screenTable';
import {
  BANCONTACT_LOGO,
  IDEAL_LOGO,
  PAYPAL_LOGO,
  type PaymentLogo,
} from '@/ui/pictures/paymentLogos';
import { BankPaymentScreen } from './BankPaymentScreen';
import { PaymentPayPalScreen } from './PaymentPayPalScreen';
import { PayPalFundingOptionListScreen } from './PayPalFundingOptionListScreen';

const header = (title: PlainKey, logo: PaymentLogo, logoWidth: number) => ({
  title,
  options: (props: Parameters<typeof withCloseIcon>[0] & { t: Translate }) => ({
    ...withCloseIcon(props),
    headerTitle: createHeaderTitleLogo(props.t(title), logo, logoWidth),
  }),
});

const screens: StackTable<PaymentStackParams> = {
  Ideal: { screen: BankPaymentScreen, ...header('signed_in.payments.pay_ideal', IDEAL_LOGO, 32) },
  PayPal: {
    screen: PaymentPayPalScreen,
    ...header('signed_in.payments.pay_paypal', PAYPAL_LOGO, 20),
  },
  PayPalFundingOptionList: {
    screen: PayPalFundingOptionListScreen,
    title: 'signed_in.payments.pay_paypal',
    options: withCloseIcon,
  },
  Bancontact: {
    screen: BankPaymentScreen,
    ...header('signed_in.payments.pay_bancontact', BANCONTACT_LOGO, 24),
  },
};

/** Pays one payable through the payment provider. */
export const PaymentScreen = () => <NestedStack id={NavigationId.Payment} screens={screens} />;
