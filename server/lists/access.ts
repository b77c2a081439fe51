import type { ListMember } from '@/api/records/members';
import type { User } from '@/api/records/users';
import { forbid } from '../http/refusal';
import type { Database } from '../store/database';

export const membersOf = (database: Database, listId: string) =>
  database.members.where((member) => member.list_id === listId && !member.deleted_at);

/** The user's first name or, if somebody on the list is called that already, their full name. */
export function nicknameFor(database: Database, listId: string, { first_name, last_name }: User) {
  const isTaken = membersOf(database, listId).some(({ nickname }) => nickname === first_name);
  return isTaken ? `${first_name} ${last_name}` : first_name;
}

/** The user's member record in each of their lists. */
export const membershipsOf = (database: Database, user: User) =>
  database.members.where((member) => member.user_id === user.id && !member.deleted_at);

/** Returns the user's member record in the list, or throws a 403 if they are not a member. */
export function requireMember(database: Database, user: User, listId: string): ListMember {
  database.lists.get(listId);
  const own = membershipsOf(database, user).find(({ list_id }) => list_id === listId);
  return own ?? forbid('You are not a member of this list.');
}

/** Returns the member, or throws a 403 if it was removed or is not in one of the user's lists. */
export function requireCurrentMember(database: Database, user: User, memberId: string) {
  const member = database.members.get(memberId);
  requireMember(database, user, member.list_id);
  return member.deleted_at ? forbid('This member has been removed from the list.') : member;
}

export function requireSelf(user: User, id: string) {
  if (user.id !== id) forbid('Only the user can change this.');
}
