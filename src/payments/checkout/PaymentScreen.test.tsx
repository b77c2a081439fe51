import { CommonActions } from '@react-navigation/native';
import type { Records } from '@server/store/database';
import {
  euros,
  makeBankAccount,
  makeList,
  makeListPayment,
  makeMemberOf,
  makePaymentRequest,
  makePayPalAccount,
  makeUser,
} from '@server/store/records';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import type { User } from '@/api/records/users';
import { openUrl } from '@/platform/links/openUrl';
import { showPlatformAlert } from '@/platform/views/alert';
import { dispatchToRootStack, navigationRef } from '@/shell/routing/navigationRef';
import type { PaymentMethodRoute } from '@/shell/routing/routes';
import { lastAlert, pressAlertButton } from '@/testing/alerts';
import { openApp } from '@/testing/openApp';

type Accounts = (noor: User, ben: User) => Records['financialAccounts'];

const withBank: Accounts = (_, ben) => [makeBankAccount(ben)];
const withPayPal: Accounts = (noor, ben) => [makePayPalAccount(noor), makePayPalAccount(ben)];

/** Noor is asked to pay Ben $10.90. */
async function start(accounts: Accounts) {
  jest.mocked(showPlatformAlert).mockClear();
  jest.mocked(openUrl).mockClear();
  const list = makeList();
  const noor = makeUser();
  const ben = makeUser({ first_name: 'Ben' });
  const [payer, beneficiary] = [makeMemberOf(list, noor), makeMemberOf(list, ben)];
  const transfer = makeListPayment({
    list_id: list.id,
    payer_id: payer.id,
    beneficiary_id: beneficiary.id,
    state: 'unpaid',
    amount: euros(1000),
    source_amount: { fractional: 1090, currency: 'USD' },
  });
  const request = makePaymentRequest({ payable: { list_payment: { id: transfer.id } } });
  const app = await openApp({
    user: noor,
    users: [ben],
    lists: [list],
    members: [payer, beneficiary],
    listPayments: [transfer],
    paymentRequests: [request],
    financialAccounts: accounts(noor, ben),
  });
  const open = (method: PaymentMethodRoute) =>
    dispatchToRootStack(
      CommonActions.navigate('Payment', {
        screen: method,
        params: { paymentRequestId: request.id },
      }),
    );
  return { ...app, ben, open };
}

const button = (name: string | RegExp) => screen.findByRole('button', { name });
const rootRoutes = () => navigationRef.getRootState()?.routes.map(({ name }) => name);
const expectClosed = () => waitFor(() => expect(rootRoutes()).toEqual(['SignedIn']));
/** Waits until the app has asked for nothing for a moment. */
async function expectQuiet({ requests }: { requests: unknown[] }) {
  let count = -1;
  while (count !== requests.length) {
    count = requests.length;
    await new Promise((resolve) => setTimeout(resolve, 300));
  }
}
const expectAlert = (title: string) => waitFor(() => expect(lastAlert().title).toBe(title));

test('a payment that could not be prepared offers a retry, and is not called cancelled', async () => {
  const { server, open } = await start(withBank);
  server.faults.push({ method: 'POST', path: '/api/', status: 500 });
  open('Ideal');
  const retry = await button('Tap to retry');
  expect(screen.queryByText('Your payment was cancelled.')).toBeNull();
  fireEvent.press(retry);
  await button('Pay with your bank');
});

test("a double press opens the bank's page once, and closes the payment", async () => {
  const { server, store, open } = await start(withBank);
  open('Bancontact');
  const pay = await button('Pay with your bank');
  expect(screen.getByText('NL••INGB••••••1234')).toBeOnTheScreen();
  expect(screen.getByText(/USD\s10\.90 = EUR\s10\.00/)).toBeOnTheScreen();
  expect(screen.getByText('Ben receives')).toBeOnTheScreen();

  fireEvent.press(pay);
  fireEvent.press(pay);
  await expectClosed();
  const payments = server.payments.where();
  expect(payments).toMatchObject([{ payment_type: 'bancontact' }]);
  expect(jest.mocked(openUrl).mock.calls).toEqual([[payments[0]?.payment_url]]);
  expect(store.getState().localSettings.lastUsedBankType).toBe('bancontact');
});

