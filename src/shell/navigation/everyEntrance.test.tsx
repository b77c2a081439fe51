import { StackActions } from '@react-navigation/native';
import { DEMO_SIGN_IN, fillWithHousehold } from '@server/demo/household';
import { idOf } from '@server/demo/idOf';
import { PEOPLE } from '@server/demo/people';
import { emptyDatabase, type Records } from '@server/store/database';
import { makeList, makeMemberOf } from '@server/store/records';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Linking, TextInput } from 'react-native';
import { encodePayShareUrl, PayShareUrlType } from '@/payables/payShareUrl';
import { encode } from '@/payments/urlPayload';
import { messaging } from '@/platform/services/push';
import type { PushData } from '@/platform/services/push.web';
import { updateUser } from '@/state/slices/user';
import { openApp } from '@/testing/openApp';
import { storeTokenOf } from '@/testing/startApp';
import { watchCrashReports } from '@/testing/watchCrashReports';
import { dispatchToRootStack, navigationRef } from '../routing/navigationRef';

jest.setTimeout(60_000);

const SITE = 'https://links.zelvanto.example';
const HOME = idOf('Canal Street 12');
const LISBON = idOf('Lisbon');
const TRANSFER = idOf('Lisbon', 'Cash for the market');
const SUSHI = idOf('Sushi night');

const demo = emptyDatabase();
/** The demo's random ids. The tables name them as `{settle}`, since they exist only later. */
let ids: Record<string, string | undefined>;

const withIds = (text: string) => text.replace(/\{(\w+)\}/g, (_, name) => ids[name] ?? name);

beforeAll(async () => {
  await fillWithHousehold(demo);
  const chess = demo.lists.put(makeList({ name: 'Chess club' }));
  demo.members.put(makeMemberOf(chess, demo.users.get(idOf(PEOPLE.mila.email))));
  const invitation = { list_id: chess.id, member_id: null, email: null, expires_at: null };
  demo.invitations.put({ id: 'chess', ...invitation });

  const settle = demo.settles.where(({ list_id }) => list_id === HOME).at(-1)?.id;
  const { id: expense } = demo.expenses.change(
    demo.expenses.where(({ list_id }) => list_id === HOME).at(-1)?.id ?? '',
    { name: 'Light bulbs' },
  );
  const { id: income } = demo.incomes.change(
    demo.incomes.where(({ list_id }) => list_id === HOME).at(-1)?.id ?? '',
    { name: 'Sold the sofa' },
  );
  ids = {
    settle,
    expense,
    income,
    commitment: demo.commitments.where((row) => row.settle?.settle.id === settle)[0]?.id,
    request: demo.paymentRequests.where()[0]?.id,
    share: demo.singlePayables.where((row) => row.single_payment_request_id === SUSHI)[1]?.id,
  };
});

const openDemo = (isSignedIn = true) =>
  openApp({
    ...(JSON.parse(JSON.stringify(demo)) as Records),
    user: isSignedIn ? demo.users.get(idOf(DEMO_SIGN_IN.email)) : null,
  });

function receiveLink(path: string) {
  const url = SITE + withIds(path);
  act(() => {
    for (const [, listener] of jest.mocked(Linking.addEventListener).mock.calls) listener({ url });
  });
}

const openMessage = (data: PushData) =>
  act(async () =>
    jest
      .mocked(messaging.onNotificationOpenedApp)
      .mock.lastCall?.[0]({ data: JSON.parse(withIds(JSON.stringify(data))) }),
  );

const openScreens = () => navigationRef.getRootState()?.routes.map(({ key }) => key);
const screenInFront = () => navigationRef.getCurrentRoute()?.name;

/** Covered screens are hidden from the query, so the text is that of the screen in front. */
const shows = (name: string, text: RegExp) =>
  waitFor(() => {
    expect(screenInFront()).toBe(name);
    expect(screen.queryAllByText(text).length).toBeGreaterThan(0);
  });

let crashReports: () => unknown[];
beforeEach(() => {
  crashReports = watchCrashReports();
});
afterEach(() => expect(crashReports()).toEqual([]));

