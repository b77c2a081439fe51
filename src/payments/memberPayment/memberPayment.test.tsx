import { settleList } from '@server/settlement/settleList';
import {
  euros,
  makeBankAccount,
  makeExpense,
  makeList,
  makeListPayment,
  makeMember,
  makeMemberOf,
  makePayPalAccount,
  makeUser,
  splitEqually,
} from '@server/store/records';
import type { Fault } from '@server/testing/controls';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { apiClient } from '@/api/apiClient';
import { ListItemSortType } from '@/api/entities/enumerations';
import { getListInfoThunk } from '@/lists/thunks';
import { selectListPaymentItemById } from '@/payables/selectors';
import { analytics } from '@/platform/services/analytics';
import { showPlatformAlert } from '@/platform/views/alert';
import { navigationRef } from '@/shell/routing/navigationRef';
import type { MemberPaymentParams } from '@/shell/routing/screenParams';
import { lastAlert, pressAlertButton } from '@/testing/alerts';
import { openApp } from '@/testing/openApp';
import { setRates } from '@/testing/setRates';
import { getListItemsThunk } from '@/transactions/listItemPages';

const ana = makeUser();
const ben = makeUser();
const trip = makeList({ id: 'trip' });
const members = [
  makeMemberOf(trip, ana, { id: 'ana', nickname: 'Ana' }),
  makeMember({ list_id: trip.id, id: 'dirk', nickname: 'Dirk' }),
  makeMember({ list_id: trip.id, id: 'cleo', nickname: 'Cleo' }),
  makeMemberOf(trip, ben, { id: 'ben', nickname: 'Ben' }),
];
const owes = (payed_by_id: string, fractional: number) =>
  makeExpense({
    list_id: trip.id,
    payed_by_id,
    amount: euros(fractional),
    source_amount: euros(fractional),
    shares: splitEqually(euros(fractional), ['ana']),
  });

const SORTERS = [ListItemSortType.PayedOn];

type FormName = 'CreatePayment' | 'CreatePaymentRequest';

async function openForm(
  name: FormName,
  params: Partial<MemberPaymentParams> = {},
  { hasBank = true } = {},
) {
  const { server, store } = await openApp({
    user: ana,
    users: [ben],
    lists: [trip],
    members,
    expenses: [owes('ben', 600), owes('cleo', 250)],
    financialAccounts: (hasBank ? [ana, ben] : [ben]).flatMap((one) => [
      makeBankAccount(one),
      makePayPalAccount(one),
    ]),
  });
  navigationRef.navigate('MemberProfilePayment', {
    screen: name,
    params: { listId: trip.id, memberId: 'ben', ...params },
  });
  return { server, store };
}

async function openFormAnew(
  name: FormName = 'CreatePayment',
  params: Partial<MemberPaymentParams> = {},
) {
  navigationRef.goBack();
  await waitFor(() => expect(rootRoutes()).toEqual(['SignedIn']));
  navigationRef.navigate('MemberProfilePayment', {
    screen: name,
    params: { listId: trip.id, memberId: 'ben', ...params },
  });
}

/** Waits until the button can be pressed. */
async function press(name: string, times = 1) {
  const button = await screen.findByRole('button', { name, disabled: false });
  for (let count = 0; count < times; count++) fireEvent.press(button);
}
const amountField = () => screen.findByLabelText('Amount');
const typeAmount = async (text: string) => fireEvent.changeText(await amountField(), text);
const expectAmount = (text: string) => screen.findByDisplayValue(text);
async function chooseCurrency(currency: string) {
  await amountField();
  navigationRef.setParams({ currency });
  await screen.findByRole('button', { name: `Currency: ${currency}` });
}
const pickMember = async (name: string) =>
  fireEvent.press(await screen.findByRole('radio', { name }));
/** The first request fetches the missing list, the second refreshes it as the form opens. */
const untilListIsFresh = ({ requests }: Awaited<ReturnType<typeof openForm>>['server']) =>
  waitFor(() => {
    const answered = requests.filter(({ path, status }) => path === '/api/lists/trip' && status);
    expect(answered).toHaveLength(2);
  });
