import { randomUUID } from 'node:crypto';
import { Hono } from 'hono';
import { z } from 'zod';
import type { OAuthAccount } from '@/api/records/users';
import { readBody } from '../http/body';
import type { SignedIn } from '../http/context';
import { Refusal, refuse } from '../http/refusal';
import type { Database } from '../store/database';
import { makeUser } from '../store/records';
import type { ConnectedAccount, Identity } from '../store/rows';
import { now } from '../store/time';
import { addPerson, knowsPassword, letIn, userByEmail } from './accounts';
import { refuseSignIn } from './signInErrors';

function readIdentity(database: Database, assertion: Record<string, string>) {
  const identity = database.identities.find(assertion.id_token ?? '');
  if (!identity || identity.provider !== assertion.provider || identity.expires_at <= now()) {
    throw new Refusal(422, 'This sign-in is no longer valid.');
  }
  return {
    ...identity,
    first_name: assertion.first_name ?? identity.first_name,
    last_name: assertion.last_name ?? identity.last_name,
  };
}

const findConnected = (
  database: Database,
  { provider, email }: Pick<Identity, 'provider' | 'email'>,
) =>
  database.connectedAccounts.where(
    (account) => account.provider === provider && account.email === email,
  )[0];

const connect = (database: Database, userId: string, { provider, email }: Identity) =>
  database.connectedAccounts.put({ id: randomUUID(), user_id: userId, provider, email });

export function signInWithAssertion(database: Database, assertion: Record<string, string>) {
  const identity = readIdentity(database, assertion);
  const connected = findConnected(database, identity);
  if (connected) return letIn(database, database.users.get(connected.user_id));
  if (assertion.register !== 'true') refuseSignIn('sign_in_error_login_no_account');

  const { email, first_name, last_name } = identity;
  if (!email) refuseSignIn('sign_in_error_register_email_missing');
  if (!first_name || !last_name) refuseSignIn('sign_in_error_register_name_missing');
  if (userByEmail(database, email)) {
    throw new Refusal(422, 'There is an account with this address. Sign in with its password.');
  }
  const user = addPerson(
    database,
    makeUser({
      payment_onboarding_times_viewed: 0,
      email,
      first_name,
      last_name,
      subscribed_for_updates: assertion.subscribed_for_updates === 'true',
      created_at: now(),
      updated_at: now(),
    }),
    null,
  );
  connect(database, user.id, identity);
  return user;
}

const toOAuthAccount = ({ id, provider, email }: ConnectedAccount): OAuthAccount => ({
  oauth_account: { id, provider, profile_data: { email } },
});

export const oauthAccountRoutes = (database: Database) =>
  new Hono<SignedIn>()
    .get('/oauth_accounts', (c) => {
      const accounts = database.connectedAccounts.where(({ user_id }) => user_id === c.var.user.id);
      return c.json({ data: accounts.map(toOAuthAccount) });
    })
    .post('/oauth_accounts', async (c) => {
      const { oauth_account } = await readBody(
        c,
        z.object({ oauth_account: z.record(z.string(), z.string()) }),
      );
      const identity = readIdentity(database, oauth_account);
      if (findConnected(database, identity)) refuseSignIn('account_already_connected');
      return c.json(toOAuthAccount(connect(database, c.var.user.id, identity)), 201);
    })
    .patch('/oauth_accounts/:id', async (c) => {
      const { password } = await readBody(c, z.object({ password: z.string() }));
      const account = database.connectedAccounts.get(c.req.param('id'));
      if (account.user_id !== c.var.user.id) throw new Refusal(404, 'There is no such account.');
      if (!(await knowsPassword(database, c.var.user.id, password))) {
        refuse('password', 'This password is not correct.');
      }
      database.connectedAccounts.delete(account.id);
      return c.json(toOAuthAccount(account));
    });