test("a bank's page that can't be opened gives a toast as the payment closes", async () => {
  const { open } = await start(withBank);
  open('Ideal');
  jest.mocked(openUrl).mockRejectedValueOnce(new Error('No browser'));
  fireEvent.press(await button('Pay with your bank'));
  await screen.findByText(/Something went wrong/);
  await expectClosed();
});

test('after a lost response to the capture, the next press opens the same payment', async () => {
  const { server, open } = await start(withBank);
  open('Ideal');
  server.faults.push({ method: 'POST', path: '/api/payments/', drop: 'answer' });
  fireEvent.press(await button('Pay with your bank'));
  await screen.findByText("Can't establish connection.");

  await waitFor(async () => expect(await button('Pay with your bank')).toBeEnabled());
  fireEvent.press(await button('Pay with your bank'));
  await expectClosed();
  expect(server.payments.where().map(({ payment_url }) => [payment_url])).toEqual(
    jest.mocked(openUrl).mock.calls,
  );
});

test('a beneficiary without a bank account can be reminded', async () => {
  const { server, ben, open } = await start(() => []);
  open('Ideal');
  await expectAlert("Can't pay member");
  pressAlertButton('Ok');
  await screen.findByText('Request sent to Ben');
  expect(server.mails.where()).toMatchObject([
    { to: ben.email, text: expect.stringContaining('bank account') },
  ]);
  await expectClosed();
});

test.each([
  ["the provider's error", { status: 'error', status_message: 'Closed today' }, 'Closed today'],
  ['an unreadable status', { status: null }, 'Something went wrong'],
])('%s is shown, and closes the payment', async (_, ideal, message) => {
  const { server, open } = await start(withBank);
  const body = { funding_options: { ideal } };
  server.faults.push({ path: '/api/funding_options', status: 200, body });
  open('Ideal');
  await expectAlert('Oops...');
  expect(lastAlert().message).toContain(message);
  pressAlertButton('OK');
  await expectClosed();
});

test('PayPal pays from the chosen source and goes on to the payable', async () => {
  const { server, open } = await start(withPayPal);
  open('PayPal');
  fireEvent.press(await button('PayPal balance'));
  fireEvent.press(await screen.findByRole('radio', { name: /Visa ···· 4242/ }));
  await screen.findByText('€10.35');

  fireEvent.press(await button('Send money now'));
  await waitFor(() => expect(rootRoutes()).toEqual(['SignedIn', 'PaymentRequestDetail']));
  const [payment] = server.payments.where();
  expect(navigationRef.getCurrentRoute()?.params).toMatchObject({ paymentId: payment?.id });
  const card = server.fundingOptions.where().at(-1)?.id ?? '';
  expect(server.requests.filter(({ body }) => body.includes(card))).toHaveLength(1);
  expect(openUrl).not.toHaveBeenCalled();
});

test.each([
  ['Connect now', ['SignedIn', 'PayPal']],
  ['Cancel', ['SignedIn']],
])('after "%s", a payer without PayPal sees %s', async (answer, routes) => {
  const { open } = await start((_, ben) => [makePayPalAccount(ben)]);
  open('PayPal');
  await expectAlert('No PayPal account connected.');
  pressAlertButton(answer);
  await waitFor(() => expect(rootRoutes()).toEqual(routes));
});

test('a payment that was cancelled under another screen closes at the return to it', async () => {
  const { open } = await start((_, ben) => [makePayPalAccount(ben)]);
  open('PayPal');
  await expectAlert('No PayPal account connected.');
  navigationRef.navigate('PaymentMethods');
  pressAlertButton('Cancel');
  await waitFor(() => expect(rootRoutes()).toEqual(['SignedIn', 'Payment', 'PaymentMethods']));
  navigationRef.goBack();
  await expectClosed();
});

test('a beneficiary without PayPal closes the payment and can be reminded', async () => {
  const { open } = await start((noor) => [makePayPalAccount(noor)]);
  open('PayPal');
  await expectAlert("Can't pay member");
  expect(lastAlert().message).toMatch(/Ben .* PayPal account/);
  await expectClosed();
});

