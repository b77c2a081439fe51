import { PayableState } from '@/api/entities/enumerations';
import type {
  SinglePayableItemContainer,
  SinglePaymentRequestPayableItemContainer,
} from '@/api/records/payables';
import { getPayableStatus, isOpenStatus, isUser } from '@/payables/model';

// Who may do what with a single payment request. Screens and list cells decide by these alone.
// `userId` is empty when nobody is signed in, and `now` is in milliseconds.

/** A record without an expiry time never expires. */
const hasExpired = (expiresAt: number, now: number) => expiresAt > 0 && expiresAt * 1000 < now;

export type SinglePaymentRequestProperties = ReturnType<typeof singlePaymentRequestProperties>;

export function singlePaymentRequestProperties(
  { single_payment_request: request, permissions }: SinglePaymentRequestPayableItemContainer,
  userId: string,
  now: number,
) {
  const { open, total_payables, total_payables_paid, total_payables_declined } = request;
  const { fractional, currency } = request.amount;
  const isBeneficiary = isUser(request.beneficiary, userId);
  const isCancelled = request.cancelled || Boolean(request.cancelled_at);
  const isExpired = hasExpired(request.expires_at, now);
  const isFinished = !open && total_payables_paid + total_payables_declined === total_payables;
  const isActive = !isFinished && !isCancelled && !isExpired;
  return {
    singlePaymentRequestId: request.id,
    description: request.description,
    state: request.state,
    /** Undefined when the payers choose the amount. */
    amount: fractional === null ? undefined : { fractional, currency },
    hasAmount: fractional !== null,
    currency,
    imageContainer: request.image,
    imagePermissions: permissions?.image?.permissions,
    beneficiaryId: request.beneficiary?.user?.id,
    beneficiaryName: request.beneficiary_name,
    beneficiaryParticipant: request.beneficiary,
    url: request.url,
    totalAmountPaid: request.total_amount_paid,
    totalPayables: total_payables,
    totalPayablesPaid: total_payables_paid,
    totalPayablesDeclined: total_payables_declined,
    createdAt: request.created_at,
    expiresAt: request.expires_at,
    cancelledAt: request.cancelled_at,
    /** Anyone with the link may pay it. */
    isOpen: open,
    isOneOnOne: request.one_on_one,
    isSplitted: request.splitted,
    isVariableAmount: request.variable_amount,
    isBeneficiary,
    isCancelled,
    isExpired,
    /** A request to several people is never declined as a whole. */
    isDeclined: request.one_on_one && total_payables_declined > 0,
    /** Everybody has paid or declined. */
    isFinished,
    isFullyPaid: !open && total_payables_paid === total_payables,
    isActive,
    /** A split request is paid through its payables instead. */
    canPay: open && !isBeneficiary && isActive,
    canShare: isBeneficiary && !isCancelled && !isExpired,
  };
}

function singlePayableSpecificProperties(
  { single_payable: payable }: SinglePayableItemContainer,
  userId: string,
  now: number,
) {
  const isUnpaid = payable.state === PayableState.Unpaid;
  const isDeclined = payable.declined || Boolean(payable.declined_at);
  const isCancelled = payable.cancelled || Boolean(payable.cancelled_at);
  const isExpired = hasExpired(payable.expires_at, now);
  return {
    singlePayableId: payable.id,
    state: payable.state,
    amount: payable.amount,
    payerId: payable.payer?.user?.id,
    payerName: payable.payer_name,
    payerMessage: payable.payer_message,
    payerParticipant: payable.payer,
    splittedUserId: payable.splitted_user?.user?.id,
    splittedUserNickName: payable.splitted_user_nickname,
    splittedUserParticipant: payable.splitted_user,
    effectivePayment: payable.effective_payment,
    createdAt: payable.created_at,
    modifiedAt: payable.modified_at,
    declinedAt: payable.declined_at,
    cancelledAt: payable.cancelled_at,
    expiresAt: payable.expires_at,
    isPaid: payable.state === PayableState.Paid,
    isMarkedAsPaid: payable.state === PayableState.Marked,
    isUnpaid,
    isPayer: isUser(payable.payer, userId),
    isSplittedUser: isUser(payable.splitted_user, userId),
    isDeclined,
    isCancelled,
    isExpired,
    canPay: isUnpaid && !isExpired && !isCancelled && !isDeclined,
  };
}

export type SinglePayableProperties = ReturnType<typeof singlePayableProperties>;

/** `spr` is about the request, `sp` about the payable alone, and the rest about both. */
export function singlePayableProperties(
  request: SinglePaymentRequestPayableItemContainer,
  payable: SinglePayableItemContainer,
  userId: string,
  now: number,
) {
  const spr = singlePaymentRequestProperties(request, userId, now);
  const sp = singlePayableSpecificProperties(payable, userId, now);
  const originalPayer = spr.isSplitted ? sp.splittedUserParticipant : sp.payerParticipant;
  const status = getPayableStatus(payable, { request: request.single_payment_request, now });
  const isActive = isOpenStatus(status);
  const isForAnyone = !spr.isSplitted || !sp.splittedUserId || !userId;
  return {
    spr,
    sp,
    status,
    /** Whom the payable is meant for. Somebody else may have paid it. */
    originalPayerParticipant: originalPayer,
    originalPayerName: spr.isSplitted ? (sp.splittedUserNickName ?? '') : sp.payerName,
    isOriginalPayer: isUser(originalPayer, userId),
    isInvolved: spr.isBeneficiary || sp.isPayer || sp.isSplittedUser,
    /** The beneficiary's own share, which nobody has to pay. */
    isSelfIncluded: isUser(originalPayer, spr.beneficiaryId) && sp.isMarkedAsPaid,
    isActive,
    canShare: isActive && spr.isBeneficiary,
    canPay: isActive && !spr.isBeneficiary && (sp.isSplittedUser || isForAnyone),
  };
}
