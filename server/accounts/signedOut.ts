import { type Context, Hono } from 'hono';
import { setCookie } from 'hono/cookie';
import { z } from 'zod';
import type { User } from '@/api/records/users';
import { email, password, readBody, text } from '../http/body';
import { Refusal, refuse } from '../http/refusal';
import type { Database } from '../store/database';
import { makeUser } from '../store/records';
import { DAY, now } from '../store/time';
import {
  addPerson,
  emailStatus,
  mailConfirmation,
  mailLink,
  openMailedLink,
  requireFreeEmail,
  setPassword,
  signInWithPassword,
  userByEmail,
} from './accounts';
import { sendMail } from './mails';
import { signInWithAssertion } from './oauthAccounts';
import { hashPassword } from './passwordHash';
import { endSessions, sessionOf, startSession } from './sessions';

const registration = z.object({
  user: z.object({
    email,
    password,
    first_name: text('first name'),
    last_name: text('last name'),
    terms_accepted: z.literal(true, 'Please accept the terms.'),
    subscribed_for_updates: z.boolean(),
    intent_url: z.string().nullish(),
    invitation_token: z.string().optional(),
  }),
});

async function register(database: Database, c: Context) {
  const { user: typed } = await readBody(c, registration);
  const { password: typedPassword, invitation_token, intent_url, ...fields } = typed;
  const password_hash = await hashPassword(typedPassword);
  requireFreeEmail(database, typed.email);
  const user = makeUser({
    ...fields,
    state: 'unconfirmed',
    payment_onboarding_times_viewed: 0,
    intent_url: intent_url || null,
    intent_url_updated_at: intent_url ? now() : 0,
    created_at: now(),
    updated_at: now(),
  });
  return { user: addPerson(database, user, password_hash), invitation_token };
}

/** Cookie-based sign-in, for apps without an OAuth client. */
function signInWithCookie(database: Database, c: Context, user: User) {
  const session = startSession(database, user.id, { lifetime: 30 * DAY });
  setCookie(c, 'session', session.id, {
    httpOnly: true,
    sameSite: 'Strict',
    path: '/',
    maxAge: 30 * DAY,
  });
  return c.json({ current_user: user });
}

const signInForm = z.object({ user: z.object({ email: z.string(), password: z.string() }) });

/** The account routes that need no sign-in. */
export const signedOutRoutes = (database: Database) =>
  new Hono()
    .post('/users', async (c) => {
      const { user } = await register(database, c);
      mailConfirmation(database, user, user.email);
      return c.json({ current_user: user }, 201);
    })
    .post('/invited_users', async (c) => {
      const { user, invitation_token = '' } = await register(database, c);
      // The token confirms only the invited email address; any other needs a confirmation mail.
      if (database.invitations.find(invitation_token)?.email !== user.email.toLowerCase()) {
        mailConfirmation(database, user, user.email);
        return c.json({ current_user: user }, 201);
      }
      return signInWithCookie(database, c, database.users.change(user.id, { state: 'confirmed' }));
    })
    .post('/users/sign_in', async (c) => {
      const { user } = await readBody(c, signInForm);
      return signInWithCookie(
        database,
        c,
        await signInWithPassword(database, user.email, user.password),
      );
    })
    .post('/oauth/sessions', async (c) => {
      const assertion = await readBody(c, z.record(z.string(), z.string()));
      return signInWithCookie(database, c, signInWithAssertion(database, assertion));
    })
    .get('/account_statuses', (c) => {
      const user = userByEmail(database, c.req.query('filter[email]') ?? '');
      return c.json({
        data: user ? [{ account_status: { status: emailStatus(database, user) } }] : [],
      });
    })
    .post('/confirmations', async (c) => {
      const { confirmation } = await readBody(
        c,
        z.object({ confirmation: z.object({ token: z.string() }) }),
      );
      const link = openMailedLink(database, 'confirmation', confirmation.token);
      const other = userByEmail(database, link.email);
      if (other && other.id !== link.user_id) {
        refuse('token', 'This email address is already in use.');
      }
      database.mailedLinks.delete(link.id);
      database.users.change(link.user_id, {
        email: link.email,
        unconfirmed_email: null,
        state: 'confirmed',
      });
      return c.json({}, 201);
    })
    .put('/confirmations', async (c) => {
      const { confirmation } = await readBody(c, z.object({ confirmation: z.object({ email }) }));
      const user = userByEmail(database, confirmation.email);
      if (user?.state !== 'unconfirmed') {
        throw new Refusal(400, 'There is no account with this address that awaits confirmation.');
      }
      mailConfirmation(database, user, user.email);
      return c.json({});
    })
    .post('/passwords', async (c) => {
      const { user: typed } = await readBody(c, z.object({ user: z.object({ email }) }));
      const user = userByEmail(database, typed.email);
      if (user) {
        const token = mailLink(database, 'password', user, user.email);
        sendMail(database, {
          to: user.email,
          subject: 'Choose a new password',
          text: `Dear ${user.first_name}, with this link you can choose a new password.`,
          link: `/password/${token}`,
        });
      }
      return c.json({}, 201);
    })
    .patch('/passwords/:token', async (c) => {
      const body = await readBody(c, z.object({ password: z.object({ password }) }));
      const link = openMailedLink(database, 'password', c.req.param('token'));
      await setPassword(database, link.user_id, body.password.password);
      database.mailedLinks.delete(link.id);
      // Signs out the other devices and keeps the session of this request.
      endSessions(database, link.user_id, sessionOf(database, c));
      // The reset link was sent by mail, so using it also confirms the email address.
      database.users.change(link.user_id, { state: 'confirmed' });
      return c.json({});
    });
