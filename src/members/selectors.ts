import { weakMapMemoize } from '@reduxjs/toolkit';
import type { ListMemberContainer } from '@/api/records/members';
import { EMPTY_OBJECT } from '@/state/emptyValues';
import type { RootState } from '@/state/types';
import {
  compareListMemberContainerOnInactive,
  compareListMemberContainerOnUser,
} from './memberOrder';

type Members = Record<string, ListMemberContainer>;

/** The list's current members by member id. */
const listAvailableMembersSelector = (state: RootState, listId: string): Members =>
  state.listMembers[listId]?.available ?? EMPTY_OBJECT;

const listDeletedMembersSelector = (state: RootState, listId: string): Members =>
  state.listMembers[listId]?.deleted ?? EMPTY_OBJECT;

const toArray = weakMapMemoize((...maps: Members[]) => maps.flatMap((map) => Object.values(map)));

export const listAvailableMembersArraySelector = (state: RootState, listId: string) =>
  toArray(listAvailableMembersSelector(state, listId));

/** The current members, followed by the removed ones. */
export const listMembersArraySelector = (state: RootState, listId: string) =>
  toArray(listAvailableMembersSelector(state, listId), listDeletedMembersSelector(state, listId));

export const hasListMembersSelector = (state: RootState, listId: string) =>
  listMembersArraySelector(state, listId).length > 0;

/** Also finds a removed member. */
export const listMemberSelector = (state: RootState, listId: string, memberId: string) =>
  listAvailableMembersSelector(state, listId)[memberId] ??
  listDeletedMembersSelector(state, listId)[memberId];

/** The user's member record in the list; null if they left it. */
export const listCurrentMemberSelector = (state: RootState, listId: string, userId: string) =>
  listAvailableMembersArraySelector(state, listId).find(
    ({ member }) => member.user_id === userId,
  ) ?? null;

function sortedMembersSelector(
  compare: (a: ListMemberContainer, b: ListMemberContainer, userId: string) => number,
) {
  const sort = weakMapMemoize((members: Members, userId: string) =>
    Object.values(members).sort((a, b) => compare(a, b, userId)),
  );
  return (state: RootState, listId: string, userId: string) =>
    sort(listAvailableMembersSelector(state, listId), userId);
}

/** The user, then members with a picture, then members with initials, then the rest. */
export const listSortedAvailableMembersSelector = sortedMembersSelector(
  compareListMemberContainerOnUser,
);

/** The user, then the others by nickname. */
export const listAlphabeticSortedAvailableMembersSelector = sortedMembersSelector((a, b, userId) =>
  compareListMemberContainerOnUser(a, b, userId, false),
);

/** Members without an account, then the user, then the others. */
export const listAlphabeticSortedMembersSelector = sortedMembersSelector(
  compareListMemberContainerOnInactive,
);