const expectScreen = (name: string) =>
  waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe(name));
const rootRoutes = () => navigationRef.getRootState()?.routes.map(({ name }) => name);

test('a suggested amount goes with its debt, if the list was settled before the form opened', async () => {
  const { server } = await openForm('CreatePayment', { enableMemberPicker: true });
  await expectAmount('6.00');
  settleList(server, trip.id);
  await openFormAnew('CreatePayment', { enableMemberPicker: true });
  await expectAmount('6.00');
  await screen.findByText('Balances');
  expect(screen.getByLabelText('Amount')).toHaveDisplayValue('');
});

test('the suggested amount follows the picked member and the currency', async () => {
  const { store } = await openForm('CreatePayment', { enableMemberPicker: true });
  await expectAmount('6.00');
  await setRates(store, { JPY: '200' });

  await press('Pay to: Ben');
  const rows = await screen.findAllByRole('radio', { name: /^(Ben|Cleo|Dirk)$/ });
  screen.getByRole('radio', { name: 'Ben', checked: true });
  ['Ben', 'Cleo', 'Dirk'].forEach((name, index) => {
    expect(rows[index]).toHaveTextContent(name, { exact: false });
  });
  await pickMember('Cleo');
  await expectAmount('2.50');

  await press('Pay to: Cleo');
  await pickMember('Dirk');
  await screen.findByRole('button', { name: 'Pay to: Dirk' });
  await expectAmount('2.50');

  await press('Pay to: Dirk');
  await pickMember('Ben');
  await chooseCurrency('JPY');
  await expectAmount('1200');
});

test('a typed amount keeps its number in another currency', async () => {
  const { store } = await openForm('CreatePayment', { enableMemberPicker: true });
  await expectAmount('6.00');
  await setRates(store, { JPY: '200' });
  await typeAmount('12.50');
  fireEvent(await amountField(), 'blur');
  await chooseCurrency('JPY');
  await expectAmount('13');
  await chooseCurrency('EUR');
  await expectAmount('12.50');
});

test('decimals that were typed before the currency was chosen are kept', async () => {
  const { server } = await openForm('CreatePaymentRequest', { currency: 'JPY' });
  await typeAmount('245.50');
  fireEvent(await amountField(), 'blur');
  await expectAmount('245');
  await chooseCurrency('EUR');
  await expectAmount('245.50');
  await press('Mark as paid');
  await waitFor(() =>
    expect(server.listPayments.where()).toMatchObject([{ amount: euros(24_550) }]),
  );
});

test.each([
  ['before the press', true],
  ['from a refusal', false],
])('a typed amount keeps its currency if the app learns of a new one %s', async (_, isKnown) => {
  const { server, store } = await openForm('CreatePayment');
  await setRates(store, { JPY: '200' });
  await typeAmount('5');
  await untilListIsFresh(server);
  // The lists tab would fetch the new currency too.
  server.faults.push({ path: '/api/lists?', status: 503, times: 99 });
  server.lists.change('trip', { currency: 'JPY' });
  if (isKnown) {
    await store.dispatch(getListInfoThunk('trip', ana.id));
    await waitFor(() => expect(screen.queryByText('Balances after payment')).toBeNull());
  } else {
    await press('Mark as paid');
    await screen.findByText('This list is kept in JPY.');
  }
  await press('Mark as paid');
  await expectScreen('ListPaymentTransaction');
  expect(server.listPayments.where()).toMatchObject([
    { source_amount: euros(500), amount: { fractional: 1000, currency: 'JPY' } },
  ]);
});

test('a suggested amount in the earlier currency of the list does not pass for one in the new', async () => {
  const { server, store } = await openForm('CreatePayment', { enableMemberPicker: true });
  await setRates(store, { JPY: '200' });
  await expectAmount('6.00');
  await untilListIsFresh(server);
  server.faults.push({ path: '/api/lists/trip/balance', status: 503, times: 99 });
  server.lists.change('trip', { currency: 'JPY' });
  await store.dispatch(getListInfoThunk('trip', ana.id));
  await waitFor(() => expect(screen.getByLabelText('Amount')).toHaveDisplayValue(''));
});