test('a refusal that arrives under another screen is shown at the return to the payment', async () => {
  const { server, open } = await start((noor) => [makePayPalAccount(noor)]);
  server.faults.push({ method: 'POST', path: '/api/', delayMs: 500 });
  open('PayPal');
  await waitFor(() => expect(server.faults).toEqual([]));
  navigationRef.navigate('PaymentMethods');
  await waitFor(() => expect(server.requests.filter(({ status }) => !status)).toEqual([]));
  await expectQuiet(server);
  expect(showPlatformAlert).not.toHaveBeenCalled();
  navigationRef.goBack();
  await expectAlert("Can't pay member");
  await expectClosed();
});

describe('a payment that is closed while it is sent', () => {
  const CANCELLED = 'The payment was cancelled.';
  const PROCESSING = 'Your payment is being processed.';
  /** The path of the request that is under way then. */
  const PREPARATION = '/api/payment_requests/';
  const CAPTURE = '/api/payments/';

  test.each([
    ['PayPal', 'Send money now', PREPARATION, CANCELLED, 'unpaid'],
    ['PayPal', 'Send money now', CAPTURE, PROCESSING, 'processing'],
    ['Ideal', 'Pay with your bank', CAPTURE, CANCELLED, 'unpaid'],
  ] as const)('%s: "%s" at %s tells at once: %s', async (method, name, path, message, state) => {
    const { server, open } = await start(method === 'PayPal' ? withPayPal : withBank);
    open(method);
    const pay = await button(name);
    server.faults.push({ method: 'POST', path, delayMs: 1500 });
    fireEvent.press(pay);
    await waitFor(() => expect(server.faults).toEqual([]));
    const request = server.requests.findLast((one) => one.path.startsWith(path));
    navigationRef.goBack();
    await screen.findByText(message);
    expect(request?.status).toBeNull();

    await waitFor(() => expect(request?.status).toBeTruthy());
    await expectQuiet(server);
    expect(server.payments.where()).toMatchObject([{ state }]);
    expect(openUrl).not.toHaveBeenCalled();
    expect(rootRoutes()).toEqual(['SignedIn']);
    expect(screen.getByText(message)).toBeOnTheScreen();
  });

  test('a retry counts as sent until the first try is known to have failed', async () => {
    const { server, open } = await start(withPayPal);
    open('PayPal');
    const pay = await button('Send money now');
    server.faults.push(
      { method: 'POST', path: CAPTURE, drop: 'request' },
      { method: 'GET', path: CAPTURE, status: 503 },
    );
    fireEvent.press(pay);
    await screen.findByText("Can't establish connection.");
    server.faults.push({ method: 'GET', path: CAPTURE, delayMs: 1000 });
    fireEvent.press(await button('Send money now'));
    await waitFor(() => expect(server.faults).toEqual([]));
    navigationRef.goBack();
    await screen.findByText(PROCESSING);
    await screen.findByText(CANCELLED);
    expect(server.payments.where()).toMatchObject([{ state: 'unpaid' }]);
  });

  test('a capture that is refused after that is not kept quiet', async () => {
    const { server, open } = await start(withPayPal);
    open('PayPal');
    const pay = await button('Send money now');
    const body = { message: 'Your balance is too low.' };
    server.faults.push({ method: 'POST', path: CAPTURE, delayMs: 500, status: 422, body });
    fireEvent.press(pay);
    await waitFor(() => expect(server.faults).toEqual([]));
    navigationRef.goBack();
    await screen.findByText(PROCESSING);
    await screen.findByText('Your balance is too low.');
  });
});

test('a payment that was made beneath another screen shows at the return to it', async () => {
  const { server, open } = await start(withPayPal);
  open('PayPal');
  const pay = await button('Send money now');
  server.faults.push({ method: 'POST', path: '/api/payment_requests/', delayMs: 500 });
  fireEvent.press(pay);
  await waitFor(() => expect(server.faults).toEqual([]));
  navigationRef.navigate('PaymentMethods');
  await waitFor(() => expect(server.payments.where()).toMatchObject([{ state: 'processing' }]));
  await expectQuiet(server);
  expect(rootRoutes()).toEqual(['SignedIn', 'Payment', 'PaymentMethods']);
  navigationRef.goBack();
  await waitFor(() => expect(rootRoutes()).toEqual(['SignedIn', 'PaymentRequestDetail']));
});
