import { type Context, Hono } from 'hono';
import { readForm } from '../http/body';
import { Refusal } from '../http/refusal';
import type { Database } from '../store/database';
import { signInWithPassword } from './accounts';
import { signInWithAssertion } from './oauthAccounts';
import { endSession, renewSession, startSession, tokenAnswer } from './sessions';

const oauthError = (c: Context, error: string, description: string, state = {}) =>
  c.json({ error, error_description: description, state }, 400);

export const tokenRoutes = (database: Database) =>
  new Hono()
    .post('/token', async (c) => {
      if (!c.req.header('Authorization')?.startsWith('Basic ')) {
        return oauthError(c, 'invalid_client', 'The client id is missing.');
      }
      const form = await readForm(c);
      try {
        const session =
          form.grant_type === 'refresh_token'
            ? renewSession(database, form.refresh_token)
            : startSession(database, (await signIn(database, form)).id);
        if (!session) return oauthError(c, 'invalid_grant', 'The sign-in has ended.');
        return c.json(tokenAnswer(session));
      } catch (error) {
        if (!(error instanceof Refusal)) throw error;
        const { message, errors } = error;
        return oauthError(c, 'invalid_request', message, { error: { message, errors } });
      }
    })
    .post('/revoke', async (c) => {
      const { token } = await readForm(c);
      for (const session of database.sessions.where((row) => row.refresh_token === token)) {
        endSession(database, session);
      }
      return c.json({});
    });

function signIn(database: Database, form: Record<string, string>) {
  if (form.grant_type === 'password') {
    return signInWithPassword(database, form.username ?? '', form.password ?? '');
  }
  if (form.grant_type === 'assertion') return signInWithAssertion(database, form);
  throw new Refusal(400, 'This way of signing in is unknown.');
}
