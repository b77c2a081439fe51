/*
 * Checks which screen a path opens and which address a screen gets, by calling the linking
 * functions directly, without a rendered app. Paths go through `getStateFromPath` with the
 * signed-in or signed-out table, and `follow` reduces the resulting state to route names and
 * params that the case tables can compare. The address bar is tested the other way round, with
 * small hand-made states passed to `getPathFromState`.
 */
import { findFocusedRoute, type NavigationState } from '@react-navigation/native';
import { encodePayShareUrl, PayShareUrlType } from '@/payables/payShareUrl';
import { encode } from '@/payments/urlPayload';
import { generateDeeplinkUrls, getAppLinking, getPathFromState, getStateFromPath } from './linking';

const ID = '0f8fad5b-d9cb-469f-a165-70867728950e';

/**
 * Takes only the `config` of the linking options, so the callback for signed-out links plays no
 * part. The result is undefined when no path in the table matches.
 */
const open = (path: string, isSignedIn = true) =>
  getStateFromPath(path, getAppLinking(isSignedIn).config);

/** The route names from the root to the linked screen, and that screen's params. */
function follow(path: string, isSignedIn = true) {
  const names: string[] = [];
  let state = open(path, isSignedIn);
  // Has to be read before the loop, which walks `state` down until it is undefined.
  const params = state && findFocusedRoute(state)?.params;
  while (state) {
    // The last route is the one on top. For `/password/abc` signed out, Login lies under
    // NewPassword and is left out of the names.
    const route = state.routes.at(-1);
    names.push(route?.name ?? '');
    state = route?.state as typeof state;
  }
  // The round trip through JSON drops keys whose value is undefined: `orderStatusId=soon` doesn't
  // start with a number, so no `orderStatusId` remains.
  return [names.join(' > '), JSON.parse(JSON.stringify(params ?? {}))];
}

test('deep link prefixes cover both protocols, both domains and their sub-domains', () => {
  expect(generateDeeplinkUrls()).toEqual([
    'https://zelvanto.example',
    'https://links.zelvanto.example',
    'https://app.zelvanto.example',
    'https://international.zelvanto.example',
    'https://links.international.zelvanto.example',
    'https://app.international.zelvanto.example',
    'zelvanto://zelvanto.example',
    'zelvanto://links.zelvanto.example',
    'zelvanto://app.zelvanto.example',
    'zelvanto://international.zelvanto.example',
    'zelvanto://links.international.zelvanto.example',
    'zelvanto://app.international.zelvanto.example',
  ]);
});

// Params without a parser stay text, such as `paymentId: '9'` beside `orderStatusId: 50`. The bank
// rows differ by query alone: `payment_method=paypal` is rewritten to `/paypal_status/connect`,
// which makes `connect` the `id`.
test.each([
  [
    '/lists/1/settlements/2/commitments/3?orderStatusId=50&paymentId=9',
    'CommitmentDetail',
    { listId: '1', settleId: '2', commitmentId: '3', orderStatusId: 50, paymentId: '9' },
  ],
  ['/lists/1/settlements/2', 'SettlementOverviewModal', { listId: '1', settlementId: '2' }],
  ['/nl/lists/abc', 'JoinList', { language: 'nl', listInviteToken: 'abc' }],
  ['/payment_requests/1', 'PaymentRequestDetail', { paymentRequestId: '1' }],
  ['/invitations/abc/accept', 'InvitationEmail', { listInviteToken: 'abc' }],
  ['/list_invitations/abc', 'InvitationList', { listInviteToken: 'abc' }],
  ['/financial_accounts', 'PaymentMethods', {}],
  ['/financial_accounts/bank?state=ok', 'FinancialAccountVerified', { state: 'ok' }],
  ['/financial_accounts/bank?payment_method=generic', 'PaymentMethods', {}],
  ['/financial_accounts/bank?payment_method=paypal', 'PayPal', { id: 'connect' }],
  ['/password/abc', 'NewPassword', { validationToken: 'abc' }],
  ['/direct_payables/1', 'DirectPay > Detail', { directPayableId: '1' }],
  ['/qr/pay/user/1', 'DirectPay > Pay', { userId: '1' }],
  [
    '/lists/1/payments/2?orderStatusId=-5',
    'Transaction > ListPaymentTransaction',
    { listId: '1', listPaymentId: '2', orderStatusId: -5 },
  ],
  [
    '/single_payment_requests/1?orderStatusId=soon',
    'SinglePaymentRequest > SinglePaymentRequestDetail',
    { singlePaymentRequestId: '1' },
  ],
  [
    '/single_payment_requests/1/single_payables/2',
    'SinglePaymentRequest > SinglePayableDetail',
    { singlePaymentRequestId: '1', singlePayableId: '2' },
  ],
  ['/lists/create', 'CreateList > Start', {}],
  ['/lists/create/import', 'CreateList > Start', { view: 1 }],
  ['/lists/create/anything', 'CreateList > Start', { view: 0 }],
  ['/confirm/email/abc', 'SignedIn > Account', { confirmToken: 'abc' }],
  [
    encodePayShareUrl(PayShareUrlType.SinglePaymentRequest, ID, 'en'),
    'SinglePaymentRequest > SinglePaymentRequestDetail',
    { singlePaymentRequestId: ID },
  ],
  ['/pay/5/abc?lang=en', 'DamagedLink', {}],
  ['/payments/status?intentData=broken', 'DamagedLink', {}],
  ['/unknown', '', {}],
])('%s opens %s', (path, names, params) => {
  expect(follow(path)).toEqual([names, params]);
});

