/*
 * Serves the members of a list: reading, adding, changing and removing them. A member may be
 * linked to a user or be just a name that others keep costs for. Records are turned into answers
 * by memberView, whose permissions also decide whether a removal goes ahead. Adding can end in a
 * friend who joins directly, a placeholder with a mailed invitation or a placeholder alone.
 * Removed members keep their record, so what refers to them can still be resolved.
 */
import { Hono } from 'hono';
import { z } from 'zod';
import type { ListMember, ListMemberContainer } from '@/api/records/members';
import type { User } from '@/api/records/users';
import { userByEmail } from '../accounts/accounts';
import { friendsOf } from '../accounts/friends';
import { email, readBody, text } from '../http/body';
import type { SignedIn } from '../http/context';
import { filter, page } from '../http/paging';
import { forbid, refuse } from '../http/refusal';
import { totalsOf } from '../settlement/totals';
import type { Database } from '../store/database';
import { makeMember, makeMemberOf } from '../store/records';
import { now } from '../store/time';
import { membersOf, nicknameFor, requireCurrentMember, requireMember } from './access';
import { actor, logActivity, touch } from './activities';
import { inviteByEmail } from './invitations';

/** Returns a serialiser for a list's members. Only a member with a zero balance can be deleted. */
export function memberView(database: Database, listId: string) {
  // Totals and commitments are computed once, when the serialiser is made, and shared by the
  // members it is used for. Make a new one after balances have changed.
  const totals = totalsOf(database, listId);
  const open = database.commitments.where(
    ({ state, settle }) => state === 'unpaid' && settle?.settle.list_id === listId,
  );

  return (member: ListMember): ListMemberContainer => {
    const user = database.users.find(member.user_id ?? '');
    // A member without a total, for example one who was just added, counts as having a zero
    // balance.
    const owesNothing = !totals.get(member.id)?.balance;
    // The account's current name, email and avatar replace the copies in the member record. A
    // removed member can be read but not changed or deleted again.
    return {
      member: {
        ...member,
        ...(user && {
          full_name: `${user.first_name} ${user.last_name}`,
          email: user.email,
          avatar: user.avatar,
        }),
        commitments_to_pay: open.filter(
          ({ payer }) => payer.member_instance.member_id === member.id,
        ).length,
        commitments_to_receive: open.filter(
          ({ beneficiary }) => beneficiary.member_instance.member_id === member.id,
        ).length,
      },
      permissions: {
        read: true,
        update: !member.deleted_at,
        delete: !member.deleted_at && owesNothing,
      },
    };
  };
}

/**
 * A user id adds a friend directly, an email sends an invitation, and a nickname alone makes a
 * placeholder. At least one is needed, which addMember checks.
 */
const newMember = z.object({
  member: z.object({
    nickname: text('name').optional(),
    email: email.optional(),
    user_id: z.string().optional(),
  }),
});

/**
 * The state can be set to 'anonymous' and nothing else: this route lets a user leave a place,
 * while taking one goes through an invitation.
 */
const memberChanges = z.object({
  member: z
    .object({ nickname: text('name'), archived: z.boolean(), state: z.literal('anonymous') })
    .partial(),
});

