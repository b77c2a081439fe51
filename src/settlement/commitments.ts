import { sumBy } from 'es-toolkit/math';
import { SettleItemState } from '@/api/entities/enumerations';
import type { ListSettlement } from '@/api/records/balances';
import type { Commitment, CommitmentParty } from '@/api/records/payables';
import { truncateNickname } from '@/api/truncateNickname';
import type { Translate } from '@/localisation/i18n';
import { getPayableStatus, isOpenStatus, isPaidStatus, type PayableStatus } from '@/payables/model';
import { userIdOfMember, userIdOfParty } from './userIds';

/** A commitment with the user's role in it. */
export type FormattedCommitment = Commitment & {
  /** The user is the payer or the beneficiary. */
  isCurrent: boolean;
  isPayer: boolean;
  isBeneficiary: boolean;
  status: PayableStatus;
  /** A payment that is still processing counts as open. */
  isPaid: boolean;
};

function formatCommitment(
  commitment: Commitment,
  isUser: (party: CommitmentParty) => boolean,
): FormattedCommitment {
  const isPayer = isUser(commitment.payer);
  const isBeneficiary = isUser(commitment.beneficiary);
  const status = getPayableStatus({ commitment });
  return {
    ...commitment,
    isCurrent: isPayer || isBeneficiary,
    isPayer,
    isBeneficiary,
    status,
    isPaid: isPaidStatus(status),
  };
}

/** The largest amount first. */
export const compareFormattedCommitmentOnFractional = (a: Commitment, b: Commitment) =>
  b.amount.fractional - a.amount.fractional;

export function formatSettlement(settlement: ListSettlement, userId: string) {
  const ownId = ownMemberInstance(settlement, userId)?.id;
  // Also by member instance: a debt whose party lacks its user must not leave the user "even".
  const isUser = (party: CommitmentParty) =>
    userIdOfParty(party) === userId || party.member_instance.id === ownId;
  return settlement.settle.commitments.map(({ commitment }) =>
    formatCommitment(commitment, isUser),
  );
}

/** The user's member in a settlement; undefined if they weren't on the list then. */
export const ownMemberInstance = ({ settle }: ListSettlement, userId: string) =>
  settle.member_instances.find(({ member_instance }) => userIdOfMember(member_instance) === userId)
    ?.member_instance;

export type SettlementAnalysis = {
  didParticipate: boolean;
  /** In minor units: positive when the user is still owed money, negative when they still owe. */
  openAmount: number;
  /** Of what is open, preferably of what can be paid. */
  openStatus?: PayableStatus;
  /** The server is still working out what people owe. */
  isPending: boolean;
};

/** Without commitments, such a settlement would say that everybody is even. */
export const isPendingSettlement = ({ settle }: ListSettlement) =>
  settle.state !== SettleItemState.Committed && settle.commitments.length === 0;

export function analyseSettlement(settlement: ListSettlement, userId: string): SettlementAnalysis {
  const own = formatSettlement(settlement, userId).filter(({ isCurrent }) => isCurrent);
  const open = own.filter(({ isPaid }) => !isPaid);
  const [next = open[0]] = open.filter(({ status }) => isOpenStatus(status));
  return {
    // The server may leave out the members.
    didParticipate: own.length > 0 || ownMemberInstance(settlement, userId) !== undefined,
    openAmount: sumBy(open, ({ amount, isBeneficiary }) =>
      isBeneficiary ? amount.fractional : -amount.fractional,
    ),
    openStatus: next?.status,
    isPending: isPendingSettlement(settlement),
  };
}

export function getSettlementTranslationKey(analysis: SettlementAnalysis) {
  const { didParticipate, openAmount, isPending } = analysis;
  if (isPending) return 'general.state.processing';
  if (!didParticipate) return 'signed_in.settlements.not_participated';
  if (openAmount > 0) return 'signed_in.settlements.owed';
  return openAmount < 0 ? 'signed_in.settlements.you_owe' : 'signed_in.settlements.even';
}

/** "Ben owes you", "You paid Cleo". */
export function getCommitmentTitle(commitment: FormattedCommitment, t: Translate) {
  const payer = truncateNickname(commitment.payer.member_instance.nickname);
  const beneficiary = truncateNickname(commitment.beneficiary.member_instance.nickname);
  const paid = commitment.isPaid;
  if (commitment.isPayer) {
    return t(`signed_in.settlements.${paid ? 'you_paid' : 'you_owe_beneficiary'}`, { beneficiary });
  }
  if (commitment.isBeneficiary) {
    return t(`signed_in.settlements.${paid ? 'paid_you' : 'owes_you'}`, { payer });
  }
  return t(`signed_in.settlements.${paid ? 'paid' : 'owes'}`, { payer, beneficiary });
}
