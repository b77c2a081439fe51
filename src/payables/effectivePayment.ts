import { PayableState, PaymentState, PaymentType } from '@/api/entities/enumerations';
import { isRefusal, UnauthorizedError } from '@/api/errors';
import type { Payment } from '@/api/records/payables';
import { isPaidOrMarked } from './model';

export const isFinalPayment = (state?: PaymentState) =>
  state === PaymentState.Paid || state === PaymentState.Cancelled;

/**
 * PayPal takes the money at once, so it counts as moved in a state that the app doesn't know, too. A bank
 * takes none before its page has opened.
 */
export const hasMovedMoney = ({ state, payment_type, returned_to_payer_at }: Payment) =>
  !returned_to_payer_at &&
  (payment_type === PaymentType.PayPal
    ? state !== PaymentState.Unpaid && state !== PaymentState.Cancelled
    : state === PaymentState.Processing || state === PaymentState.Paid);

export const isFinalPayable = (state?: PayableState) =>
  isPaidOrMarked(state) || state === PayableState.Deleted;

/** What a payment page's return link claims. Never "paid": anyone can write such a link. */
export function derivePaymentState(orderStatusId = 0) {
  if (orderStatusId < 0) return PaymentState.Cancelled;
  return orderStatusId > 0 && orderStatusId <= 100 ? PaymentState.Processing : undefined;
}

/** More follow only while there is no answer. */
const MAX_CHECKS = 10;

/**
 * Whether to stop asking for a payment. A 403 ends it at once, unless the payable still awaits the payment:
 * a bank can lead back to a browser where the payer isn't signed in. Then it counts like a 404.
 */
export const isLastCheck = (count: number, errors: unknown[], isAwaited: boolean) =>
  (!isAwaited && errors.some((error) => error instanceof UnauthorizedError)) ||
  (count >= MAX_CHECKS && errors.every(isRefusal));

export type Evidence = {
  /** The followed payment, as the server last sent it. */
  stored?: Payment;
  /** Whether the payable names that payment. Otherwise only the return link does. */
  isNamed: boolean;
  payableState?: PayableState;
  orderStatusId?: number;
  /** The server has had its say, and no further check will follow. */
  hasEnded: boolean;
};

type Verdict = {
  payment?: Payment;
  state?: PaymentState;
  /** The link reports a payment that the server doesn't confirm for this payable. */
  isRefuted?: boolean;
};

/** What to show of a payable's payment. */
export function weighEvidence(evidence: Evidence): Verdict {
  const { stored, isNamed, payableState, orderStatusId, hasEnded } = evidence;
  const isPaid = stored?.state === PaymentState.Paid;
  // A payment doesn't say what it paid, so a link could present one that paid something else.
  const isUnconfirmed = isPaid && !isNamed && payableState !== PayableState.Paid;
  const isOverruled = payableState === PayableState.Marked && !isPaid;
  const claim = isUnconfirmed ? PaymentState.Processing : derivePaymentState(orderStatusId);
  // The payer can be back from the bank before the server has heard from it.
  const isAhead =
    stored?.state === PaymentState.Unpaid &&
    claim === PaymentState.Processing &&
    !isFinalPayable(payableState) &&
    !hasEnded;
  if (stored && !isUnconfirmed && !isAhead) {
    return isOverruled ? {} : { payment: stored, state: stored.state };
  }

  if (claim !== PaymentState.Processing)
    return isFinalPayable(payableState) ? {} : { state: claim };
  if (!hasEnded) return { state: claim };
  const hasPayment = payableState === PayableState.Paid || payableState === PayableState.Processing;
  return { isRefuted: payableState !== undefined && !isNamed && !hasPayment };
}
