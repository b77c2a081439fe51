import type { PayableState, PaymentState, PaymentType } from '@/api/entities/enumerations';
import type { Translate } from '@/localisation/i18n';
import type { PlainKey } from '@/localisation/keys';
import { PAYMENT_METHODS } from '@/payments/paymentMethods';

// The server may send values that this version of the app doesn't know.

const STATES: Partial<Record<PayableState | PaymentState, PlainKey>> = {
  paid: 'general.state.paid',
  marked: 'general.state.paid',
  unpaid: 'general.state.unpaid',
  processing: 'general.state.processing',
  cancelled: 'general.state.cancelled',
  deleted: 'general.state.cancelled',
};

const METHODS: Partial<Record<PaymentType, { name: PlainKey }>> = PAYMENT_METHODS;

export const translatePaymentType = (t: Translate, type: PaymentType) =>
  t(METHODS[type]?.name ?? 'general.unknown');

export const translatePaymentState = (
  t: Translate,
  state: PaymentState,
  returnedToPayerAt?: number | null,
) =>
  t(
    returnedToPayerAt
      ? 'signed_in.payments.reversed_to_payer'
      : (STATES[state] ?? 'general.unknown'),
  );

export function translatePayableState(
  t: Translate,
  state: PayableState,
  declinedAt?: number | null,
  markedAsPaidAt?: number | null,
) {
  if (declinedAt) return t('general.state.declined');
  return t(markedAsPaidAt ? 'general.state.paid' : (STATES[state] ?? 'general.unknown'));
}
