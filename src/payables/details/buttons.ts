import type {
  CommitmentPayableItemContainer,
  PaymentRequestPayableItemContainer,
} from '@/api/records/payables';
import { ButtonVariant } from '@/ui/Button';
import { getPayableInfo, isOpenStatus, isUser } from '../model';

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
export function getButtonInfo(container: RequestablePayable, userId: string) {
  const { status, payer, beneficiary } = getPayableInfo(container);
  const isPayer = isUser(payer, userId);
  const isBeneficiary = isUser(beneficiary, userId);
  const isCommitment = 'commitment' in container;
  // Only a commitment can be marked.
  const canMark = isCommitment || container.payment_request.payable.commitment !== undefined;

  if (status === 'marked' && canMark) {
    if (isPayer) return [plain('MarkAsUnpaidPayer')];
    return isBeneficiary ? [plain('MarkAsUnpaidBeneficiary')] : [];
  }
  if (!isOpenStatus(status)) return [];
  if (isBeneficiary) return [SEND_REQUEST, plain(canMark ? 'MarkAsPaidBeneficiary' : 'Cancel')];

  // Somebody without an account can't be paid through the app.
  const pay = isCommitment && !beneficiary?.user ? [] : [PAY];
  if (isPayer) return [...pay, plain(canMark ? 'MarkAsPaidPayer' : 'Decline')];
  return isCommitment ? pay : [plain('Pay')];
}
