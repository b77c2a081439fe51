import { ListItemState, PayableState, type PaymentState } from '@/api/entities/enumerations';
import type { Amount } from '@/api/records/amount';
import type {
  ListItemContainer,
  ListPaymentListItemContainer,
  SettleSummary,
} from '@/api/records/listItems';
import type { EffectivePaymentRequest, Party } from '@/api/records/parties';
import type {
  CommitmentPayableItemContainer,
  DirectPayableItemContainer,
  PaymentRequestPayableItemContainer,
  SinglePayableItemContainer,
} from '@/api/records/payables';
import type { PlainKey } from '@/localisation/keys';
import { compareNicknames } from '@/members/memberOrder';
import { getPayableItem } from '@/state/slices/payableItems';

/** The kinds of payable that have one payer and one beneficiary. */
export type TwoPartyPayable =
  | CommitmentPayableItemContainer
  | PaymentRequestPayableItemContainer
  | ListPaymentListItemContainer
  | DirectPayableItemContainer;

/** Where a payable stands, whoever looks at it. Every screen takes its words and buttons from it. */
export type PayableStatus =
  /** Nobody was asked for it, like a transfer whose payment was broken off. */
  | 'unpaid'
  | 'requested'
  | 'processing'
  | 'declined'
  | 'cancelled'
  /** Deleted from its list. A transfer that was asked for is cancelled, like its request. */
  | 'deleted'
  | 'expired'
  /** Replaced by what its list's settlement asks for. */
  | 'settled'
  /** Paid outside the app. */
  | 'marked'
  | 'paid'
  /** In a state that this version of the app doesn't know. */
  | 'unknown';

/** The fields that decide. Each kind of payable has some of them. */
type Standing = {
  state?: PayableState;
  marked_as_paid_at?: number | null;
  declined?: boolean;
  declined_at?: number | null;
  cancelled?: boolean;
  cancelled_at?: number | null;
  /** 0 means never. */
  expires_at?: number;
  status?: ListItemState;
  settle_id?: string | null;
  effective_payment_request?: EffectivePaymentRequest;
};

type Evidence = {
  /** Its `EffectivePayment`, which may be ahead of the payable. */
  payment?: { state?: PaymentState; isCovered: boolean };
  /** The request that it is a part of, or that asks for it. */
  request?: Standing;
  /** In milliseconds. Only single payables expire. */
  now?: number;
};

export function getPayableStatus(
  container: TwoPartyPayable | SinglePayableItemContainer,
  { payment, request, now = 0 }: Evidence = {},
): PayableStatus {
  const payable: Standing = getPayableItem(container);
  const { state } = payable;
  // A transfer in the offline queue has no state yet, and is always entered as paid.
  if (!state) return 'marked';
  if (state === PayableState.Paid || state === PayableState.Processing) return state;
  if (payable.declined || payable.declined_at || request?.declined_at) return 'declined';
  const isMarked = state === PayableState.Marked || payable.marked_as_paid_at;
  // A deleted transfer keeps its state.
  if (isMarked && payable.status !== ListItemState.Deleted) return 'marked';
  if (payment?.isCovered) return payment.state === 'paid' ? 'paid' : 'processing';

  const isRequest = 'payment_request' in container || 'single_payable' in container;
  const isAskedFor = isRequest || payable.effective_payment_request?.payment_request;
  // A share ends with its request, whatever its own times say.
  const isShare = 'single_payable' in container && request !== undefined;
  const both = [isShare ? { state } : payable, request ?? {}];
  if (both.some(isCancelled)) {
    return 'list_payment' in container && !isAskedFor ? 'deleted' : 'cancelled';
  }
  if (state !== PayableState.Unpaid) return 'unknown';
  if (both.some(({ expires_at }) => expires_at && expires_at * 1000 < now)) return 'expired';
  if (payable.settle_id) return 'settled';
  return isAskedFor ? 'requested' : 'unpaid';
}

const isCancelled = ({ state, status, cancelled, cancelled_at }: Standing) =>
  state === PayableState.Deleted ||
  status === ListItemState.Deleted ||
  Boolean(cancelled || cancelled_at);

export const isPaidStatus = (status: PayableStatus) => status === 'paid' || status === 'marked';

/** It can still be paid, and nobody is paying it. */
export const isOpenStatus = (status: PayableStatus) =>
  status === 'unpaid' || status === 'requested';

