import type { ListMember } from '@/api/records/members';
import type { User } from '@/api/records/users';
import type { Database } from './database';
import { forbid } from './refusal';

/** The user's own member of the list, without which nothing in the list can be seen. */
export function requireMember(database: Database, user: User, listId: string): ListMember {
  database.lists.get(listId);
  const [member] = database.members.where(
    (row) => row.list_id === listId && row.user_id === user.id && !row.deleted_at,
  );
  return member ?? forbid('You are not a member of this list.');
}

export const membersOf = (database: Database, listId: string) =>
  database.members.where((member) => member.list_id === listId && !member.deleted_at);