test('the form stays when its member is removed from the list', async () => {
  const { server, store } = await openForm('CreatePayment');
  await typeAmount('5');
  server.members.change('ben', { deleted_at: 1 });
  await store.dispatch(getListInfoThunk('trip', ana.id));
  await expectAmount('5');
});

test.each([
  ['CreatePayment', /7\.50/, /5\.00/],
  ['CreatePaymentRequest', /9\.50/, /7\.00/],
] as const)('%s shows both balances after the payment', async (name, own, other) => {
  await openForm(name);
  await screen.findByText('Balances');
  expect(screen.getByRole('button', { name: 'Mark as paid' })).toBeDisabled();
  await typeAmount('1');
  await screen.findByText('Balances after payment');
  expect(screen.getByText(own)).toHaveTextContent(/-/);
  expect(screen.getByText(other)).not.toHaveTextContent(/-/);
});

test('without an exchange rate the present balances show, and nothing is sent', async () => {
  const { server } = await openForm('CreatePayment');
  server.faults.push({ path: '/api/exchange_rates', status: 400, times: 9 });
  await chooseCurrency('USD');
  await typeAmount('10');
  await press('Mark as paid');
  await waitFor(() => expect(lastAlert().message).toMatch(/connect/i));
  expect(screen.getByText(/8\.50/)).toBeOnTheScreen();
  expect(screen.getByText(/6\.00/)).toBeOnTheScreen();
  expect(server.listPayments.size).toBe(0);
});

test('Pay hands the typed and the exchanged amount to the chosen method', async () => {
  const { server, store } = await openForm('CreatePayment');
  await setRates(store, { USD: '1.25' });
  await chooseCurrency('USD');
  await typeAmount('10');
  await press('Pay');
  await press('Bancontact');
  await expectScreen('Bancontact');
  expect(navigationRef.getCurrentRoute()?.params).toMatchObject({
    payerMemberId: 'ana',
    beneficiaryMemberId: 'ben',
    sourceFractional: 1000,
    sourceCurrency: 'USD',
    targetFractional: 800,
    targetCurrency: 'EUR',
    exchangeRate: 0.8,
  });
  expect(rootRoutes()).toEqual(['SignedIn', 'Payment']);
  expect(server.listPayments.size).toBe(0);
});

test('a member without an account can be marked as paid, but not paid', async () => {
  const logEvent = jest.spyOn(analytics, 'logEvent');
  const { server } = await openForm('CreatePayment', { memberId: 'cleo' });
  await typeAmount('2.50');
  await press('Pay');
  await press('iDEAL');
  await waitFor(() => expect(lastAlert().message).toMatch(/anonymous member/));

  await press('Mark as paid', 2);
  await expectScreen('ListPaymentTransaction');
  expect(server.listPayments.where()).toMatchObject([
    { state: 'marked', payer_id: 'ana', beneficiary_id: 'cleo', amount: euros(250) },
  ]);
  expect(logEvent).toHaveBeenCalledWith(
    'list_payment_add',
    expect.objectContaining({ amount: 250 }),
  );
});

test.each([
  ['a negative amount', 'CreatePaymentRequest', 'Send request', 'EUR', '-5'],
  ['a negative amount', 'CreatePayment', 'Pay', 'EUR', '-5'],
  ['less than a cent', 'CreatePaymentRequest', 'Mark as paid', 'JPY', '1'],
] as const)('%s is refused by %s, %s', async (_, name, button, currency, amount) => {
  const { server, store } = await openForm(name);
  await setRates(store, { JPY: '1000' });
  await chooseCurrency(currency);
  await typeAmount(amount);
  // The lists tab fetches the accounts once after the sign-in.
  await waitFor(() =>
    expect(server.requests.some(({ path }) => /financial/.test(path))).toBe(true),
  );
  server.requests.length = 0;
  await press(button);
  await screen.findByText(/€\s?0\.01/);
  expect(server.requests.filter(({ path }) => /list_payments|financial/.test(path))).toEqual([]);
});