/** Somebody has to pay it. Nobody owes a transfer or direct payment that was only begun. */
export const isOwed = (container: TwoPartyPayable, evidence?: Evidence) => {
  const status = getPayableStatus(container, evidence);
  return status === 'requested' || (status === 'unpaid' && 'commitment' in container);
};

/** What these kinds have in common. */
export type PayableInfo = {
  status: PayableStatus;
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

/** The transfers that the user pays or receives. These are also payables of theirs. */
export const ownTransfersIn = (items: ListItemContainer[], userId: string) =>
  items.filter(
    (item): item is ListPaymentListItemContainer =>
      'list_payment' in item &&
      (isUser(item.list_payment.payer, userId) || isUser(item.list_payment.beneficiary, userId)),
  );

export function getPayableInfo(container: TwoPartyPayable, evidence?: Evidence): PayableInfo {
  const status = getPayableStatus(container, evidence);
  const standing = { status, isPaid: isPaidStatus(status) };
  if ('commitment' in container) {
    const { state, amount, payer, beneficiary, settle } = container.commitment;
    return {
      ...standing,
      state,
      amount,
      sourceAmount: amount,
      listId: settle?.settle.list_id,
      listName: settle?.settle.list_name,
      settleNameAttributes: settle?.settle.unique_name_attributes,
      payer,
      payerName: payer.member_instance.nickname,
      beneficiary,
      beneficiaryName: beneficiary.member_instance.nickname,
    };
  }
  if ('list_payment' in container) {
    const transfer = container.list_payment;
    return {
      ...standing,
      ...commonInfo(transfer),
      ...listInfo(transfer),
      description: transfer.name,
      isSettled: Boolean(transfer.settle_id),
    };
  }
  if ('payment_request' in container) {
    const request = container.payment_request;
    const { description } = request;
    return { ...standing, ...commonInfo(request), ...listInfo(request), description };
  }
  const { description, ...direct } = container.direct_payable;
  return { ...standing, ...commonInfo(direct), sourceAmount: direct.amount, description };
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
});

const listInfo = (item: { source_amount: Amount; list_id: string; list_name: string }) => ({
  sourceAmount: item.source_amount,
  listId: item.list_id,
  listName: item.list_name,
});

/** The name of each status. */
export const STATUS_TEXTS = {
  unpaid: 'general.state.unpaid',
  requested: 'general.state.unpaid',
  settled: 'general.state.unpaid',
  processing: 'general.state.processing',
  declined: 'general.state.declined',
  cancelled: 'general.state.cancelled',
  deleted: 'general.state.deleted',
  expired: 'general.state.cancelled',
  marked: 'general.state.paid',
  paid: 'general.state.paid',
  unknown: 'general.unknown',
} as const satisfies Record<PayableStatus, PlainKey>;

const SENTENCES = {
  paid: { payer: 'you_paid', beneficiary: 'paid_you', other: 'paid' },
  requested: { payer: 'requested_you', beneficiary: 'you_requested', other: 'requested' },
  owed: { payer: 'you_owe_to', beneficiary: 'owes_you', other: 'owes' },
} as const;

/** What the viewer is in a payable. */
type Role = 'payer' | 'beneficiary' | 'other';

/** The key of the sentence that says who owes, asks or paid whom. */
export function getPayableDescriptionTextKey(
  container: TwoPartyPayable,
  role: Role,
  evidence?: Evidence,
) {
  const status = getPayableStatus(container, evidence);
  const sentence = (wording: keyof typeof SENTENCES) =>
    `signed_in.settlements.${SENTENCES[wording][role]}` as const;
  if (isPaidStatus(status)) return sentence('paid');
  if ('payment_request' in container) return sentence('requested');
  return isOwed(container, evidence) || status === 'processing'
    ? sentence('owed')
    : STATUS_TEXTS[status];
}

const namesOf = ({ commitment: { payer, beneficiary } }: CommitmentPayableItemContainer) =>
  payer.member_instance.nickname + beneficiary.member_instance.nickname;

/** Unused. Settlements group their commitments by member, with `memberCards.ts`. */
export const compareCommitmentPayableItemContainers = (
  a: CommitmentPayableItemContainer,
  b: CommitmentPayableItemContainer,
) =>
  Number(isPaidOrMarked(a.commitment.state)) - Number(isPaidOrMarked(b.commitment.state)) ||
  b.commitment.amount.fractional - a.commitment.amount.fractional ||
  compareNicknames(namesOf(a), namesOf(b));
