import { keyBy } from 'es-toolkit/array';
import { sumBy } from 'es-toolkit/math';
import type { Amount } from '@/api/records/amount';
import type { ListSettlement, ListSettlementPreview } from '@/api/records/balances';
import type { Avatar } from '@/api/records/images';
import type { ListMemberContainer } from '@/api/records/members';
import type { CommitmentParty } from '@/api/records/payables';
import type { Translate } from '@/localisation/i18n';
import { compareNicknames } from '@/members/memberOrder';
import { userIdOfMember, userIdOfParty } from './userIds';

/** `id` is the member instance's in a settlement, and the list member's in a preview. */
type Named = { id: string; nickname: string; avatar?: Avatar };

type CardMember = Named & { userId: string | undefined; isYou: boolean };

export type CardCommitment = { payer: CardMember; beneficiary: CardMember; amount: Amount };

/** What one member pays and receives in a settlement or its preview. */
export type SettlementMemberCard = {
  member: CardMember;
  /** Empty for a member who is even. */
  commitments: CardCommitment[];
  /** Positive when the member receives money. */
  net: Amount;
};

const cardMemberFor =
  (ownUserId: string) =>
  ({ id, nickname, avatar }: Named, userId: string | undefined): CardMember => ({
    id,
    nickname,
    avatar,
    userId,
    isYou: userId === ownUserId,
  });

const youFirst = (a: CardMember, b: CardMember) => Number(b.isYou) - Number(a.isYou);

/** By the other member of each commitment: the user, then by nickname. */
const orderSubLevel = (member: CardMember) => (first: CardCommitment, second: CardCommitment) => {
  const otherIn = ({ payer, beneficiary }: CardCommitment) =>
    payer.id === member.id ? beneficiary : payer;
  const [a, b] = [otherIn(first), otherIn(second)];
  return youFirst(a, b) || compareNicknames(a.nickname, b.nickname);
};

/** The user, then from the most owed to the most owing, then by nickname in code units. */
function orderMainLevel(a: SettlementMemberCard, b: SettlementMemberCard) {
  const [first, second] = [a.member.nickname.toLowerCase(), b.member.nickname.toLowerCase()];
  return (
    youFirst(a.member, b.member) ||
    b.net.fractional - a.net.fractional ||
    Number(first > second) - Number(first < second)
  );
}

function cardOf(member: CardMember, all: CardCommitment[], currency: string): SettlementMemberCard {
  const commitments = all
    .filter(({ payer, beneficiary }) => payer.id === member.id || beneficiary.id === member.id)
    .sort(orderSubLevel(member));
  const fractional = sumBy(commitments, ({ beneficiary, amount }) =>
    beneficiary.id === member.id ? amount.fractional : -amount.fractional,
  );
  return { member, commitments, net: { fractional, currency } };
}

export function formatFullSettlement({ settle }: ListSettlement, userId: string) {
  const cardMember = cardMemberFor(userId);
  const sideOf = (party: CommitmentParty) =>
    cardMember(party.member_instance, userIdOfParty(party));
  const commitments = settle.commitments.map(({ commitment: { payer, beneficiary, amount } }) => ({
    payer: sideOf(payer),
    beneficiary: sideOf(beneficiary),
    amount,
  }));
  return settle.member_instances
    .map(({ member_instance }) => cardMember(member_instance, userIdOfMember(member_instance)))
    .map((member) => cardOf(member, commitments, settle.currency))
    .sort(orderMainLevel);
}

/** The ids of the members who pay or receive, with repeats. */
export const participantsOf = ({ list_commitments }: ListSettlementPreview) =>
  list_commitments.flatMap(({ list_commitment }) => [
    list_commitment.payer_id,
    list_commitment.beneficiary_id,
  ]);

/**
 * `members` must hold all participants. A removed member gets a card if they take part, or if
 * everybody is even; in that case the cards keep the order of `members`.
 */
export function formatPreviewSettlement(
  members: ListMemberContainer[],
  userId: string,
  listCurrency: string,
  preview: ListSettlementPreview,
) {
  const cardMember = cardMemberFor(userId);
  const participants = new Set(participantsOf(preview));
  const shown = members
    .filter(({ member }) => !member.deleted_at || !participants.size || participants.has(member.id))
    .map(({ member }) => cardMember(member, member.user_id ?? undefined));
  const byId = keyBy(shown, ({ id }) => id);
  const commitments = preview.list_commitments.map(({ list_commitment }) => {
    const payer = byId[list_commitment.payer_id];
    const beneficiary = byId[list_commitment.beneficiary_id];
    if (!payer || !beneficiary) throw new Error('A member of the settlement preview is missing.');
    return { payer, beneficiary, amount: list_commitment.amount };
  });
  const currency = commitments[0]?.amount.currency ?? listCurrency;
  const cards = shown.map((member) => cardOf(member, commitments, currency));
  return commitments.length > 0 ? cards.sort(orderMainLevel) : cards;
}

const isPayerCard = ({ net }: SettlementMemberCard) => net.fractional < 0;

/** Names the other member only if there is one; several get a line each. */
export function getSettlementCardTitle(card: SettlementMemberCard, t: Translate) {
  const { member, commitments, net } = card;
  const [only] = commitments;
  const isPayer = isPayerCard(card);

  if (commitments.length > 1) {
    if (member.isYou) return t(`signed_in.settlements.${isPayer ? 'you_owe' : 'owed'}`);
    return isPayer
      ? t('signed_in.settlements.payer_owes', { payer: member.nickname })
      : t('signed_in.settlements.is_owed', { beneficiary: member.nickname });
  }
  if (!only || net.fractional === 0) {
    return t('signed_in.settlements.is_even', { user: member.nickname });
  }

  const names = { payer: only.payer.nickname, beneficiary: only.beneficiary.nickname };
  if (member.isYou) return t(`signed_in.settlements.${isPayer ? 'you_owe_to' : 'owed_by'}`, names);
  return isPayer
    ? t(`signed_in.settlements.${only.beneficiary.isYou ? 'owes_to_you' : 'owes_to'}`, names)
    : t(`signed_in.settlements.${only.payer.isYou ? 'is_owed_by_you' : 'is_owed_by'}`, names);
}

/** One line of a card with several commitments: "to Ben", "by you". */
export function getCommitmentDescription(
  card: SettlementMemberCard,
  { payer, beneficiary }: CardCommitment,
  t: Translate,
) {
  if (isPayerCard(card)) {
    return beneficiary.isYou
      ? t('signed_in.settlements.to_you')
      : t('signed_in.settlements.to', { beneficiary: beneficiary.nickname });
  }
  return payer.isYou
    ? t('signed_in.settlements.by_you')
    : t('signed_in.settlements.by', { payer: payer.nickname });
}