// The same link can lead elsewhere here: `/nl/lists/abc` reaches InvitationList through its alias
// and keeps the language. PaymentMethods is not in the signed-out table, so its path gives no
// state and an empty name.
test.each([
  ['/payment_requests/1', 'PaymentRequestDetail', { paymentRequestId: '1' }],
  ['/list_invitations/abc', 'InvitationList', { listInviteToken: 'abc' }],
  ['/nl/lists/abc', 'InvitationList', { language: 'nl', listInviteToken: 'abc' }],
  ['/invitations/abc/accept', 'InvitationEmail', { listInviteToken: 'abc' }],
  ['/password/abc', 'SignedOut > NewPassword', { validationToken: 'abc' }],
  ['/confirm/email/abc', 'SignedOut > Login', { confirmToken: 'abc' }],
  ['/financial_accounts', '', {}],
])('%s opens %s when signed out', (path, names, params) => {
  expect(follow(path, false)).toEqual([names, params]);
});

test('going back from a linked screen leads to the first screen', () => {
  // SignedIn comes from the table's `initialRouteName`. Without that, nothing would lie beneath
  // the linked screen.
  expect(open('/payment_requests/1')?.routes.map(({ name }) => name)).toEqual([
    'SignedIn',
    'PaymentRequestDetail',
  ]);
});

describe('the return from a payment page', () => {
  // `finishUrl` already holds an `orderId`, so that the tests can tell a replaced value (`8`) from
  // a kept one (`old`).
  const intentData = encode(
    JSON.stringify({
      finishUrl: 'zelvanto://app.zelvanto.example/payment_requests/1?paymentId=7&orderId=old',
    }),
  );
  // `query` is appended after `intentData`, so it must be empty or start with `&`.
  const returned = (query: string) => follow(`/payments/status?intentData=${intentData}${query}`);

  test('opens the payable with the order status', () => {
    expect(returned('&orderId=8&orderStatusId=-2')).toEqual([
      'PaymentRequestDetail',
      { paymentRequestId: '1', paymentId: '7', orderId: '8', orderStatusId: -2 },
    ]);
  });

  test('omits order params that the return URL lacks', () => {
    expect(returned('')).toEqual([
      'PaymentRequestDetail',
      { paymentRequestId: '1', paymentId: '7', orderId: 'old' },
    ]);
  });
});

describe('the address bar', () => {
  // `index: 1` puts the second route in front, so callers pass two. The cast covers the fields
  // that a real state also has.
  const addressOf = (...routes: object[]) =>
    getPathFromState({ routes, index: 1 } as NavigationState, getAppLinking(true).config);

  // PaymentRequestDetail loses `orderStatusId` because the query is cut off, and still counts as
  // linked because `paymentRequestId` matches. ListInfo has no path in the table, so its name is
  // shown in kebab case, without the `id`.
  test.each([
    ['the tabs', { name: 'SignedIn', state: { routes: [{ name: 'Account' }] } }, '/'],
    ['a screen with a link', { name: 'PaymentMethods' }, '/financial_accounts'],
    [
      'a screen with a link and more to know',
      { name: 'PaymentRequestDetail', params: { paymentRequestId: '1', orderStatusId: 50 } },
      '/payment_requests/1',
    ],
    ['a screen without a link', { name: 'ListInfo', params: { id: '1' } }, '/list-info'],
  ])('shows %s', (_, route, address) => {
    expect(addressOf({ name: 'SignedIn' }, route)).toBe(address);
  });
});