const finishUrl = `${SITE}/lists/${LISBON}/payments/${TRANSFER}`;
const paymentReturn = `/payments/status?intentData=${encode(JSON.stringify({ finishUrl }))}`;
const payLink = encodePayShareUrl(PayShareUrlType.SinglePaymentRequest, SUSHI, 'en');

const COMMITMENT = /Canal Street 12/;
const REQUEST = /Your share of the flights/;

const LINKS: [path: string, name: string, text: RegExp][] = [
  [`/lists/${HOME}/settlements/{settle}/commitments/{commitment}`, 'CommitmentDetail', COMMITMENT],
  [`/lists/${HOME}/settlements/{settle}`, 'SettlementOverviewModal', /You owe/],
  ['/nl/lists/chess', 'JoinList', /Chess club/],
  ['/payment_requests/{request}', 'PaymentRequestDetail', REQUEST],
  ['/invitations/chess/accept', 'JoinList', /Chess club/],
  ['/list_invitations/chess', 'JoinList', /Chess club/],
  ['/financial_accounts/bank', 'FinancialAccountVerified', /ASNB/],
  ['/financial_accounts', 'PaymentMethods', /PayPal/],
  ['/paypal_status/connect', 'PayPal', /PayPal/],
  ['/password/token', 'NewPassword', /password/i],
  [`/direct_payables/${idOf('direct payment')}`, 'Detail', /€/],
  [`/qr/pay/user/${idOf(PEOPLE.mila.email)}`, 'Pay', /Mila/],
  [`/lists/${LISBON}/payments/${TRANSFER}`, 'ListPaymentTransaction', /Cash for the market/],
  [`/single_payment_requests/${SUSHI}`, 'SinglePaymentRequestDetail', /Sushi night/],
  [`/single_payment_requests/${SUSHI}/single_payables/{share}`, 'SinglePayableDetail', /21\.75/],
  ['/lists/create', 'Start', /Currency/],
  ['/lists/create/import', 'Start', /CSV/],
  ['/confirm/email/token', 'Account', /Robin/],
  [payLink, 'SinglePaymentRequestDetail', /Sushi night/],
  [paymentReturn, 'ListPaymentTransaction', /Cash for the market/],
];

test.each(LINKS)('signed in, the link %s opens %s', async (path, name, text) => {
  jest.mocked(Linking.getInitialURL).mockResolvedValueOnce(SITE + withIds(path));
  await openDemo();
  await shows(name, text);
});

test.each([
  ['/payment_requests/{request}', 'PaymentRequestDetail', REQUEST],
  ['/nl/lists/chess', 'Invitation', /Chess club/],
  ['/list_invitations/chess', 'Invitation', /Chess club/],
  ['/invitations/chess/accept', 'Invitation', /Chess club/],
  ['/password/token', 'NewPassword', /password/i],
  ['/confirm/email/token', 'Login', /Log in/],
])('signed out, the link %s opens %s', async (path, name, text) => {
  jest.mocked(Linking.getInitialURL).mockResolvedValueOnce(SITE + withIds(path));
  await openDemo(false);
  await shows(name, text);
});

test.each([
  [payLink, 'SinglePaymentRequestDetail', /Sushi night/],
  ['/payment_requests/{request}', 'PaymentRequestDetail', REQUEST],
  [`/lists/${HOME}/settlements/{settle}`, 'SettlementOverviewModal', /You owe/],
  // A bank can lead back to a browser where the payer isn't signed in.
  [
    '/payment_requests/{request}?paymentId=1&orderStatusId=-1',
    'PaymentRequestDetail',
    /^Cancelled$/,
  ],
  [`/qr/pay/user/${idOf(PEOPLE.mila.email)}`, 'Pay', /Mila/],
  ['/financial_accounts', 'PaymentMethods', /PayPal/],
  ['/lists/create', 'Start', /Currency/],
  ['/unknown', 'List', /Canal Street 12/],
])('the link %s from before the sign-in opens %s after it', async (path, name, text) => {
  jest.mocked(Linking.getInitialURL).mockResolvedValueOnce(SITE + withIds(path));
  const { server, store } = await openDemo(false);
  const robin = server.users.get(idOf(DEMO_SIGN_IN.email));
  await storeTokenOf(server, robin);
  store.dispatch(updateUser(robin));
  await waitFor(() => expect(store.getState().listInvite).toEqual({ token: null }));
  await shows(name, text);
});

