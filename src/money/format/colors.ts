import { PayableState, PaymentState } from '@/api/entities/enumerations';
import type { Theme } from '@/ui/theme/Theme';

type Label = Theme['colors']['label'];

export const Colors = {
  primary: '#ff7f41',
  tertiary: '#29304e',
  accent: '#2473d5',
  fifth: '#47B866',
  warn: '#fbc85f',
  decline: 'rgba(231,63,63,0.97)',
} as const;

export function formatTextColorV3(
  colors: Label['amount'],
  fractional: number,
  isDeleted?: boolean,
  isSettled?: boolean,
  isNeutral?: boolean,
) {
  if (isDeleted) return colors.deleted;
  if (isNeutral) return colors.normal;
  if (isSettled) return colors.settled;
  if (fractional > 0) return colors.positive;
  return fractional < 0 ? colors.negative : colors.normal;
}

export function formatPaymentStatusColorV2(
  colors: Label['status'],
  grayscale: boolean,
  payableState?: PayableState,
  paymentState?: PaymentState,
  declinedAt?: number | null,
  markedAsPaidAt?: number | null,
  returnedToPayerAt?: number | null,
) {
  if (grayscale) return colors.normal.foreground;
  if (returnedToPayerAt) return colors.reversed.foreground;
  if (declinedAt) return colors.failed.foreground;
  if (markedAsPaidAt) return colors.paid.foreground;

  // The server may send states that this version of the app doesn't know.
  const status = paymentState
    ? STATUS_OF_PAYMENT[paymentState]
    : payableState && STATUS_OF_PAYABLE[payableState];
  return colors[status ?? 'normal'].foreground;
}

const STATUS_OF_PAYMENT = {
  paid: 'paid',
  cancelled: 'failed',
  processing: 'pending',
  unpaid: 'pending',
} as const satisfies Record<PaymentState, keyof Label['status']>;

const STATUS_OF_PAYABLE = {
  paid: 'paid',
  marked: 'paid',
  processing: 'pending',
  unpaid: 'pending',
  deleted: 'normal',
} as const satisfies Record<PayableState, keyof Label['status']>;

/** Unused. The screens use `formatTextColorV3`. */
export function formatTextColor(fractional: number) {
  if (fractional > 0) return Colors.accent;
  return fractional < 0 ? Colors.primary : Colors.tertiary;
}

/** Unused. The screens use `formatPaymentStatusColorV2`. */
export function formatPaymentStatusColor(
  payableState?: PayableState,
  paymentState?: PaymentState,
  isPaid?: boolean,
  isDeclined?: boolean,
) {
  if (isDeclined) return Colors.decline;
  if (isPaid || (!payableState && !paymentState)) return Colors.fifth;
  if (paymentState === PaymentState.Paid || isPaidPayable(payableState)) return Colors.fifth;
  if (paymentState === PaymentState.Cancelled || payableState === PayableState.Deleted) {
    return Colors.decline;
  }
  return Colors.warn;
}

const isPaidPayable = (state?: PayableState) =>
  state === PayableState.Paid || state === PayableState.Marked;
