import type { ListMemberContainer } from '@/api/records/members';
import type { RootState } from '@/state/types';

const isUser =
  (userId: string) =>
  ({ member }: ListMemberContainer) =>
    member.user_id === userId;

/** The user's member record in the list; null if they left it. */
export const listCurrentMemberSelector = (state: RootState, listId: string, userId: string) =>
  Object.values(state.listMembers[listId]?.available ?? {}).find(isUser(userId)) ?? null;

export const hasListMembersSelector = (state: RootState, listId: string) =>
  Object.values(state.listMembers[listId] ?? {}).some((members) => Object.keys(members).length > 0);