test('a user who can not receive money is led to the payment methods', async () => {
  const { server } = await openForm('CreatePaymentRequest', {}, { hasBank: false });
  await typeAmount('5');
  await press('Send request');
  const { buttons } = await waitFor(lastAlert);
  pressAlertButton(buttons.at(-1)?.text ?? '');
  await waitFor(() => expect(rootRoutes()).toEqual(['SignedIn', 'PaymentMethods']));
  expect(server.listPayments.size).toBe(0);
});

test('a member who can not be fetched closes the form', async () => {
  const { server } = await openForm('CreatePayment', { memberId: 'nobody' });
  await waitFor(() => expect(server.requests.map(({ status }) => status)).toContain(404));
  await waitFor(() => expect(rootRoutes()).toEqual(['SignedIn']));
});

const TRANSFER = '/api/lists/trip/list_payments';
const REQUEST = '/api/list_payments/';
/** After a failure the app looks for what was created. */
const NO_LOOK: Fault = { method: 'GET', path: '/api/list_payments/', status: 503 };

/** The server makes the transfer, but the app doesn't learn of it. */
async function pressWithoutAnswer(
  { faults }: Awaited<ReturnType<typeof openForm>>['server'],
  button: string,
  amount: string,
  path = TRANSFER,
) {
  faults.push({ method: 'POST', path, drop: 'answer' }, { ...NO_LOOK });
  await typeAmount(amount);
  await press(button);
  await screen.findByText(/establish connection/);
}

describe.each([
  ['a lost request', { drop: 'request' }],
  ['a lost response', { drop: 'answer' }],
  ['a server fault', { status: 503 }],
] as const)('after %s', (_, fault) => {
  test.each([
    ['Send request', TRANSFER, 'Send request', 'unpaid'],
    ['Send request', REQUEST, 'Send request', 'unpaid'],
    ['Send request', TRANSFER, 'Mark as paid', 'marked'],
    ['Send request', REQUEST, 'Mark as paid', 'marked'],
    ['Mark as paid', TRANSFER, 'Mark as paid', 'marked'],
  ])('of "%s" at %s, "%s" leaves one transfer', async (first, path, second, state) => {
    const { server } = await openForm('CreatePaymentRequest');
    server.faults.push({ method: 'POST', path, ...fault }, { ...NO_LOOK });
    await typeAmount('5');
    await press(first);
    await screen.findByText(/establish connection/);

    await press(second);
    await expectScreen(state === 'unpaid' ? 'PaymentRequestDetail' : 'ListPaymentTransaction');
    expect(server.listPayments.where()).toMatchObject([
      { state, payer_id: 'ben', beneficiary_id: 'ana', amount: euros(500) },
    ]);
    if (state === 'unpaid') expect(server.paymentRequests.size).toBe(1);
  });
});

test.each([
  ['Send request', TRANSFER],
  ['Send request', REQUEST],
  ['Mark as paid', TRANSFER],
])('"%s" succeeds although the response from %s is lost', async (button, path) => {
  const { server } = await openForm('CreatePaymentRequest');
  server.faults.push({ method: 'POST', path, drop: 'answer' });
  await typeAmount('5');
  await press(button);
  await screen.findByText(/^(Request sent to Ben|Money transfer created)$/);
  const sent = server.requests.filter((one) => one.method === 'POST' && /list_pay/.test(one.path));
  expect(sent).toHaveLength(button === 'Send request' ? 2 : 1);
});

test('a transfer whose response is lost is found although the server adds fields to its amounts', async () => {
  const { server } = await openForm('CreatePayment');
  const put = server.listPayments.put.bind(server.listPayments);
  jest.spyOn(server.listPayments, 'put').mockImplementation((transfer) => {
    const amount = { ...transfer.amount, formatted: '€5.00' };
    return put({ ...transfer, amount, source_amount: amount });
  });
  server.faults.push({ method: 'POST', path: TRANSFER, drop: 'answer' });
  await typeAmount('5');
  await press('Mark as paid');
  await screen.findByText('Money transfer created');
});

