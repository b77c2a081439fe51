import { endTransfer, paymentRequestView } from '@server/payables/paymentRequests';
import { startPayment } from '@server/payments/paymentStates';
import { euros, makeListPayment, makePayment, makeUser } from '@server/store/records';
import type { PaymentRow } from '@server/store/rows';
import { now } from '@server/store/time';
import { makeDebts } from '@server/testing/debts';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { delay } from 'es-toolkit/promise';
import type { Amount } from '@/api/records/amount';
import { openUrl } from '@/platform/links/openUrl';
import { loadLaterScreens } from '@/shell/navigation/laterScreen';
import { navigationRef } from '@/shell/routing/navigationRef';
import type { PaymentReturn } from '@/shell/routing/screenParams';
import { localSyncByKeySelector, markFresh } from '@/state/slices/localSync';
import { deletePayableItems } from '@/state/slices/payableItems';
import { syncKeyForListBalance } from '@/state/sync/syncKeys';
import { lastAlert, pressAlertButton } from '@/testing/alerts';
import { openApp } from '@/testing/openApp';
import { commitmentWith } from '@/testing/payables';

jest.setTimeout(60_000);
beforeAll(loadLaterScreens);
afterEach(() => jest.useRealTimers());

const PROCESSING = 'Your payment is being processed...';

async function open(viewer: 'ben' | 'noor' | 'nobody') {
  const people = { ben: makeUser({ first_name: 'Ben' }), noor: makeUser(), nobody: null };
  const { records, ...debts } = makeDebts(people.ben, people.noor);
  const { server, store } = await openApp({ ...records, user: people[viewer] });
  const { commitment, listPaymentId, paymentRequestId } = debts;
  /** Ben is at the bank. */
  const beginPayment = (kind: 'commitment' | 'list_payment', id: string, amount: Amount) =>
    server.payments.put(
      makePayment({
        payable: { kind, id },
        amount,
        payer: { user: { id: people.ben.id } },
        beneficiary_id: people.noor.id,
      }),
    ).id;
  return {
    ...debts,
    server,
    store,
    showCommitment: (link?: PaymentReturn) =>
      act(() => navigationRef.navigate('CommitmentDetail', { ...commitment, ...link })),
    showRequest: (link?: PaymentReturn) =>
      act(() => navigationRef.navigate('PaymentRequestDetail', { paymentRequestId, ...link })),
    /** Ben pays the commitment, and the money arrives after the delay. */
    payCommitment(delayMs: number) {
      const id = beginPayment('commitment', commitment.commitmentId, euros(2500));
      startPayment(server, id, delayMs);
      return id;
    },
    beginToPayRequest: () => beginPayment('list_payment', listPaymentId, euros(1200)),
    /** A transfer from Ben to Noor, which was not requested. */
    makeTransfer(state: 'paid' | 'unpaid' | 'marked', status: 'active' | 'deleted' = 'active') {
      const { listId } = commitment;
      const [payer, beneficiary] = server.members.where(({ list_id }) => list_id === listId);
      const people = { payer_id: payer?.id, beneficiary_id: beneficiary?.id };
      const { id } = server.listPayments.put(
        makeListPayment({ list_id: listId, state, status, marked_as_paid_at: null, ...people }),
      );
      const show = (link?: PaymentReturn) =>
        act(() =>
          navigationRef.navigate('Transaction', {
            listId,
            screen: 'ListPaymentTransaction',
            params: { listPaymentId: id, ...link },
          }),
        );
      return { id, show };
    },
    checks: () => server.requests.filter(({ path }) => path.startsWith('/api/payments/')),
  };
}

const press = async (name: string) => fireEvent.press(await screen.findByRole('button', { name }));
const routeName = () => navigationRef.getCurrentRoute()?.name;

/** Lets time run as usual, and `skip` jump ahead. */
const useFastClock = () =>
  jest.useFakeTimers({
    advanceTimers: true,
    doNotFake: ['nextTick', 'setImmediate', 'queueMicrotask'],
  });
const skip = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

