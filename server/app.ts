import { Hono } from 'hono';
import { bodyLimit } from 'hono/body-limit';
import { except } from 'hono/combine';
import { secureHeaders } from 'hono/secure-headers';
import { deviceRoutes } from './accounts/devices';
import { friendRoutes, publicProfileRoutes } from './accounts/friends';
import { inbox } from './accounts/mails';
import { oauthAccountRoutes } from './accounts/oauthAccounts';
import { requireSignIn } from './accounts/sessions';
import { signedOutRoutes } from './accounts/signedOut';
import { tokenRoutes } from './accounts/tokens';
import { userRoutes } from './accounts/users';
import { receiveBody } from './http/body';
import { conditional } from './http/conditional';
import type { SignedIn } from './http/context';
import { ownHostsOnly } from './http/ownHostsOnly';
import { Refusal } from './http/refusal';
import { importRoutes } from './lists/imports';
import { invitationRoutes, openInvitationRoutes } from './lists/invitations';
import { listRoutes } from './lists/lists';
import { memberRoutes } from './lists/members';
import { pictureAddresses, pictureRoutes, pictures } from './lists/pictures';
import { splitTemplateRoutes } from './lists/splitTemplates';
import { remoteConfiguration } from './pages/remoteConfiguration';
import { signInProvider } from './pages/signInProvider';
import { webSite } from './pages/webSite';
import { commitmentRoutes } from './payables/commitments';
import { directPayableRoutes } from './payables/directPayables';
import { payableRoutes } from './payables/payables';
import { openPaymentRequestRoutes, paymentRequestRoutes } from './payables/paymentRequests';
import { singleRequestRoutes } from './payables/singleRequests';
import { financialAccountRoutes } from './payments/financialAccounts';
import { fundingOptionRoutes } from './payments/fundingOptions';
import { paymentPage } from './payments/paymentPage';
import { openPaymentRoutes, paymentRoutes, providerClock } from './payments/payments';
import { payPalPages } from './payments/payPalPages';
import { reminderRoutes } from './payments/reminders';
import { balanceRoutes } from './settlement/balances';
import { reportPages } from './settlement/report';
import { settleRoutes } from './settlement/settles';
import type { Database } from './store/database';
import { type Controls, controlled } from './testing/controls';
import { testRoutes } from './testing/testControls';
import { categoryRoutes } from './transactions/categories';
import { exchangeRateRoutes } from './transactions/exchangeRates';
import { expenseRoutes } from './transactions/expenses';
import { incomeRoutes } from './transactions/incomes';
import { listItemRoutes } from './transactions/listItems';
import { listPaymentRoutes } from './transactions/listPayments';
import { searchRoutes } from './transactions/search';

const SIGNED_IN_ROUTES = [
  userRoutes,
  oauthAccountRoutes,
  deviceRoutes,
  pictureRoutes,
  listRoutes,
  importRoutes,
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
  financialAccountRoutes,
  paymentRoutes,
  reminderRoutes,
  splitTemplateRoutes,
  payableRoutes,
  commitmentRoutes,
  directPayableRoutes,
  paymentRequestRoutes,
  singleRequestRoutes,
];

const LARGEST_BODY = 10 * 1024 * 1024;

type Options = {
  appScheme?: string;
  /** Only for tests: fault injection and a request log. */
  controls?: Controls;
  onChange?: () => void;
};

export function createApp(
  database: Database,
  { appScheme = 'zelvanto', controls, onChange }: Options = {},
) {
  const app = new Hono();
  app.use(ownHostsOnly);
  if (controls) {
    app.on('ALL', ['/api/*', '/oauth/*'], controlled(database, controls));
    app.route('/test', testRoutes(database, controls));
  }
  // The sign-in popup replies to its opener, which Cross-Origin-Opener-Policy would block.
  app.use(secureHeaders({ strictTransportSecurity: false, crossOriginOpenerPolicy: false }));
  // bodyLimit fails on requests without a body.
  app.use(
    except(
      ({ req }) => !req.header('Content-Length') && !req.header('Transfer-Encoding'),
      bodyLimit({
        maxSize: LARGEST_BODY,
        onError: () => {
          throw new Refusal(413, 'This is too large. Pictures can have up to 10 MB.');
        },
      }),
      receiveBody,
    ),
  );
  app.use(async (c, next) => {
    await next();
    if (c.req.method !== 'GET') onChange?.();
  });

  const signedIn = new Hono<SignedIn>().use(requireSignIn(database));
  for (const routes of SIGNED_IN_ROUTES) signedIn.route('/', routes(database));

  app.use('/api/*', conditional(), pictureAddresses, providerClock(database));
  app.route('/api', signedOutRoutes(database));
  app.route('/api', openInvitationRoutes(database));
  app.route('/api', openPaymentRequestRoutes(database));
  app.route('/api', categoryRoutes());
  app.route('/api', exchangeRateRoutes());
  app.route('/api', publicProfileRoutes(database));
  app.route('/api', fundingOptionRoutes(database));
  app.route('/api', openPaymentRoutes(database));
  app.route('/api', signedIn);
  app.all('/api/*', () => {
    throw new Refusal(404, 'There is no such route.');
  });
  app.route('/oauth', tokenRoutes(database));
  app.route('/inbox', inbox(database));
  app.route('/pictures', pictures(database));
  app.route('/sign-in-provider', signInProvider(database, appScheme));
  app.route('/payment-page', paymentPage(database, appScheme));
  app.route('/paypal', payPalPages(database, appScheme));
  app.route('/reports', reportPages(database));
  app.route('/web-site', webSite());
  app.route('/account/delete', webSite());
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