test.each([
  ['Send request', 'unpaid'],
  ['Mark as paid', 'marked'],
])('after an unknown outcome of "%s", another amount corrects it', async (button, state) => {
  const { server } = await openForm('CreatePaymentRequest');
  const path = button === 'Send request' ? REQUEST : TRANSFER;
  await pressWithoutAnswer(server, button, '20', path);

  await typeAmount('25');
  await press(button);
  await expectScreen(state === 'unpaid' ? 'PaymentRequestDetail' : 'ListPaymentTransaction');
  expect(server.listPayments.where()).toMatchObject([
    { state, amount: euros(2500), source_amount: euros(2500) },
  ]);
});

test.each([
  ['CreatePayment', 'Pay to: Ben', { payer_id: 'ana', beneficiary_id: 'cleo' }],
  ['CreatePaymentRequest', 'Request from: Ben', { payer_id: 'cleo', beneficiary_id: 'ana' }],
] as const)(
  'in %s, after an unknown outcome, another member corrects it',
  async (name, memberField, people) => {
    const { server } = await openForm(name, { enableMemberPicker: true });
    await pressWithoutAnswer(server, 'Mark as paid', '20');

    await press(memberField);
    await pickMember('Cleo');
    await typeAmount('20');
    await press('Mark as paid');
    await expectScreen('ListPaymentTransaction');
    expect(server.listPayments.where()).toMatchObject([people]);
  },
);

test('a correction stays that is made while the app looks for a transfer', async () => {
  const { server } = await openForm('CreatePayment');
  server.faults.push(
    { method: 'POST', path: TRANSFER, drop: 'answer' },
    { method: 'GET', path: '/api/list_payments/', delayMs: 500 },
  );
  await typeAmount('20');
  await press('Mark as paid');
  await waitFor(() => expect(server.faults).toEqual([]));
  for (const { id } of server.listPayments.where()) {
    server.listPayments.change(id, { amount: euros(2500), source_amount: euros(2500) });
  }
  await screen.findByText(/establish connection/);
  expect(server.listPayments.where()).toMatchObject([{ amount: euros(2500) }]);
});

test('a form opened anew goes on with a transfer whose response was lost, but only once', async () => {
  const { server } = await openForm('CreatePayment');
  await pressWithoutAnswer(server, 'Mark as paid', '5');

  for (const transfers of [1, 2]) {
    await openFormAnew();
    await typeAmount('5');
    await press('Mark as paid');
    await expectScreen('ListPaymentTransaction');
    expect(server.listPayments.size).toBe(transfers);
  }
});

test('a form opened for another member makes a transfer of its own after a lost response', async () => {
  const { server } = await openForm('CreatePayment');
  await pressWithoutAnswer(server, 'Mark as paid', '5');

  await openFormAnew('CreatePayment', { memberId: 'cleo' });
  await typeAmount('5');
  await press('Mark as paid');
  await expectScreen('ListPaymentTransaction');
  const payees = server.listPayments.where().map(({ beneficiary_id }) => beneficiary_id);
  expect(payees).toEqual(['ben', 'cleo']);
});

test.each([
  ['CreatePayment', 'Mark as paid', TRANSFER, 'ListPaymentTransaction'],
  ['CreatePaymentRequest', 'Send request', REQUEST, 'PaymentRequestDetail'],
] as const)(
  'in %s, "%s" makes a second transfer once the list has shown the first',
  async (name, button, path, outcome) => {
    const { server, store } = await openForm(name);
    await pressWithoutAnswer(server, button, '5', path);
    const openList = (perPage: number) =>
      store.dispatch(getListItemsThunk(1, perPage, false, trip.id, ana.id, SORTERS, 'desc', false));
    await openList(15);
    // By now, a newer transaction has taken its place.
    server.expenses.put({ ...owes('ben', 600), payed_on: '2100-01-01' });
    await openList(1);

    await openFormAnew(name);
    await typeAmount('5');
    await press(button);
    await expectScreen(outcome);
    expect(server.listPayments.size).toBe(2);
  },
);

