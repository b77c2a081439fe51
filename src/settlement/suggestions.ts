import type { Amount } from '@/api/records/amount';
import type { ListSettlementPreview, MemberTotal } from '@/api/records/balances';
import { balanceOf, memberIdOf } from './memberTotals';

export const SettleSuggestionType = { Pay: 0, Request: 1 } as const;
export type SettleSuggestionType = (typeof SettleSuggestionType)[keyof typeof SettleSuggestionType];

/** What the user could pay to one member, or request from them. */
export type SettleSuggestion = {
  memberTotal: MemberTotal;
  /** Zero when no amount is suggested. */
  amount: Amount;
  settleSuggestionType: SettleSuggestionType;
};

const { Pay, Request } = SettleSuggestionType;

const suggest = (
  settleSuggestionType: SettleSuggestionType,
  memberTotal: MemberTotal,
  { member_total: own }: MemberTotal,
  fractional = 0,
): SettleSuggestion => ({
  memberTotal,
  amount: { fractional, currency: own.balance_total.currency },
  settleSuggestionType,
});

/** The payments or requests that bring the user's own balance to zero. */
export function determineSettleSuggestions(
  others: MemberTotal[],
  own: MemberTotal,
  preview: ListSettlementPreview | undefined,
): SettleSuggestion[] {
  if (balanceOf(own) > 0) {
    return determineSettleSuggestionsBasedOnSettlementPreview(own, others, preview);
  }
  const suggestions: SettleSuggestion[] = [];
  let debt = -balanceOf(own);
  for (const other of others) {
    const fractional = Math.min(balanceOf(other), debt);
    if (fractional <= 0) continue;
    suggestions.push(suggest(Pay, other, own, fractional));
    debt -= fractional;
  }
  return suggestions;
}

/** The preview's transfers to the user. A payer who has left the list since can't be asked. */
const determineSettleSuggestionsBasedOnSettlementPreview = (
  own: MemberTotal,
  others: MemberTotal[],
  preview: ListSettlementPreview | undefined,
) =>
  (preview?.list_commitments ?? []).flatMap(({ list_commitment }): SettleSuggestion[] => {
    const { payer_id, beneficiary_id, amount } = list_commitment;
    if (beneficiary_id !== memberIdOf(own)) return [];
    const memberTotal = others.find((other) => memberIdOf(other) === payer_id);
    return memberTotal ? [{ memberTotal, amount, settleSuggestionType: Request }] : [];
  });

/** The user's suggestion for this member, or else one without an amount. */
export const determineSettleSuggestionsForMember = (
  suggestions: SettleSuggestion[],
  own: MemberTotal,
  member: MemberTotal,
): [SettleSuggestion] => [
  suggestions.find(({ memberTotal }) => memberIdOf(memberTotal) === memberIdOf(member)) ??
    buildSuggestion(member, own),
];

const buildSuggestion = (member: MemberTotal, own: MemberTotal) =>
  suggest(balanceOf(own) > 0 ? Request : Pay, member, own);

export const defaultSuggestions = (own: MemberTotal, member: MemberTotal) => [
  suggest(Request, member, own),
  suggest(Pay, member, own),
];
