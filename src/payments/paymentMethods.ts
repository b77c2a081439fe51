import type { BankType } from '@/api/entities/banks';
import type { PlainKey } from '@/localisation/keys';
import type { PaymentMethodRoute } from '@/shell/routing/routes';
import {
  BANCONTACT_LOGO,
  IDEAL_LOGO,
  PAYPAL_LOGO,
  type PaymentLogo,
} from '@/ui/pictures/paymentLogos';
import type { ReceivingMethod } from './publicProfiles';

/** A way to pay through the payment provider. */
export type PaymentMethod = BankType | 'paypal';

type MethodFacts = {
  name: PlainKey;
  logo: PaymentLogo;
  /** Its screen in the payment stack. */
  route: PaymentMethodRoute;
  /** What the beneficiary must have connected. */
  receivedOn: ReceivingMethod;
};

/** In the order in which screens show them. */
export const PAYMENT_METHODS: Record<PaymentMethod, MethodFacts> = {
  ideal: {
    name: 'signed_in.payments.ideal',
    logo: IDEAL_LOGO,
    route: 'Ideal',
    receivedOn: 'bank_account',
  },
  bancontact: {
    name: 'signed_in.payments.bancontact',
    logo: BANCONTACT_LOGO,
    route: 'Bancontact',
    receivedOn: 'bank_account',
  },
  paypal: {
    name: 'signed_in.payments.paypal',
    logo: PAYPAL_LOGO,
    route: 'PayPal',
    receivedOn: 'paypal',
  },
};