test('a request that is being sent offers "Back", not "Cancel", and is told after leaving', async () => {
  const { server } = await openForm('CreatePaymentRequest');
  await typeAmount('5');
  await screen.findByText('Cancel');
  server.faults.push({ method: 'POST', path: TRANSFER, delayMs: 500 });
  await press('Send request');
  await waitFor(() => expect(server.faults).toEqual([]));
  expect(screen.queryByText('Cancel')).toBeNull();
  await press('Back');
  await screen.findByText('Request sent to Ben');
  expect(rootRoutes()).toEqual(['SignedIn']);
});

test.each([
  ['CreatePayment', 'Mark as paid', 'Money transfer created'],
  ['CreatePaymentRequest', 'Send request', 'Request sent to Ben'],
] as const)(
  'in %s, a late success of "%s" shows no toast above the next form, where the same press finds it',
  async (name, button, success) => {
    const { server } = await openForm(name);
    await typeAmount('5');
    server.faults.push({ method: 'POST', path: TRANSFER, delayMs: 1500 });
    await press(button);
    await waitFor(() => expect(server.faults).toEqual([]));
    await openFormAnew(name);
    await typeAmount('5');
    await waitFor(() => expect(server.requests.filter(({ status }) => !status)).toEqual([]));
    await new Promise((resolve) => setTimeout(resolve, 300));
    expect(screen.queryByText(success)).toBeNull();

    await press(button);
    await screen.findByText(success);
    expect(server.listPayments.size).toBe(1);
  },
);

test('a transfer that is refused after leaving its form is not kept quiet', async () => {
  const { server } = await openForm('CreatePayment');
  await typeAmount('5');
  const body = { message: 'Invalid', errors: { description: ['This message is refused.'] } };
  server.faults.push({ method: 'POST', path: TRANSFER, delayMs: 500, status: 422, body });
  await press('Mark as paid');
  await waitFor(() => expect(server.faults).toEqual([]));
  await press('Back');
  await screen.findByText('This message is refused.');
});

test('"Cancel" takes back what has not been sent yet', async () => {
  const { server } = await openForm('CreatePayment');
  const path = '/api/exchange_rates';
  server.faults.push({ path, delayMs: 3000, times: 9 });
  await chooseCurrency('USD');
  await typeAmount('5');
  await press('Mark as paid');
  await press('Cancel');
  const isAsked = () => server.requests.some((one) => one.path.startsWith(path) && !one.status);
  expect(isAsked()).toBe(true);
  await waitFor(() => expect(isAsked()).toBe(false));
  await new Promise((resolve) => setTimeout(resolve, 500));
  expect(server.listPayments.size).toBe(0);
});

test.each([
  ['an exchange rate', undefined],
  ['the lack of one', 400],
] as const)('"Pay" opens nothing above another screen after a wait for %s', async (_, status) => {
  const { server } = await openForm('CreatePayment');
  server.faults.push({ path: '/api/exchange_rates', delayMs: 1000, times: 9, status });
  await chooseCurrency('USD');
  await typeAmount('5');
  jest.mocked(showPlatformAlert).mockClear();
  await press('Pay');
  navigationRef.navigate('PaymentMethods');
  await waitFor(() => expect(server.requests.filter((one) => !one.status)).toEqual([]));
  await new Promise((resolve) => setTimeout(resolve, 500));
  expect(showPlatformAlert).not.toHaveBeenCalled();
  expect(screen.queryByText('iDEAL', { includeHiddenElements: true })).toBeNull();
});