describe('a return from the bank', () => {
  test('is followed until payment and payable are final, and no further', async () => {
    const { server, showCommitment, payCommitment, checks } = await open('ben');
    const paymentId = payCommitment(600_000);
    useFastClock();
    showCommitment({ paymentId, orderStatusId: 100 });
    await screen.findByText(PROCESSING);
    await waitFor(() => expect(checks().length).toBeGreaterThan(1));
    expect(screen.queryByRole('button', { name: 'Pay' })).toBeNull();

    server.payments.change(paymentId, { due_at: 0 });
    await screen.findByText('You paid Noor');
    await waitFor(() => expect(lastAlert().title).toBe('Activate bank account'));
    expect(screen.queryByText(/You’ve sent/)).toBeNull();
    pressAlertButton('Yes');
    await waitFor(() =>
      expect(server.financialAccounts.where(({ state }) => state === 'active')).toHaveLength(2),
    );
    // The time of the payment replaces the spinner.
    await screen.findByText(/\d{4}, \d+:\d\d/);

    const count = checks().length;
    await skip(30_000);
    expect(checks()).toHaveLength(count);
  });

  test('goes on while only the payment is paid, and offers no second payment', async () => {
    const { server, commitment, showCommitment, payCommitment, checks } = await open('ben');
    const paymentId = payCommitment(600_000);
    server.payments.change(paymentId, { state: 'paid' });
    server.commitments.change(commitment.commitmentId, { state: 'unpaid' });
    showCommitment({ paymentId });
    await screen.findByText('Payment ID');
    await waitFor(() => expect(checks().length).toBeGreaterThan(1));
    expect(screen.queryByRole('button', { name: 'Pay' })).toBeNull();

    server.commitments.change(commitment.commitmentId, { state: 'paid' });
    await screen.findByText('You paid Noor');
  });

  test.each<[string, Partial<PaymentRow>]>([
    ['the money has been returned', { state: 'paid', returned_to_payer_at: now() }],
    [
      "PayPal's payment is in a state from a newer server",
      { payment_type: 'paypal', state: 'failed' as 'paid' },
    ],
  ])('offers to pay again when %s', async (_, payment) => {
    const { server, store, commitment, showCommitment, payCommitment } = await open('ben');
    const paymentId = payCommitment(600_000);
    server.payments.change(paymentId, payment);
    server.commitments.change(commitment.commitmentId, { state: 'unpaid' });
    showCommitment({ paymentId });
    await waitFor(() => expect(store.getState().paymentItems.ids).toContain(paymentId));
    await screen.findByRole('button', { name: 'Pay' });
    await screen.findByRole('button', { name: 'Mark as paid' });
  });

  test("can't pass off the payment of another payable", async () => {
    const { showRequest, payCommitment, checks } = await open('ben');
    useFastClock();
    showRequest({ paymentId: payCommitment(0) });
    await screen.findByText('Noor requests from you');
    await waitFor(
      () => {
        expect(screen.queryByText(/^Paid|You’ve sent/)).toBeNull();
        screen.getByText('This link is no longer valid');
      },
      { timeout: 600_000, interval: 100 },
    );
    // The count of ten starts again when the payment turns out to be final.
    expect(checks()).toHaveLength(11);
    expect(screen.queryByText(/^Paid|You’ve sent/)).toBeNull();
    screen.getByRole('button', { name: 'Pay' });
  });

  test('is followed until the server has answered, however long that takes', async () => {
    const { server, listPaymentId, showRequest, checks } = await open('ben');
    const begun = makePayment({ payable: { kind: 'list_payment', id: listPaymentId } });
    server.payments.put(begun);
    showRequest();
    await screen.findByRole('button', { name: 'Pay' });
    useFastClock();
    server.faults.push({ path: '/api/', status: 503, times: 1000 });
    showRequest({ paymentId: begun.id, orderStatusId: 100 });
    const long = { timeout: 600_000, interval: 100 };
    await waitFor(() => expect(checks().length).toBeGreaterThan(11), long);
    screen.getByText('Processing');

    server.faults.length = 0;
    await screen.findByRole('button', { name: 'Pay' }, long);
    expect(screen.queryByText('Processing')).toBeNull();
  });

  test('says that the request was cancelled meanwhile', async () => {
    const { server, store, listPaymentId, showRequest } = await open('ben');
    const { id: paymentId } = server.payments.put(
      makePayment({ payable: { kind: 'list_payment', id: listPaymentId } }),
    );
    endTransfer(server, server.listPayments.get(listPaymentId), now());
    showRequest({ paymentId });
    await waitFor(() => expect(store.getState().paymentItems.ids).toContain(paymentId));
    await screen.findByText('Cancelled');
  });

  test('is believed where the payer is not signed in, until the server knows', async () => {
    const { server, beginToPayRequest, showRequest, checks } = await open('nobody');
    const paymentId = beginToPayRequest();
    showRequest({ paymentId, orderStatusId: 100 });
    await waitFor(() => expect(checks().length).toBeGreaterThan(1));
    screen.getByText('Processing');
    expect(screen.queryByRole('button', { name: 'Pay' })).toBeNull();

    startPayment(server, paymentId, 0);
    await screen.findByText('Ben paid Noor');
    expect(screen.queryByText('This link is no longer valid')).toBeNull();
  });
});

