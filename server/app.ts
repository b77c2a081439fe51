import { Hono } from 'hono';
import { secureHeaders } from 'hono/secure-headers';
import { conditional } from './conditional';
import type { SignedIn } from './context';
import { type Controls, controlled } from './controls';
import type { Database } from './database';
import { deviceRoutes } from './devices';
import { inbox } from './mails';
import { oauthAccountRoutes } from './oauthAccounts';
import { Refusal } from './refusal';
import { requireSignIn } from './sessions';
import { signedOutRoutes } from './signedOut';
import { signInProvider } from './signInProvider';
import { NotFound } from './table';
import { tokenRoutes } from './tokens';
import { userRoutes } from './users';

type Options = {
  appScheme?: string;
  /** Only for tests: faults to cause, and a log of the requests. */
  controls?: Controls;
  onChange?: () => void;
};

export function createApp(
  database: Database,
  { appScheme = 'zelvanto', controls, onChange }: Options = {},
) {
  const app = new Hono();
  if (controls) app.use('/api/*', controlled(controls)).use('/oauth/*', controlled(controls));
  // Sign-in pages answer the window that opened them, which the strict opener policy would cut off.
  app.use(secureHeaders({ strictTransportSecurity: false, crossOriginOpenerPolicy: false }));
  app.use(async (c, next) => {
    await next();
    if (c.req.method !== 'GET') onChange?.();
  });

  const signedIn = new Hono<SignedIn>()
    .use(requireSignIn(database))
    .route('/', userRoutes(database))
    .route('/', oauthAccountRoutes(database))
    .route('/', deviceRoutes(database));

  app.use('/api/*', conditional());
  app.route('/api', signedOutRoutes(database));
  app.route('/api', signedIn);
  app.route('/oauth', tokenRoutes(database));
  app.route('/inbox', inbox(database));
  app.route('/sign-in-provider', signInProvider(database, appScheme));

  app.onError((error, c) => {
    if (error instanceof Refusal) {
      return c.json({ message: error.message, errors: error.errors }, error.status);
    }
    if (error instanceof NotFound) return c.json({ message: error.message }, 404);
    console.error(error);
    return c.json({ message: 'The server has failed.' }, 500);
  });
  return app;
}