const inHome = { action: 'create', list_id: HOME };
const settled = { ...inHome, settle_id: '{settle}' };
const transfer = { action: 'create', list_id: LISBON, list_payment_id: TRANSFER };
const accountReminder = { action: 'couple_bank_account' };

const MESSAGES: [resource: string, name: string, data: PushData, text: RegExp][] = [
  ['payment_request', 'PaymentRequestDetail', { payment_request_id: '{request}' }, REQUEST],
  [
    'payment',
    'CommitmentDetail',
    { ...settled, payable_type: 'commitment', payable_id: '{commitment}' },
    COMMITMENT,
  ],
  [
    'payment',
    'ListPaymentTransaction',
    { ...transfer, payable_type: 'list_payment', payable_id: TRANSFER },
    /Cash for the market/,
  ],
  ['expense', 'ExpenseTransaction', { ...inHome, expense_id: '{expense}' }, /Light bulbs/],
  ['income', 'IncomeTransaction', { ...inHome, income_id: '{income}' }, /Sold the sofa/],
  ['recurring_task', 'ListPaymentTransaction', transfer, /Cash for the market/],
  ['commitment', 'CommitmentDetail', { ...settled, commitment_id: '{commitment}' }, COMMITMENT],
  ['settlement', 'SettlementOverviewModal', settled, /You owe/],
  ['invitation', 'JoinList', { action: 'create', invitation_token: 'chess' }, /Chess club/],
  ['invitation', 'transactions', { ...inHome, action: 'accepted' }, /Light bulbs/],
  ['personal_reminder', 'PayPal', { ...accountReminder, payment_method: 'paypal' }, /PayPal/],
  [
    'personal_reminder',
    'PaymentMethods',
    { ...accountReminder, payment_method: 'generic' },
    /PayPal/,
  ],
  ['personal_reminder', 'FinancialAccountsModal', accountReminder, /ASNB/],
  [
    'weekly_reminder',
    'CommitmentDetail',
    { ...settled, action: 'unpaid_commitments', commitment_id: '{commitment}' },
    COMMITMENT,
  ],
  ['weekly_reminder', 'all', { action: 'unpaid_commitments' }, /Sushi night/],
  ['member', 'transactions', { ...inHome, action: 'delete' }, /Light bulbs/],
  [
    'single_payment_request',
    'SinglePaymentRequestDetail',
    { single_payment_request_id: SUSHI, single_payable_id: '{share}' },
    /Sushi night/,
  ],
];

test.each(MESSAGES)(
  'a push message of the kind %s opens %s',
  async (resource, name, data, text) => {
    await openDemo();
    await openMessage({ resource, ...data });
    await shows(name, text);
  },
);

/** Types into the first text field of a screen that opens above the list. */
async function fillIn(name: string, params: object) {
  act(() => dispatchToRootStack(StackActions.push('List', { id: HOME })));
  act(() => dispatchToRootStack(StackActions.push(name, params)));
  await waitFor(() => expect(screen.UNSAFE_queryAllByType(TextInput)).not.toEqual([]));
  const [field] = screen.UNSAFE_getAllByType(TextInput);
  if (field) fireEvent.changeText(field, 'Candles');
}

const typedText = () => screen.findByDisplayValue('Candles');
const joined = { ...inHome, resource: 'invitation', action: 'accepted' };

const startExpense = () => fillIn('Transaction', { listId: HOME, screen: 'CreateTransaction' });

