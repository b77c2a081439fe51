import { PayableState } from '@/api/entities/enumerations';
import type {
  Commitment,
  CommitmentPayableItemContainer,
  PaymentRequest,
  PaymentRequestPayableItemContainer,
} from '@/api/records/payables';
import { ButtonVariant } from '@/ui/Button';
import { isUser } from '../model';

export type RequestablePayable =
  CommitmentPayableItemContainer | PaymentRequestPayableItemContainer;

export type ButtonType =
  | 'MarkAsPaidPayer'
  | 'MarkAsPaidBeneficiary'
  | 'MarkAsUnpaidPayer'
  | 'MarkAsUnpaidBeneficiary'
  | 'Pay'
  | 'SendRequest'
  | 'Decline'
  | 'Cancel';

type ButtonInfo = { type: ButtonType; variant: ButtonVariant };

const PAY: ButtonInfo = { type: 'Pay', variant: ButtonVariant.Primary };
const SEND_REQUEST: ButtonInfo = { type: 'SendRequest', variant: ButtonVariant.Secondary };
const plain = (type: ButtonType): ButtonInfo => ({ type, variant: ButtonVariant.Tertiary });

/** The buttons that this viewer gets, from top to bottom. */
export const getButtonInfo = (container: RequestablePayable, userId: string) =>
  'commitment' in container
    ? getButtonInfoForCommitmentItem(container.commitment, userId)
    : getButtonInfoForPaymentRequestItem(container.payment_request, userId);

function getButtonInfoForCommitmentItem({ state, payer, beneficiary }: Commitment, userId: string) {
  const isPayer = isUser(payer, userId);
  const isBeneficiary = isUser(beneficiary, userId);
  if (state === PayableState.Marked) {
    if (isPayer) return [plain('MarkAsUnpaidPayer')];
    return isBeneficiary ? [plain('MarkAsUnpaidBeneficiary')] : [];
  }
  if (state !== PayableState.Unpaid) return [];

  // Somebody without an account can't be paid through the app.
  const pay = beneficiary.user ? [PAY] : [];
  if (isPayer) return [...pay, plain('MarkAsPaidPayer')];
  return isBeneficiary ? [SEND_REQUEST, plain('MarkAsPaidBeneficiary')] : pay;
}

function getButtonInfoForPaymentRequestItem(request: PaymentRequest, userId: string) {
  const { state, declined_at, payable } = request;
  const isPayer = isUser(request.payer, userId);
  const isBeneficiary = isUser(request.beneficiary, userId);
  if (declined_at) return [];
  // Only a commitment can be marked.
  if (state === PayableState.Marked && payable.commitment) {
    if (isBeneficiary) return [plain('MarkAsUnpaidBeneficiary')];
    return isPayer ? [plain('MarkAsUnpaidPayer')] : [];
  }
  if (state !== PayableState.Unpaid) return [];

  if (isBeneficiary) {
    return [SEND_REQUEST, plain(payable.commitment ? 'MarkAsPaidBeneficiary' : 'Cancel')];
  }
  if (isPayer) return [PAY, plain(payable.commitment ? 'MarkAsPaidPayer' : 'Decline')];
  return [plain('Pay')];
}
