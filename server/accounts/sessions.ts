import { randomBytes } from 'node:crypto';
import type { Context } from 'hono';
import { getCookie } from 'hono/cookie';
import { createMiddleware } from 'hono/factory';
import type { SignedIn } from '../http/context';
import { Refusal } from '../http/refusal';
import type { Database } from '../store/database';
import type { Session } from '../store/rows';
import { now } from '../store/time';

const LIFETIME = 2 * 60 * 60;

export const randomToken = () => randomBytes(32).toString('base64url');

export const startSession = (
  database: Database,
  userId: string,
  { replaces = null, lifetime = LIFETIME }: { replaces?: string | null; lifetime?: number } = {},
) =>
  database.sessions.put({
    id: randomToken(),
    user_id: userId,
    refresh_token: randomToken(),
    expires_at: now() + lifetime,
    replaces,
  });

export const tokenAnswer = ({ id, refresh_token }: Session) => ({
  access_token: id,
  refresh_token,
  token_type: 'Bearer',
  expires_in: LIFETIME,
});

export function renewSession(database: Database, refreshToken?: string) {
  const [session] = database.sessions.where((row) => row.refresh_token === refreshToken);
  if (!session) return undefined;
  for (const unused of database.sessions.where(({ replaces }) => replaces === session.id)) {
    database.sessions.delete(unused.id);
  }
  return startSession(database, session.user_id, { replaces: session.id });
}

export function endSession(database: Database, session: Session) {
  database.sessions.delete(session.id);
  if (session.replaces) database.sessions.delete(session.replaces);
}

export function endSessions(database: Database, userId: string, except?: Session) {
  for (const session of database.sessions.where(({ user_id }) => user_id === userId)) {
    if (session !== except) database.sessions.delete(session.id);
  }
}

export function sessionOf(database: Database, c: Context) {
  const token = c.req.header('Authorization')?.replace(/^Bearer /, '') ?? getCookie(c, 'session');
  const session = database.sessions.find(token ?? '');
  return session && session.expires_at > now() ? session : undefined;
}

/** For routes that also serve visitors. An expired token is refused, so that the app renews it. */
export function visitorOf(database: Database, c: Context) {
  const session = sessionOf(database, c);
  if (session) return database.users.get(session.user_id);
  if (c.req.header('Authorization')?.startsWith('Bearer '))
    throw new Refusal(401, 'Please sign in.');
  return undefined;
}

export const requireSignIn = (database: Database) =>
  createMiddleware<SignedIn>(async (c, next) => {
    const session = sessionOf(database, c);
    if (!session) throw new Refusal(401, 'Please sign in.');

    // A refresh response can get lost, so the old tokens stay valid until the new ones are used.
    if (session.replaces) {
      database.sessions.delete(session.replaces);
      session.replaces = null;
    }
    c.set('session', session);
    c.set('user', database.users.get(session.user_id));
    await next();
  });