test('no link and no message closes a half-typed expense', async () => {
  const { server } = await openDemo();
  await startExpense();
  const before = openScreens();
  const entrances = [
    ...LINKS.map(([path, name, text]) => ({ enter: () => receiveLink(path), name, text })),
    ...MESSAGES.map(([resource, name, data, text]) => {
      return { enter: () => openMessage({ resource, ...data }), name, text };
    }),
  ];
  for (const { enter, name, text } of entrances) {
    await enter();
    // The others are tabs, which can't open above a form.
    if (name !== 'Account' && name !== 'all') {
      await shows(name, text);
      act(() => navigationRef.goBack());
    }
    expect(await typedText()).toBeVisible();
    expect(openScreens()).toEqual(before);
  }
  // The account tab has confirmed the email address all the same.
  expect(server.requests.map(({ path }) => path)).toContain('/api/confirmations');
});

test.each([
  ['AddListMember', { listId: HOME }],
  ['AddListMembers', { listId: HOME }],
  ['CreateGroup', { listId: HOME }],
  ['EditList', { listId: HOME }],
  ['ChangeNameCity', {}],
  ['CreateList', { screen: 'Start' }],
])('a message about the list beneath opens above the form %s', async (name, params) => {
  await openDemo();
  await fillIn(name, params);
  await openMessage(joined);
  await openMessage(joined);
  await shows('transactions', /Light bulbs/);
  act(() => navigationRef.goBack());
  expect(await typedText()).toBeVisible();
});

test.each([
  ['a search', 'ListSearch', { listId: HOME }],
  ['the choice of a payee', 'DirectPay', { screen: 'ChooseBeneficiary' }],
])('a reminder of open debts leaves %s for the payments tab', async (_, name, params) => {
  await openDemo();
  await fillIn(name, params);
  await openMessage({ resource: 'weekly_reminder', action: 'unpaid_commitments' });
  await shows('all', /Sushi night/);
});

test('a message about something that is gone leads back to the half-typed expense', async () => {
  await openDemo();
  await startExpense();
  await openMessage({ resource: 'payment_request', payment_request_id: 'gone' });
  await screen.findByText('The resource you requested does not exist');
  expect(await typedText()).toBeVisible();
});

test('a message about the list beneath goes back to it from a transaction', async () => {
  await openDemo();
  act(() => dispatchToRootStack(StackActions.push('List', { id: HOME })));
  const before = openScreens();
  await openMessage({ ...inHome, resource: 'expense', expense_id: '{expense}' });
  await shows('ExpenseTransaction', /Light bulbs/);
  await openMessage(joined);
  await waitFor(() => expect(openScreens()).toEqual(before));
});

test('a link to a payee leaves the payment to somebody else as it is', async () => {
  await openDemo();
  const payTo = (person: keyof typeof PEOPLE) => `/qr/pay/user/${idOf(PEOPLE[person].email)}`;
  receiveLink(payTo('mila'));
  await shows('Pay', /Mila/);
  fireEvent.changeText(await screen.findByPlaceholderText(/message/), 'Candles');
  receiveLink(payTo('mila'));
  expect(openScreens()).toHaveLength(2);

  receiveLink(payTo('noah'));
  await shows('Pay', /Noah/);
  act(() => navigationRef.goBack());
  await shows('Pay', /Mila/);
  expect(await typedText()).toBeVisible();
});

test('the return from a payment page stays on the open money transfer', async () => {
  await openDemo();
  await openMessage({ resource: 'expense', ...transfer });
  await shows('ListPaymentTransaction', /Cash for the market/);
  receiveLink(`${paymentReturn}&orderStatusId=-2`);
  expect(navigationRef.getRootState()?.routes).toHaveLength(2);
  expect(navigationRef.getCurrentRoute()?.params).toMatchObject({ orderStatusId: -2 });
});

test("after a sign-out, a push message does not open the account's screens", async () => {
  await openDemo(false);
  await openMessage({ resource: 'settlement', ...settled });
  await openMessage({ resource: 'payment_request', payment_request_id: '{request}' });
  await shows('PaymentRequestDetail', REQUEST);
  expect(navigationRef.getRootState()?.routes).toHaveLength(2);
});
