/*
 * Lets people join a list, through a mail for one member or through a link for the whole list.
 * Both kinds are rows in the same table: a mailed one has an email, a member id and an expiry
 * time, while a list link has none of these. A member starts as a placeholder without a user, and
 * joining puts the user in that place or adds a new member. Viewing an invitation is possible
 * without signing in, but creating, accepting and withdrawing one is not.
 */
import { Hono } from 'hono';
import { z } from 'zod';
import type { ListInvitation, ListInvitationContainer, ListMember } from '@/api/records/members';
import type { User } from '@/api/records/users';
import { sendMail } from '../accounts/mails';
import { randomToken } from '../accounts/sessions';
import { email, readBody } from '../http/body';
import type { SignedIn } from '../http/context';
import { Refusal, refuse } from '../http/refusal';
import { joinSettlements } from '../settlement/settleList';
import type { Database } from '../store/database';
import { makeMemberOf } from '../store/records';
import type { Invitation } from '../store/rows';
import { DAY, now } from '../store/time';
import { membersOf, nicknameFor, requireCurrentMember, requireMember } from './access';
import { actor, logActivity } from './activities';

/**
 * Mails a personal invitation for a member who has no user yet, replacing an earlier one. The id
 * of the row doubles as the token in the link.
 */
export function inviteByEmail(
  database: Database,
  inviter: User,
  member: ListMember,
  address: string,
) {
  // Must come before the changes below, because it also clears the member's email and state. It
  // makes links from earlier mails stop working.
  withdrawInvitation(database, member);
  const { id } = database.invitations.put({
    id: randomToken(),
    list_id: member.list_id,
    member_id: member.id,
    email: address.toLowerCase(),
    expires_at: now() + 30 * DAY,
  });
  database.members.change(member.id, {
    email: address.toLowerCase(),
    invitation: { invitation: { state: 'invited' } },
  });
  sendMail(database, {
    to: address,
    subject: `Join ${database.lists.get(member.list_id).name}`,
    text: `${inviter.first_name} invites you to share costs in this list.`,
    link: `/invitations/${id}/accept`,
  });
}

/**
 * Deletes the member's invitations and returns the member as a plain placeholder again. It does no
 * harm if there were none.
 */
function withdrawInvitation(database: Database, member: ListMember) {
  for (const { id } of database.invitations.where(({ member_id }) => member_id === member.id)) {
    database.invitations.delete(id);
  }
  return database.members.change(member.id, {
    email: null,
    invitation: { invitation: { state: 'anonymous' } },
  });
}

/**
 * Builds what an invited person sees of the list. Without a `viewer` nobody is marked as 'you',
 * which is the case before signing in.
 */
function invitationView(
  database: Database,
  invitation: Invitation,
  origin: string,
  viewer?: User,
): ListInvitationContainer {
  const { id, name, currency, image } = database.lists.get(invitation.list_id);
  // Shows current members. Someone with an account appears with the avatar of that account, others
  // with the one on the member record.
  const list_summary: ListInvitation['list_summary'] = {
    id,
    name,
    currency,
    image,
    member_summaries: membersOf(database, id).map((member) => ({
      member_summary: {
        id: member.id,
        nickname: member.nickname,
        avatar: database.users.find(member.user_id ?? '')?.avatar ?? member.avatar,
        state:
          viewer && member.user_id === viewer.id
            ? 'you'
            : (member.invitation?.invitation.state ?? null),
        created_at: member.created_at,
        updated_at: member.created_at,
      },
    })),
  };
  return {
    invitation: {
      token: invitation.id,
      url: `${origin}/list_invitations/${invitation.id}`,
      invitation_type: invitation.email ? 'email' : 'list',
      expires_at: invitation.expires_at,
      list_summary,
      invitee_summary: invitation.email ? { email: invitation.email } : null,
    },
  };
}

/**
 * Links point to the same origin that the request was sent to.
 */
const originOf = (url: string) => new URL(url).origin;