export const memberRoutes = (database: Database) =>
  new Hono<SignedIn>()
    .get('/lists/:id/members', (c) => {
      const { list_id } = requireMember(database, c.var.user, c.req.param('id'));
      // The set 'all' includes removed members, whose names may still be needed for old
      // transactions.
      const members =
        filter(c, 'member_set') === 'all'
          ? database.members.where((member) => member.list_id === list_id)
          : membersOf(database, list_id);
      return c.json(page(c, members, 50, memberView(database, list_id)));
    })
    .post('/lists/:id/members', async (c) => {
      const { list_id } = requireMember(database, c.var.user, c.req.param('id'));
      const { member: typed } = await readBody(c, newMember);
      const member = addMember(database, c.var.user, list_id, typed);
      touch(database, list_id);
      return c.json(memberView(database, list_id)(member), 201);
    })
    .get('/members/:id', (c) => {
      const member = database.members.get(c.req.param('id'));
      // Checks the user's membership and not the member's state, so a removed member can still be
      // viewed.
      requireMember(database, c.var.user, member.list_id);
      return c.json(memberView(database, member.list_id)(member));
    })
    .patch('/members/:id', async (c) => {
      const member = requireCurrentMember(database, c.var.user, c.req.param('id'));
      const { member: changes } = await readBody(c, memberChanges);
      const { archived, nickname, state } = changes;
      // Archiving and giving up the account are personal, but anyone on the list may change a
      // nickname. Comparing with undefined matters because `archived: false` is a change too. A
      // placeholder has no user, so nobody can archive for it.
      if (member.user_id !== c.var.user.id && (archived !== undefined || state)) {
        forbid('Only the member can do this.');
      }
      // Archiving is per user, so it doesn't update modified_at, which orders everybody's lists.
      if (nickname !== undefined || state) touch(database, member.list_id);
      // Fields that weren't sent keep their value.
      const changed = database.members.change(member.id, {
        archived: archived ?? member.archived,
        ...(nickname && { nickname, full_name: nickname }),
        ...(state && withoutAccount(member)),
      });
      return c.json(memberView(database, member.list_id)(changed));
    })
    .delete('/members/:id', (c) => {
      const member = requireCurrentMember(database, c.var.user, c.req.param('id'));
      const view = memberView(database, member.list_id);
      // Uses the same permission that clients are shown. Removed members were refused above, so
      // what can fail here is the balance.
      if (!view(member).permissions?.delete) {
        refuse('base', 'To remove this member, the balance of this member should be zero.');
      }
      // Sets a time instead of deleting the row, because transactions refer to the member's id.
      const removed = database.members.change(member.id, { deleted_at: now() });
      // Removing a placeholder is not logged, as no user leaves the list.
      if (member.user_id) {
        logActivity(database, member.list_id, {
          type: 'accepted_member_deleted',
          data: { member: actor(database, member.id) },
        });
      }
      // The serialiser from before the removal can be reused, since removing someone doesn't alter
      // any balance.
      return c.json(view(removed));
    });

/**
 * Finds out who is meant, refuses people who are on the list already, and then adds a friend or a
 * placeholder. An email of somebody with an account still leads to an invitation, so that person
 * decides whether to join.
 */
function addMember(
  database: Database,
  inviter: User,
  listId: string,
  typed: z.infer<typeof newMember>['member'],
) {
  const list = database.lists.get(listId);
  // A user id goes before an email. An email without an account leaves `user` empty, which is fine
  // for an invitation.
  const user = typed.user_id
    ? database.users.get(typed.user_id)
    : typed.email && userByEmail(database, typed.email);
  // Looks at current members, so someone who was removed can be added again. The error is tied to
  // the email field if an email was typed.
  if (user && membersOf(database, listId).some(({ user_id }) => user_id === user.id)) {
    refuse(typed.email ? 'email' : 'base', 'This person is already on the list.');
  }
  if (typed.user_id && user) {
    // `includes` compares object identity, so this relies on friendsOf returning the very objects
    // that the users table holds.
    if (!friendsOf(database, inviter).includes(user)) forbid('Only friends can be added directly.');
    const nickname = typed.nickname ?? nicknameFor(database, listId, user);
    const times = { created_at: now(), accepted_at: now() };
    return database.members.put(makeMemberOf(list, user, { nickname, ...times }));
  }

  // Without a nickname, the part of the email before the @ is used.
  const nickname = typed.nickname ?? typed.email?.split('@')[0];
  if (!nickname) refuse('nickname', 'Please fill in a name.');
  const member = database.members.put(makeMember({ list_id: listId, nickname, created_at: now() }));
  // The member has to be stored first, as the invitation refers to its id and updates its record.
  if (typed.email) inviteByEmail(database, inviter, member, typed.email);
  // Read again because inviting has changed the email and the invitation state.
  return database.members.get(member.id);
}

/**
 * The changes that turn a member back into a placeholder. The id and nickname stay, so the balance
 * remains and the place can be offered to somebody else. The archived flag is reset because it was
 * the choice of the user who left.
 */
const withoutAccount = (member: ListMember): Partial<ListMember> => ({
  user_id: null,
  email: null,
  full_name: member.nickname,
  avatar: { image: null, initials: null, user_id: null },
  invitation: { invitation: { state: 'anonymous' } },
  archived: false,
});
