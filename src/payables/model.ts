import { PayableState } from '@/api/entities/enumerations';
import type { Amount } from '@/api/records/amount';
import type { ListPaymentListItemContainer, SettleSummary } from '@/api/records/listItems';
import type { Party } from '@/api/records/parties';
import type {
  CommitmentPayableItemContainer,
  DirectPayableItemContainer,
  PaymentRequestPayableItemContainer,
} from '@/api/records/payables';
import { truncateNickname } from '@/api/truncateNickname';
import { compareNicknames } from '@/members/memberOrder';

/** The kinds of payable that have one payer and one beneficiary. */
export type TwoPartyPayable =
  | CommitmentPayableItemContainer
  | PaymentRequestPayableItemContainer
  | ListPaymentListItemContainer
  | DirectPayableItemContainer;

/** What these kinds have in common. */
export type PayableInfo = {
  state?: PayableState;
  amount: Amount;
  /** In the currency in which it was entered. */
  sourceAmount: Amount;
  description?: string;
  listId?: string;
  listName?: string;
  settleNameAttributes?: SettleSummary['unique_name_attributes'];
  payer: Party | null;
  payerName: string;
  beneficiary: Party | null;
  beneficiaryName: string;
  isPaid: boolean;
  /** A money transfer that is part of a settlement. */
  isSettled?: boolean;
};

/** "Marked" is paid outside the app. */
export const isPaidOrMarked = (state?: PayableState) =>
  state === PayableState.Paid || state === PayableState.Marked;

/** False for a party without an account, also when nobody is signed in. */
export const isUser = (party: Party | null | undefined, userId?: string) =>
  Boolean(userId) && party?.user?.id === userId;

export function getPayableInfo(container: TwoPartyPayable): PayableInfo {
  if ('commitment' in container) {
    const { state, amount, payer, beneficiary, settle, marked_as_paid_at } = container.commitment;
    return {
      state,
      amount,
      sourceAmount: amount,
      listId: settle?.settle.list_id,
      listName: settle?.settle.list_name,
      settleNameAttributes: settle?.settle.unique_name_attributes,
      payer,
      payerName: truncateNickname(payer.member_instance.nickname),
      beneficiary,
      beneficiaryName: truncateNickname(beneficiary.member_instance.nickname),
      isPaid: Boolean(marked_as_paid_at) || isPaidOrMarked(state),
    };
  }
  if ('list_payment' in container) {
    const transfer = container.list_payment;
    return {
      ...commonInfo(transfer),
      ...listInfo(transfer),
      description: transfer.name,
      // A transfer in the offline queue has no state yet, and is always entered as paid.
      isPaid: !transfer.state || isPaidOrMarked(transfer.state),
      isSettled: Boolean(transfer.settle_id),
    };
  }
  if ('payment_request' in container) {
    const request = container.payment_request;
    return { ...commonInfo(request), ...listInfo(request), description: request.description };
  }
  const direct = container.direct_payable;
  return { ...commonInfo(direct), sourceAmount: direct.amount, description: direct.description };
}

type Named = Pick<PayableInfo, 'state' | 'amount' | 'payer' | 'beneficiary'> & {
  payer_name: string;
  beneficiary_name: string;
};

const commonInfo = ({ state, amount, payer, beneficiary, ...names }: Named) => ({
  state,
  amount,
  payer,
  payerName: names.payer_name,
  beneficiary,
  beneficiaryName: names.beneficiary_name,
  isPaid: state === PayableState.Paid,
});

const listInfo = (item: { source_amount: Amount; list_id: string; list_name: string }) => ({
  sourceAmount: item.source_amount,
  listId: item.list_id,
  listName: item.list_name,
});

const SENTENCES = {
  paid: { payer: 'you_paid', beneficiary: 'paid_you', other: 'paid' },
  requested: { payer: 'requested_you', beneficiary: 'you_requested', other: 'requested' },
  owed: { payer: 'you_owe_to', beneficiary: 'owes_you', other: 'owes' },
  direct: { payer: 'pay_beneficiary', beneficiary: 'owes_you', other: 'owes' },
} as const;

/** What the viewer is in a payable. */
type Role = 'payer' | 'beneficiary' | 'other';

/** The key of the sentence that says who owes, asks or paid whom. */
export function getPayableDescriptionTextKey(container: TwoPartyPayable, role: Role) {
  const wording = getPayableInfo(container).isPaid ? 'paid' : unpaidWording(container);
  return `signed_in.settlements.${SENTENCES[wording][role]}` as const;
}

function unpaidWording(container: TwoPartyPayable) {
  if ('payment_request' in container) return 'requested';
  return 'commitment' in container ? 'owed' : 'direct';
}

const namesOf = ({ commitment: { payer, beneficiary } }: CommitmentPayableItemContainer) =>
  payer.member_instance.nickname + beneficiary.member_instance.nickname;

/** Unpaid before paid, then the larger amount, then by the names of payer and beneficiary. */
export const compareCommitmentPayableItemContainers = (
  a: CommitmentPayableItemContainer,
  b: CommitmentPayableItemContainer,
) =>
  Number(isPaidOrMarked(a.commitment.state)) - Number(isPaidOrMarked(b.commitment.state)) ||
  b.commitment.amount.fractional - a.commitment.amount.fractional ||
  compareNicknames(namesOf(a), namesOf(b));
