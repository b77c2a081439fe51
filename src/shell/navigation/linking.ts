import {
  findFocusedRoute,
  getActionFromState as getDefaultAction,
  getPathFromState as getDefaultPath,
  getStateFromPath as getDefaultState,
  type LinkingOptions,
  StackActions,
  TabActions,
} from '@react-navigation/native';
import { kebabCase } from 'es-toolkit/string';
import { Linking } from 'react-native';
import {
  supportedDeeplinkDomains,
  supportedDeeplinkProtocols,
  supportedDeeplinkSubDomains,
} from '@/api/configuration';
import { decodePayShareUrl, PayShareUrlType } from '@/payables/payShareUrl';
import { decode } from '@/payments/urlPayload';
import { getLaunchUrl } from '@/platform/links/launchUrl';
import { isFormOpen, navigationRef } from '../routing/navigationRef';
import { type AppParams, CreateListStartView } from '../routing/screenParams';

type Options = LinkingOptions<AppParams>;
type Table = NonNullable<Options['config']>;
type GetStateFromPath = NonNullable<Options['getStateFromPath']>;
type GetActionFromState = NonNullable<Options['getActionFromState']>;
type GetPathFromState = NonNullable<Options['getPathFromState']>;

export const generateDeeplinkUrls = () =>
  supportedDeeplinkProtocols.flatMap((protocol) =>
    supportedDeeplinkDomains.flatMap((domain) => [
      `${protocol}://${domain}`,
      ...supportedDeeplinkSubDomains.map((subDomain) => `${protocol}://${subDomain}.${domain}`),
    ]),
  );

const parse = {
  /** Below zero for a payment that failed or was cancelled. */
  orderStatusId: (text: string) => (/^-?\d/.test(text) ? Number.parseInt(text, 10) : undefined),
};

const DAMAGED_LINK = '/damaged-link';

const SIGNED_IN: Table = {
  initialRouteName: 'SignedIn',
  screens: {
    CommitmentDetail: {
      path: '/lists/:listId/settlements/:settleId/commitments/:commitmentId',
      parse,
    },
    SettlementOverviewModal: '/lists/:listId/settlements/:settlementId',
    JoinList: '/:language/lists/:listInviteToken',
    PaymentRequestDetail: { path: '/payment_requests/:paymentRequestId', parse },
    DamagedLink: DAMAGED_LINK,
    InvitationEmail: '/invitations/:listInviteToken/accept',
    InvitationList: '/list_invitations/:listInviteToken',
    FinancialAccountVerified: '/financial_accounts/bank',
    PaymentMethods: '/financial_accounts',
    PayPal: '/paypal_status/:id',
    NewPassword: '/password/:validationToken',
    DirectPay: {
      screens: {
        Detail: { path: '/direct_payables/:directPayableId', parse },
        Pay: '/qr/pay/user/:userId',
      },
    },
    Transaction: {
      screens: {
        ListPaymentTransaction: { path: '/lists/:listId/payments/:listPaymentId', parse },
      },
    },
    SinglePaymentRequest: {
      screens: {
        SinglePaymentRequestDetail: {
          path: '/single_payment_requests/:singlePaymentRequestId',
          parse,
        },
        SinglePayableDetail: {
          path: '/single_payment_requests/:singlePaymentRequestId/single_payables/:singlePayableId',
          parse,
        },
      },
    },
    CreateList: {
      screens: {
        Start: {
          path: '/lists/create/:view?',
          parse: {
            view: (text: string) =>
              text === 'import' ? CreateListStartView.Import : CreateListStartView.CreateList,
          },
        },
      },
    },
    SignedIn: { screens: { Account: '/confirm/email/:confirmToken' } },
  },
};

const SIGNED_OUT: Table = {
  initialRouteName: 'SignedOut',
  screens: {
    PaymentRequestDetail: { path: '/payment_requests/:paymentRequestId', parse },
    DamagedLink: DAMAGED_LINK,
    InvitationList: {
      path: '/list_invitations/:listInviteToken',
      alias: ['/:language/lists/:listInviteToken'],
    },
    InvitationEmail: '/invitations/:listInviteToken/accept',
    SignedOut: {
      // Puts Login under the linked screen, so that an expired link still has a way back.
      initialRouteName: 'Login',
      screens: {
        NewPassword: '/password/:validationToken',
        Login: '/confirm/email/:confirmToken',
      },
    },
  },
};

export const getStateFromPath: GetStateFromPath = (path, table) =>
  getDefaultState(resolvePath(path), table);

/** The path to follow after the sign-in, if the link leads somewhere only then. */
export function pathAfterSignIn(link: string) {
  const screenIn = (table: Table) => {
    const state = getStateFromPath(link, table);
    return state && findFocusedRoute(state)?.name;
  };
  const shown = screenIn(SIGNED_OUT);
  // A payment request shows without a sign-in, but is paid after it.
  const isWaiting = shown === undefined || shown === 'PaymentRequestDetail';
  return isWaiting && screenIn(SIGNED_IN) ? resolvePath(link) : undefined;
}