/** Public: an invitation can be viewed before signing in. */
export const openInvitationRoutes = (database: Database) =>
  new Hono().get('/invitations/:token', (c) => {
    const invitation = database.invitations.get(c.req.param('token'));
    return c.json(invitationView(database, invitation, originOf(c.req.url)));
  });

export const invitationRoutes = (database: Database) =>
  new Hono<SignedIn>()
    .post('/lists/:id/invitations', (c) => {
      const { list_id } = requireMember(database, c.var.user, c.req.param('id'));
      // A list has one shared link: asking again returns the row without an email instead of
      // making a new token. It has no expiry time, so it keeps working.
      const [known] = database.invitations.where((row) => row.list_id === list_id && !row.email);
      const invitation =
        known ??
        database.invitations.put({
          id: randomToken(),
          list_id,
          member_id: null,
          email: null,
          expires_at: null,
        });
      return c.json(invitationView(database, invitation, originOf(c.req.url), c.var.user), 201);
    })
    .patch('/invitations/:token', async (c) => {
      const body = await readBody(
        c,
        z.object({ invitation: z.object({ member_id: z.string().nullable() }) }),
      );
      const invitation = database.invitations.get(c.req.param('token'));
      // A null expiry means that the invitation doesn't expire. One that ends at this very moment
      // counts as expired.
      if (invitation.expires_at && invitation.expires_at <= now()) {
        throw new Refusal(404, 'The invitation has expired.');
      }
      // The member id says which place the user picks. Null leaves the choice to the invitation.
      join(database, c.var.user, invitation, body.invitation.member_id);
      return c.json(invitationView(database, invitation, originOf(c.req.url), c.var.user));
    })
    .put('/members/:id/invitation', async (c) => {
      const member = requireUnjoined(database, c.var.user, c.req.param('id'));
      const { invitation } = await readBody(c, z.object({ invitation: z.object({ email }) }));
      inviteByEmail(database, c.var.user, member, invitation.email);
      return c.json({});
    })
    .delete('/members/:id/invitation', (c) => {
      withdrawInvitation(database, requireUnjoined(database, c.var.user, c.req.param('id')));
      return c.body(null, 204);
    });

/**
 * Returns a member whose place is still free. Someone with an account can't be invited again, nor
 * have an invitation withdrawn.
 */
function requireUnjoined(database: Database, user: User, memberId: string) {
  const member = requireCurrentMember(database, user, memberId);
  if (member.user_id) refuse('base', 'This member has joined already.');
  return member;
}

/**
 * Makes the user a member of the invitation's list, in a free place if there is one to take.
 */
function join(database: Database, user: User, invitation: Invitation, memberId: string | null) {
  const list = database.lists.get(invitation.list_id);
  const members = membersOf(database, list.id);
  // Accepting twice changes nothing, and the caller still answers with the list.
  if (members.some(({ user_id }) => user_id === user.id)) return;

  // An id picked by the user goes before the one in the invitation, and a place that has a user is
  // not matched.
  const place = members.find(
    ({ id, user_id }) => id === (memberId ?? invitation.member_id) && !user_id,
  );
  // Just an explicit pick is refused. If the invitation's own place is gone, the user joins as a
  // new member instead.
  if (memberId && !place) refuse('member_id', 'Somebody else has taken this place.');
  // Taking over the id of the place keeps the transactions that refer to it, and so its balance.
  // The nickname and creation time stay too. Without a place, a nickname is derived from the
  // user's name.
  const member = database.members.put(
    makeMemberOf(list, user, {
      ...(place && { id: place.id }),
      nickname: place?.nickname ?? nicknameFor(database, list.id, user),
      created_at: place?.created_at ?? now(),
      accepted_at: now(),
    }),
  );
  joinSettlements(database, member.id, { id: user.id });
  // The actor is read after the member is stored, so the activity carries the new user's id.
  logActivity(database, list.id, {
    type: 'member_accepted',
    data: { member: actor(database, member.id) },
  });
}