test('the beneficiary of a payment in progress gets no result sheet', async () => {
  const { showCommitment, payCommitment, checks } = await open('noor');
  payCommitment(600_000);
  showCommitment();
  await waitFor(() => expect(checks().length).toBeGreaterThan(1));
  screen.getByText('Ben owes you');
  expect(screen.queryByText(PROCESSING)).toBeNull();
});

test("a transfer can't be deleted while its payer is back from the bank before the server knows", async () => {
  const { server, makeTransfer } = await open('ben');
  const { id, show } = makeTransfer('unpaid');
  const payable = { kind: 'list_payment', id } as const;
  const { id: paymentId } = server.payments.put(makePayment({ payable }));
  show();
  await screen.findByRole('button', { name: 'Delete' });
  show({ paymentId, orderStatusId: 50 });
  await screen.findByText(PROCESSING);
  expect(screen.queryByRole('button', { name: 'Delete' })).toBeNull();
});

test('the list of a request that was cancelled fetches its balances again', async () => {
  const { store, commitment, showRequest } = await open('noor');
  const key = syncKeyForListBalance(commitment.listId);
  store.dispatch(markFresh(key));
  showRequest();
  await press('Cancel request');
  pressAlertButton('Yes, cancel');
  await waitFor(() => expect(localSyncByKeySelector(store.getState(), key).needsSync).toBe(true));
});

test('a deleted transfer does not read as paid', async () => {
  const { makeTransfer } = await open('ben');
  makeTransfer('marked', 'deleted').show();
  // Above the amount, and as its status.
  await waitFor(() => expect(screen.getAllByText('Deleted')).toHaveLength(2));
  expect(screen.queryByText(/paid/i)).toBeNull();
});

test('a payment request that comes without its link is not shared', async () => {
  const { server, showRequest, paymentRequestId } = await open('noor');
  showRequest();
  await press('Share request');
  const request = server.paymentRequests.get(paymentRequestId);
  const { payment_request } = paymentRequestView(server, request, '');
  const body = { payment_request: { ...payment_request, url: null } };
  server.faults.push({ path: '/api/payment_requests/', times: 9, status: 200, body });
  await press('Send via WhatsApp');
  await screen.findByText(/Something went wrong/);
  expect(openUrl).not.toHaveBeenCalled();
});

test('somebody who has left the list sees that their payment has arrived', async () => {
  const { server, makeTransfer } = await open('ben');
  const { show } = makeTransfer('paid');
  for (const { id } of server.members.where()) server.members.change(id, { deleted_at: 1 });
  show();
  await screen.findByText('You paid Noor');
});

test('somebody who has left the list can still pay what they owe', async () => {
  const { server, showCommitment } = await open('ben');
  for (const { id } of server.members.where()) server.members.change(id, { deleted_at: 1 });
  showCommitment();
  await press('Pay');
  await press('iDEAL');
  await waitFor(() => expect(routeName()).toBe('Ideal'));
});

