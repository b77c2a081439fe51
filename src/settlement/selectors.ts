import { weakMapMemoize } from '@reduxjs/toolkit';
import type { ListSettlement, MemberTotal } from '@/api/records/balances';
import { EMPTY_ARRAY } from '@/state/emptyValues';
import { selectListBalanceById } from '@/state/slices/listBalances';
import { getListSettlementPreviewSelector } from '@/state/slices/listSettlementPreviews';
import { selectAllListSettlements } from '@/state/slices/listSettlements';
import { getPaginationMetadata } from '@/state/slices/metadata';
import { syncKeyForSettlements } from '@/state/sync/syncKeys';
import type { RootState } from '@/state/types';
import { memberIdOf } from './memberTotals';
import {
  defaultSuggestions,
  determineSettleSuggestions,
  determineSettleSuggestionsForMember,
  type SettleSuggestion,
} from './suggestions';
import { userIdOfTotal } from './userIds';

const totalsOf = (state: RootState, listId: string): MemberTotal[] =>
  selectListBalanceById(state, listId)?.member_totals ?? EMPTY_ARRAY;

export const getListBalanceMemberSelector = (state: RootState, listId: string, memberId: string) =>
  totalsOf(state, listId).find((total) => memberIdOf(total) === memberId);

/** The totals of the member who is this user. */
export const getListBalanceUserSelector = (state: RootState, listId: string, userId: string) =>
  totalsOf(state, listId).find((total) => userIdOfTotal(total) === userId);

const withoutUser = weakMapMemoize((totals: MemberTotal[], userId: string) =>
  totals.filter((total) => userIdOfTotal(total) !== userId),
);

/** In the server's order, on which the suggestions depend: sort a copy. */
export const selectOtherMemberTotals = (state: RootState, listId: string, userId: string) =>
  withoutUser(totalsOf(state, listId), userId);

const ownSuggestionsOf = weakMapMemoize(determineSettleSuggestions);
const memberSuggestionsOf = weakMapMemoize(determineSettleSuggestionsForMember);
const defaultSuggestionsOf = weakMapMemoize(defaultSuggestions);

/** The payments or requests that bring the user's own balance to zero. */
export function getSettleSuggestionsSelector(
  state: RootState,
  listId: string,
  userId: string,
): SettleSuggestion[] {
  const own = getListBalanceUserSelector(state, listId, userId);
  if (!own) return EMPTY_ARRAY;
  const others = selectOtherMemberTotals(state, listId, userId);
  return ownSuggestionsOf(others, own, getListSettlementPreviewSelector(state, listId));
}

/** One suggestion for this member; none until the balance has both members. */
export function getSettleSuggestionsForMember(
  state: RootState,
  listId: string,
  userId: string,
  memberId: string,
): SettleSuggestion[] {
  const own = getListBalanceUserSelector(state, listId, userId);
  const member = getListBalanceMemberSelector(state, listId, memberId);
  if (!own || !member) return EMPTY_ARRAY;
  return memberSuggestionsOf(getSettleSuggestionsSelector(state, listId, userId), own, member);
}

/** A request and a payment without amounts; none until the balance has both members. */
export function getDefaultSuggestions(
  state: RootState,
  listId: string,
  userId: string,
  memberId: string,
): SettleSuggestion[] {
  const own = getListBalanceUserSelector(state, listId, userId);
  const member = getListBalanceMemberSelector(state, listId, memberId);
  return own && member ? defaultSuggestionsOf(own, member) : EMPTY_ARRAY;
}

type SettlementRow = { type: 'date'; date: string } | { type: 'settle'; settle: ListSettlement };

const rowsOf = weakMapMemoize((settlements: ListSettlement[], listId: string, lastId?: string) => {
  const data: SettlementRow[] = [];
  const indices: number[] = [];
  let lastDate: string | undefined;
  for (const settlement of settlements) {
    if (settlement.settle.list_id !== listId) continue;
    const { date } = settlement.settle.unique_name_attributes;
    if (date !== lastDate) {
      indices.push(data.length);
      data.push({ type: 'date', date });
    }
    data.push({ type: 'settle', settle: settlement });
    if (settlement.settle.id === lastId) break;
    lastDate = date;
  }
  return { data, indices };
});

/** A list's settlements, newest first, under date rows. `indices` are the date rows' positions. */
export function listSettlementsByDateSelector(state: RootState, listId: string) {
  const { pages, currentPage, totalPages } = getPaginationMetadata(
    state,
    syncKeyForSettlements(listId),
  );
  // A link can have stored an older settlement, without those in between.
  const lastId = currentPage < totalPages ? pages[currentPage]?.at(-1) : undefined;
  return rowsOf(selectAllListSettlements(state), listId, lastId);
}
