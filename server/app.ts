import { Hono } from 'hono';
import { bodyLimit } from 'hono/body-limit';
import { secureHeaders } from 'hono/secure-headers';
import { balanceRoutes } from './balances';
import { categoryRoutes } from './categories';
import { conditional } from './conditional';
import type { SignedIn } from './context';
import { type Controls, controlled } from './controls';
import type { Database } from './database';
import { deviceRoutes } from './devices';
import { exchangeRateRoutes } from './exchangeRates';
import { expenseRoutes } from './expenses';
import { friendRoutes } from './friends';
import { incomeRoutes } from './incomes';
import { invitationRoutes, openInvitationRoutes } from './invitations';
import { listItemRoutes } from './listItems';
import { listPaymentRoutes } from './listPayments';
import { listRoutes } from './lists';
import { inbox } from './mails';
import { memberRoutes } from './members';
import { oauthAccountRoutes } from './oauthAccounts';
import { payableRoutes } from './payables';
import { paymentPage } from './paymentPage';
import { pictureAddresses, pictureRoutes, pictures } from './pictures';
import { Refusal } from './refusal';
import { remoteConfiguration } from './remoteConfiguration';
import { searchRoutes } from './search';
import { requireSignIn } from './sessions';
import { settleRoutes } from './settles';
import { signedOutRoutes } from './signedOut';
import { signInProvider } from './signInProvider';
import { splitTemplateRoutes } from './splitTemplates';
import { testRoutes } from './testControls';
import { tokenRoutes } from './tokens';
import { userRoutes } from './users';
import { webSite } from './webSite';

const SIGNED_IN_ROUTES = [
  userRoutes,
  oauthAccountRoutes,
  deviceRoutes,
  pictureRoutes,
  listRoutes,
  memberRoutes,
  invitationRoutes,
  friendRoutes,
  listItemRoutes,
  expenseRoutes,
  incomeRoutes,
  listPaymentRoutes,
  searchRoutes,
  balanceRoutes,
  settleRoutes,
  splitTemplateRoutes,
  payableRoutes,
];

const LARGEST_BODY = 10 * 1024 * 1024;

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
  if (controls) {
    app.on('ALL', ['/api/*', '/oauth/*'], controlled(database, controls));
    app.route('/test', testRoutes(database, controls));
  }
  // Sign-in pages answer the window that opened them, which the strict opener policy would cut off.
  app.use(secureHeaders({ strictTransportSecurity: false, crossOriginOpenerPolicy: false }));
  // A DELETE has no body, and the limiter fails on requests without one.
  app.on(
    ['POST', 'PUT', 'PATCH'],
    '*',
    bodyLimit({
      maxSize: LARGEST_BODY,
      onError: () => {
        throw new Refusal(413, 'This is too large. Pictures can have up to 10 MB.');
      },
    }),
  );
  app.use(async (c, next) => {
    await next();
    if (c.req.method !== 'GET') onChange?.();
  });

  const signedIn = new Hono<SignedIn>().use(requireSignIn(database));
  for (const routes of SIGNED_IN_ROUTES) signedIn.route('/', routes(database));

  app.use('/api/*', conditional(), pictureAddresses);
  app.route('/api', signedOutRoutes(database));
  app.route('/api', openInvitationRoutes(database));
  app.route('/api', categoryRoutes());
  app.route('/api', exchangeRateRoutes());
  app.route('/api', signedIn);
  app.all('/api/*', () => {
    throw new Refusal(404, 'There is no such route.');
  });
  app.route('/oauth', tokenRoutes(database));
  app.route('/inbox', inbox(database));
  app.route('/pictures', pictures(database));
  app.route('/sign-in-provider', signInProvider(database, appScheme));
  app.route('/payment-page', paymentPage(appScheme));
  app.route('/web-site', webSite());
  app.route('/', remoteConfiguration());

  app.onError((error, c) => {
    if (error instanceof Refusal) {
      return c.json({ message: error.message, errors: error.errors }, error.status);
    }
    console.error(error);
    return c.json({ message: 'The server has failed.' }, 500);
  });
  return app;
}