describe('a screen whose record is missing', () => {
  test('goes back when the settlement has no such commitment', async () => {
    const { commitment } = await open('ben');
    act(() => navigationRef.navigate('CommitmentDetail', { ...commitment, commitmentId: 'other' }));
    await screen.findByText('The resource you requested does not exist');
    expect(routeName()).toBe('List');
  });

  test('goes back when the settlement belongs to others', async () => {
    const { server, commitment } = await open('ben');
    server.faults.push({ path: '/api/settles/other', status: 403 });
    act(() => navigationRef.navigate('CommitmentDetail', { ...commitment, settleId: 'other' }));
    await screen.findByText('You no longer have access to this resource.');
    expect(routeName()).toBe('List');
  });

  test('fetches it again when the store loses it', async () => {
    const { store, showRequest, paymentRequestId } = await open('ben');
    showRequest();
    await screen.findByText('Noor requests from you');
    act(() => void store.dispatch(deletePayableItems([paymentRequestId])));
    await waitFor(() => expect(store.getState().payableItems.ids).toContain(paymentRequestId));
    await screen.findByText('Noor requests from you');
  });

  test('offers to try again after a failure', async () => {
    const { server, showRequest } = await open('ben');
    server.faults.push({ path: '/api/payment_requests/', status: 500, times: 99 });
    showRequest();
    await screen.findByText('We can’t connect.');
    server.faults.length = 0;
    await press('Tap to retry');
    await screen.findByText('Noor requests from you');
  });

  test('stays open for a payer who is back from the bank without a connection', async () => {
    const { server, makeTransfer } = await open('ben');
    const { id, show } = makeTransfer('paid');
    const { id: paymentId } = server.payments.put(
      makePayment({ payable: { kind: 'list_payment', id }, state: 'paid' }),
    );
    server.faults.push({ path: '/api/', drop: 'request', times: 1000 });
    show({ paymentId, orderStatusId: 100 });
    await screen.findByText('We can’t connect.');
    server.faults.length = 0;
    await screen.findByText('You paid Noor');
  });

  test('opens a money transfer whose link names no list', async () => {
    const { listPaymentId } = await open('ben');
    const params = { listPaymentId };
    act(() =>
      navigationRef.navigate('Transaction', {
        listId: '',
        screen: 'ListPaymentTransaction',
        params,
      }),
    );
    await screen.findByText('You owe to Noor');
  });
});

test.each([
  ['marked', 'Marked as paid'],
  ['paid', 'Marked as paid'],
  ['unpaid', 'Marked as unpaid'],
  ['processing', undefined],
] as const)('a marking that is answered with "%s" shows %s', async (state, toast) => {
  const { server, store, showCommitment } = await open('ben');
  const body = commitmentWith({ state });
  server.faults.push({ method: 'PATCH', path: '/api/commitments/', status: 200, body });
  showCommitment();
  await press('Mark as paid');
  pressAlertButton('OK');
  await waitFor(() => expect(store.getState().payableItems.ids).toContain(body.commitment.id));
  await screen.findByRole('button', { name: 'Mark as paid' });
  await waitFor(() =>
    expect(screen.queryByText(/^Marked as (un)?paid$/)?.props.children).toBe(toast),
  );
});

test('a decline that fails says so and leaves the request open', async () => {
  const { server, showRequest } = await open('ben');
  server.faults.push({ method: 'PATCH', path: '/api/payment_requests/', drop: 'request' });
  showRequest();
  await press('Decline request');
  pressAlertButton('Yes, decline');
  await screen.findByText("Can't establish connection.");
  await screen.findByRole('button', { name: 'Decline request' });
});

test('a request that has ended meanwhile offers nothing more once that was refused', async () => {
  const { server, listPaymentId, showRequest } = await open('ben');
  showRequest();
  await press('Decline request');
  // A screen refetches a moment after it has opened, and then only after a minute.
  await act(() => delay(1500));
  endTransfer(server, server.listPayments.get(listPaymentId), now());
  pressAlertButton('Yes, decline');
  await screen.findByText('This request is no longer open.');
  await waitFor(() => expect(screen.queryByRole('button', { name: /^(Pay|Decline)/ })).toBeNull());
  await screen.findByText('Cancelled');
});