test('a form whose transfer was recorded beneath another screen closes at the return to it', async () => {
  const { server } = await openForm('CreatePayment');
  await typeAmount('5');
  server.faults.push({ method: 'POST', path: TRANSFER, delayMs: 500 });
  await press('Mark as paid');
  await waitFor(() => expect(server.faults).toEqual([]));
  navigationRef.navigate('PaymentMethods');
  await screen.findByText('Money transfer created');
  navigationRef.goBack();
  await expectScreen('ListPaymentTransaction');
});

test('marking as paid leaves an unpaid transfer of the same members alone', async () => {
  const { server } = await openForm('CreatePayment');
  const begun = {
    list_id: 'trip',
    payer_id: 'ana',
    beneficiary_id: 'ben',
    state: 'unpaid',
  } as const;
  server.listPayments.put(makeListPayment(begun));
  await typeAmount('5');
  await press('Mark as paid');
  await expectScreen('ListPaymentTransaction');
  expect(server.listPayments.where()).toMatchObject([{ state: 'unpaid' }, { state: 'marked' }]);
});

test('after a payment with an unknown outcome, a new form shows that one first', async () => {
  const { server, store } = await openForm('CreatePayment');
  const pay = async () => {
    await typeAmount('5');
    await press('Pay');
    await press('PayPal');
    await press('Send money now');
  };
  server.faults.push(
    { method: 'POST', path: '/api/payments/', drop: 'answer' },
    { method: 'GET', path: '/api/payments/', status: 503 },
  );
  await pay();
  await screen.findByText(/establish connection/);

  await openFormAnew();
  await pay();
  await expectScreen('ListPaymentTransaction');
  expect(server.listPayments.size).toBe(1);
  expect(server.payments.size).toBe(1);

  // Until then, it can't be told from a second press.
  const [{ id } = { id: '' }] = server.listPayments.where();
  const state = () => selectListPaymentItemById(store.getState(), id)?.list_payment.state;
  await waitFor(() => expect(state()).toBe('paid'), { timeout: 10_000 });
  await openFormAnew();
  await pay();
  await waitFor(() => expect(server.payments.size).toBe(2));
});

test('a payment that the server no longer has does not prevent the same one', async () => {
  const { server } = await openForm('CreatePayment');
  const pay = async () => {
    await typeAmount('5');
    await press('Pay');
    await press('PayPal');
    await press('Send money now');
  };
  await pay();
  await expectScreen('ListPaymentTransaction');
  const [first] = server.payments.where();
  await openFormAnew();
  server.payments.delete(first?.id ?? '');
  await pay();
  await expectScreen('ListPaymentTransaction');
  expect(server.payments.size).toBe(1);
});

test.each(['Pay', 'Mark as paid', 'Send request'])(
  '"%s" opens a settlement that was made since the form opened',
  async (button) => {
    const isRequest = button === 'Send request';
    const { server } = await openForm(isRequest ? 'CreatePaymentRequest' : 'CreatePayment');
    await typeAmount('5');
    await untilListIsFresh(server);
    const { id } = settleList(server, trip.id);
    await press(button);
    if (button === 'Pay') {
      await press('iDEAL');
      await press('Pay with your bank');
    }
    await expectScreen('SettlementOverview');
    expect(navigationRef.getCurrentRoute()?.params).toMatchObject({ settlementId: id });
    await screen.findByText('This list has been settled!');
    expect(server.listPayments.size).toBe(0);

    await openFormAnew();
    await typeAmount('5');
    await press('Mark as paid');
    await expectScreen('ListPaymentTransaction');
    expect(server.listPayments.size).toBe(1);
  },
);

test('a settlement is noticed although the offline queue is being sent meanwhile', async () => {
  const { server } = await openForm('CreatePayment');
  await typeAmount('5');
  await untilListIsFresh(server);
  settleList(server, trip.id);
  const send = globalThis.fetch;
  const busy = jest.spyOn(globalThis, 'fetch').mockImplementation(async (...request) => {
    const response = await send(...request);
    apiClient.overtakeReads();
    return response;
  });
  await press('Mark as paid');
  await expectScreen('SettlementOverview');
  busy.mockRestore();
  expect(server.listPayments.size).toBe(0);
});