/** Rewrites pay links and the return URLs of payment and bank pages to paths of the tables. */
function resolvePath(path: string) {
  const query = new URLSearchParams(path.split('?')[1]);

  if (path.startsWith('/pay/')) {
    const [type, id] = decodePayShareUrl(path);
    if (type === PayShareUrlType.SinglePaymentRequest) return `/single_payment_requests/${id}`;
    return DAMAGED_LINK;
  }
  if (path.startsWith('/payments/status')) return finishPath(query) ?? DAMAGED_LINK;
  if (path.startsWith('/financial_accounts/bank')) {
    if (query.get('payment_method') === 'generic') return '/financial_accounts';
    if (query.get('payment_method') === 'paypal') return '/paypal_status/connect';
  }
  return path;
}

/** The path of the payment's `finishUrl`, plus the order id and status from the payment page. */
function finishPath(query: URLSearchParams) {
  try {
    const { finishUrl } = JSON.parse(decode(query.get('intentData') ?? ''));
    const { pathname, searchParams } = new URL(finishUrl);
    for (const name of ['orderId', 'orderStatusId']) {
      const value = query.get(name);
      if (value !== null) searchParams.set(name, value);
    }
    return `${pathname}?${searchParams}`;
  } catch {
    // The link comes from outside and can be malformed.
    return undefined;
  }
}

/**
 * A link to a transaction or a payee gets a navigator of its own, unless that one is in front. By
 * default it would take over an open one, and move what was typed to another list or person. It
 * would also close forms to go back to a navigator beneath them.
 */
const getActionFromState: GetActionFromState = (state, table) => {
  const action = getDefaultAction(state, table);
  if (action?.type !== 'NAVIGATE') return action;
  const { name, params } = action.payload;
  const linked = findFocusedRoute(state);
  const id = idOf(linked);
  const isElsewhere = id !== undefined && id !== idOf(navigationRef.getCurrentRoute());
  const { routes = [] } = navigationRef.getRootState() ?? {};
  const open = routes.findLastIndex((route) => route.name === name);
  if (!isElsewhere && !isFormOpen(open + 1)) return action;
  const opening =
    linked && name === 'SignedIn'
      ? // The tabs can't open above a form. Beneath it, the account tab confirms an email address too.
        { ...TabActions.jumpTo(linked.name, linked.params), target: routes[0]?.state?.key }
      : StackActions.push(name, params);
  // The container dispatches any action, although its type allows only NAVIGATE and RESET.
  return opening as never;
};

/** The transaction or the payee of a screen. */
function idOf({ params = {} }: { params?: object } = {}) {
  const { listPaymentId, userId }: { listPaymentId?: string; userId?: string } = params;
  return listPaymentId ?? userId;
}

/**
 * The URL in the browser's address bar: the screen's deep link, if it has one. Other screens show
 * only their name, which keeps their route params out of the browser's history.
 */
export const getPathFromState: GetPathFromState = (state, table) => {
  const route = findFocusedRoute(state) ?? { name: '' };
  const link = getDefaultPath(state, table).replace(/\?.*/, '');
  const linked = getDefaultState(link, table);
  if (linked && isSameScreen(findFocusedRoute(linked), route)) return link;

  const isStart = state.routes[state.index ?? 0]?.name === 'SignedIn' || route.name === 'Home';
  return isStart ? '/' : `/${kebabCase(route.name)}`;
};

type Screen = ReturnType<typeof findFocusedRoute>;

function isSameScreen(linked: Screen, { name, params }: NonNullable<Screen>) {
  const actual = new Map(Object.entries(params ?? {}));
  return (
    linked?.name === name &&
    Object.entries(linked.params ?? {}).every(([key, value]) => actual.get(key) === value)
  );
}

/**
 * `onSignedOutLink` is called with every link that is opened while signed out, so that it can be
 * followed after the sign-in.
 */
export const getAppLinking = (
  isSignedIn: boolean,
  onSignedOutLink?: (link: string) => void,
): Options => ({
  prefixes: generateDeeplinkUrls(),
  config: isSignedIn ? SIGNED_IN : SIGNED_OUT,
  getStateFromPath(link, table) {
    if (!isSignedIn) onSignedOutLink?.(link);
    return getStateFromPath(link, table);
  },
  getActionFromState,
  getPathFromState,
  getInitialURL: getLaunchUrl,
  subscribe(listener) {
    // Some mail programs write an "&" of the link as "&amp;".
    const open = ({ url }: { url: string }) => listener(url.replaceAll('amp;', ''));
    const subscription = Linking.addEventListener('url', open);
    return () => subscription.remove();
  },
});
