import { StackActions } from '@react-navigation/native';
import { addSingleRequest } from '@server/payables/singleRequests';
import { payablesOf } from '@server/payables/singleViews';
import { cancelPayment, startPayment } from '@server/payments/paymentStates';
import type { Database } from '@server/store/database';
import { euros, makePayment, makeUser } from '@server/store/records';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { delay } from 'es-toolkit/promise';
import { AppState } from 'react-native';
import { deliverTypedAmounts } from '@/money/calculator/typedAmounts';
import { dispatchToRootStack, navigationRef } from '@/shell/routing/navigationRef';
import type { AppParams } from '@/shell/routing/screenParams';
import { localSyncByKeySelector, markStale } from '@/state/slices/localSync';
import { updateUser } from '@/state/slices/user';
import { syncKeyForSinglePaymentRequest } from '@/state/sync/syncKeys';
import { lastAlert, pressAlertButton } from '@/testing/alerts';
import { openApp } from '@/testing/openApp';
import { createSinglePayableItemContainerThunk } from './thunks';

const user = makeUser();
const ben = makeUser({ first_name: 'Ben' });

const open = (params?: AppParams['SinglePaymentRequest']) =>
  act(() => dispatchToRootStack(StackActions.push('SinglePaymentRequest', params)));

const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name, disabled: false }));

async function type(label: string, text: string) {
  fireEvent.changeText(await screen.findByLabelText(label), text);
  act(deliverTypedAmounts);
}

const createButton = () => screen.getByRole('button', { name: 'Create request' });

describe('creating', () => {
  async function compose(amount: string, ...names: string[]) {
    const { server } = await openApp({ user });
    open();
    await type('Amount', amount);
    await type('Description', 'Tickets');
    if (names.length === 0) return server;
    await press('Add participants');
    await pick(...names);
    return server;
  }

  async function pick(...names: string[]) {
    for (const name of names) {
      fireEvent.changeText(await screen.findByPlaceholderText(/name/i), name);
      await press(new RegExp(name));
    }
    await press('Add participants');
    // A second tap there would hit it.
    expect(createButton()).toBeDisabled();
    await screen.findByText('Clear');
  }

  test('a negative amount is refused, and an empty one only if the payer may adjust it', async () => {
    const server = await compose('-5');
    await press('Create request');
    await screen.findByText('Please fill in your amount.');

    await type('Amount', '');
    expect(createButton()).toBeDisabled();
    fireEvent(screen.getByLabelText('Payer may adjust amount'), 'valueChange', true);
    await press('Create request');
    await screen.findByText('You request an amount\nfor ‘Tickets’');
    expect(server.singleRequests.where()).toMatchObject([{ amount: { fractional: null } }]);
  });

  test('the parts divide what the exact shares leave, and every share needs an amount', async () => {
    const server = await compose('10', 'Cleo', 'Dirk', 'Eva');
    await type('Cleo, Amount', '11');
    await press('Create request');
    expect(await screen.findAllByText('Please fill in your amount.')).toHaveLength(2);

    await type('Cleo, Amount', '4');
    await press('Eva, 1x');
    await waitFor(() => expect(screen.queryByText('Please fill in your amount.')).toBeNull());
    await press('Create request');
    await screen.findByText('Request sent');
    expect(server.singlePayables.where()).toMatchObject([
      { splitted_user_nickname: 'Cleo', amount: euros(400) },
      { splitted_user_nickname: 'Dirk', amount: euros(200) },
      { splitted_user_nickname: 'Eva', amount: euros(400) },
    ]);
  });

  test.each([
    ['stops it', 'GET', '/api/payables', 'The payment request was cancelled', 0],
    ['is told what was sent', 'POST', '/api/single_payment_requests', 'Request sent', 1],
  ])('who closes the form %s', async (_, method, path, message, requests) => {
    const server = await compose('10');
    server.faults.push({ method, path, delayMs: 1000 });
    await press('Create request');
    await waitFor(() => expect(server.faults).toEqual([]));
    act(navigationRef.goBack);
    await screen.findByText(message);
    await waitFor(() => expect(server.requests.filter(({ status }) => !status)).toEqual([]));
    await new Promise((resolve) => setTimeout(resolve, 300));
    expect(server.singleRequests.size).toBe(requests);
  });

  test('who closes the form during a retry is told that the first try had arrived', async () => {
    const server = await compose('10');
    const path = '/api/single_payment_requests';
    server.faults.push({ method: 'POST', path, delayMs: 500, drop: 'answer' });
    await press('Create request');
    await waitFor(() => expect(server.faults).toEqual([]));
    server.faults.push({ path: '/api/payables', status: 503, times: 99 });
    await screen.findByText(/establish connection/);

    server.faults.splice(0, 1, { path: '/api/payables', delayMs: 500 });
    await press('Create request');
    await waitFor(() => expect(server.faults).toEqual([]));
    act(navigationRef.goBack);
    await screen.findByText('Request sent');
    expect(server.singleRequests.size).toBe(1);
  });

  test('decimals that were typed before the currency was chosen are kept', async () => {
    const server = await compose('10', 'Cleo', 'Dirk');
    const choose = async (from: string, to: string, name: string) => {
      await press(`Currency: ${from}`);
      fireEvent.changeText(await screen.findByPlaceholderText(/Search/), name);
      fireEvent.press(await screen.findByRole('radio', { name: new RegExp(name) }));
      await screen.findByRole('button', { name: `Currency: ${to}` });
    };
    await choose('EUR', 'JPY', 'Japanese Yen');
    await type('Amount', '245.50');
    await type('Cleo, Amount', '100.25');
    await choose('JPY', 'EUR', 'Euro');
    await press('Create request');
    await screen.findByText('Request sent');
    expect(server.singlePayables.where()).toMatchObject([
      { splitted_user_nickname: 'Cleo', amount: euros(10_025) },
      { splitted_user_nickname: 'Dirk', amount: euros(14_525) },
    ]);
  });

  test('a form that the browser leads back to after sending is empty and asks once more', async () => {
    const server = await compose('10');
    const form = navigationRef.getRootState();
    await press('Create request');
    await screen.findByText('You request');

    act(() => navigationRef.resetRoot(form));
    expect(await screen.findByLabelText('Description')).toHaveDisplayValue('');
    await type('Amount', '12');
    await type('Description', 'Drinks');
    await press('Create request');
    await screen.findByText(/Drinks/);
    expect(server.singleRequests.where()).toMatchObject([
      { description: 'Tickets', cancelled_at: null },
      { description: 'Drinks', cancelled_at: null },
    ]);
  });

  test('who stays keeps their share when others are added or removed', async () => {
    const server = await compose('10', 'Cleo', 'Dirk');
    await type('Cleo, Amount', '4');
    await press('Add participants');
    await press('Clear: Dirk');
    await pick('Eva', 'Finn');
    await press('Create request');
    await screen.findByText('Request sent');
    expect(server.singlePayables.where()).toMatchObject([
      { splitted_user_nickname: 'Cleo', amount: euros(400) },
      { splitted_user_nickname: 'Eva', amount: euros(300) },
      { splitted_user_nickname: 'Finn', amount: euros(300) },
    ]);
  });

  test('a total that was never typed follows the shares of those who stay', async () => {
    await compose('', 'Cleo', 'Dirk');
    await type('Cleo, Amount', '4');
    await type('Dirk, Amount', '5');
    expect(screen.getByLabelText('Amount')).toHaveDisplayValue('9.00');
    await press('Add participants');
    await press('Clear: Dirk');
    await pick();
    expect(screen.getByLabelText('Amount')).toHaveDisplayValue('4.00');
  });

  test('the back button of the participants removes nobody', async () => {
    await compose('10', 'Cleo');
    await press('Add participants');
    await screen.findByText('Include myself');
    await press('Back');
    expect(await screen.findByLabelText('Cleo, Amount')).toHaveDisplayValue('10.00');
  });

  test('a split form that the browser leads back to after sending needs participants', async () => {
    await compose('10', 'Cleo');
    const form = navigationRef.getRootState();
    await press('Create request');
    await screen.findByText('Request sent');

    act(() => navigationRef.resetRoot(form));
    await screen.findByText('Split equally');
    await type('Amount', '12');
    await type('Description', 'Drinks');
    expect(createButton()).toBeDisabled();
  });

  test('shares that were left invalid do not block an open request', async () => {
    const server = await compose('10', 'Cleo');
    await press('Clear');
    act(navigationRef.goBack);
    await screen.findByText('Payer may adjust amount');
    await press('Create request');
    await screen.findByText('You request');
    expect(server.singleRequests.where()).toMatchObject([{ open: true, amount: euros(1000) }]);
  });
});

describe("Ben's request", () => {
  async function start() {
    const app = await openApp({ user, users: [ben] });
    const share = { splitted_user_id: user.id, splitted_user_nickname: 'Noor', amount: euros(500) };
    const { id: singlePaymentRequestId } = addSingleRequest(app.server, ben, {}, [share]);
    const singlePayableId = payablesOf(app.server, singlePaymentRequestId)[0]?.id ?? '';
    return { ...app, params: { singlePaymentRequestId, singlePayableId } };
  }

  test('who was added by a typed name is told to choose it', async () => {
    const { server } = await openApp({ user, users: [ben] });
    const shares = ['Noor', 'Cleo'].map((splitted_user_nickname, index) => ({
      splitted_user_id: `typed-${index}`,
      splitted_user_nickname,
      amount: euros(500),
    }));
    const { id: singlePaymentRequestId } = addSingleRequest(server, ben, {}, shares);
    open({ screen: 'SinglePaymentRequestDetail', params: { singlePaymentRequestId } });
    await screen.findByText('Choose who you are:');
    await press(/^Noor/);
    await screen.findByText('Choose payment method');
  });

  test('payables that the server fails to send can be asked for again', async () => {
    const { server, params } = await start();
    const path = `/api/single_payment_requests/${params.singlePaymentRequestId}/single_payables`;
    server.faults.push({ path, status: 500, times: 99 });
    open({ screen: 'SinglePaymentRequestDetail', params });
    await screen.findByText('We can’t connect.');
    server.faults.length = 0;
    await press('Tap to retry');
    await screen.findByText('Ben Visser requests from you');
  });

  const addPayment = (server: Database, singlePayableId: string) =>
    server.payments.put(
      makePayment({
        payable: { kind: 'single_payable', id: singlePayableId },
        amount: euros(500),
        payer: { user: { id: user.id } },
        beneficiary_id: ben.id,
      }),
    ).id;

  test('a share whose payment has arrived before it turns paid is not offered again', async () => {
    const { server, params } = await start();
    const id = addPayment(server, params.singlePayableId);
    startPayment(server, id, 600_000);
    server.payments.change(id, { state: 'paid' });
    server.singlePayables.change(params.singlePayableId, { state: 'unpaid' });
    open({ screen: 'SinglePayableDetail', params });
    await screen.findByText('Payment ID');
    expect(screen.queryByRole('button', { name: 'Choose payment method' })).toBeNull();
  });

  test('a share shows its second payment while it still names the one that failed', async () => {
    const { server, params } = await start();
    cancelPayment(server, addPayment(server, params.singlePayableId));
    open({ screen: 'SinglePayableDetail', params });
    await screen.findByText('Cancelled');

    const paymentId = addPayment(server, params.singlePayableId);
    open({ screen: 'SinglePayableDetail', params: { ...params, paymentId, orderStatusId: 100 } });
    await screen.findByText('Processing');
    expect(screen.queryByRole('button', { name: 'Choose payment method' })).toBeNull();
  });

  describe('that is open', () => {
    async function attempt() {
      const app = await openApp({ user, users: [ben] });
      const { id: singlePaymentRequestId } = addSingleRequest(app.server, ben, {
        amount: euros(1250),
      });
      const { single_payable: payable } = await app.store.dispatch(
        createSinglePayableItemContainerThunk(singlePaymentRequestId, euros(1250)),
      );
      const { id: paymentId } = app.server.payments.put(
        makePayment({
          payable: { kind: 'single_payable', id: payable.id },
          amount: euros(1250),
          payer: { user: { id: user.id } },
          beneficiary_id: ben.id,
        }),
      );
      const params = { singlePaymentRequestId, singlePayableId: payable.id };
      return { ...app, params, paymentId };
    }
    const payAgain = () => screen.findByRole('button', { name: 'Pay again' });

    test('shows a slow payment, and offers another one', async () => {
      const { server, params, paymentId } = await attempt();
      startPayment(server, paymentId, 600_000);
      open({ screen: 'SinglePaymentRequestDetail', params });
      await screen.findByText('Processing');
      await payAgain();

      server.payments.change(paymentId, { due_at: 0 });
      await screen.findByText('PAID');
      await payAgain();
    });

    test('finds a payment whose payer comes back without the link of the bank', async () => {
      const { server, params, paymentId } = await attempt();
      const listen = jest.mocked(AppState.addEventListener).mockClear();
      open({ screen: 'SinglePaymentRequestDetail', params });
      await screen.findByRole('button', { name: 'Pay €12.50' });
      await waitFor(() => expect(server.requests.at(-1)?.path).toContain('processing'));

      startPayment(server, paymentId, 600_000);
      for (const state of ['background', 'active'] as const) {
        act(() => {
          for (const [, listener] of listen.mock.calls) listener(state);
        });
      }
      await screen.findByText('Processing');
      await payAgain();
    });

    test('believes the way back from the bank until the server refutes it', async () => {
      const { server, params, paymentId } = await attempt();
      open({ screen: 'SinglePaymentRequestDetail', params });
      await screen.findByRole('button', { name: 'Pay €12.50' });
      open({ screen: 'SinglePayableDetail', params: { ...params, paymentId, orderStatusId: 100 } });
      await screen.findByText('Processing');
      act(navigationRef.goBack);
      await screen.findByText('Total paid');
      screen.getByText('Processing');
      await payAgain();

      cancelPayment(server, paymentId);
      await screen.findByRole('button', { name: 'Pay €12.50' });
      expect(screen.queryByText('Processing')).toBeNull();
    });
  });

  test('a failed decline keeps the screen and the message', async () => {
    const { server, params } = await start();
    open({ screen: 'DeclineSinglePayable', params });
    fireEvent.changeText(await screen.findByPlaceholderText('Add message (optional)'), 'Not mine');
    server.faults.push({ method: 'DELETE', path: '/api/single_payables', status: 503 });
    await press('Decline request');
    await waitFor(() => pressAlertButton('Yes, decline'));

    await waitFor(() => expect(lastAlert().title).not.toBe('Decline request'));
    expect(screen.getByDisplayValue('Not mine')).toBeOnTheScreen();
    expect(server.singlePayables.get(params.singlePayableId).declined_at).toBeNull();
  });

  test("the payer's own photo has a name for screen readers", async () => {
    const { server, store, params } = await start();
    const image = { original: 'o', large: 'l', medium: 'm', small: 's' };
    const changed = server.users.change(user.id, { avatar: { ...user.avatar, image } });
    act(() => {
      store.dispatch(updateUser(changed));
    });
    open({ screen: 'DeclineSinglePayable', params });
    await screen.findByRole('button', { name: 'Photo, You' });
  });

  test('a request that has been cancelled meanwhile can no longer be declined once that was refused', async () => {
    const { server, params } = await start();
    open({ screen: 'DeclineSinglePayable', params });
    await press('Decline request');
    // A screen refetches a moment after it has opened, and then only after a minute.
    await act(() => delay(2500));
    server.singleRequests.change(params.singlePaymentRequestId, { cancelled_at: 1 });
    await waitFor(() => pressAlertButton('Yes, decline'));
    await waitFor(() => expect(lastAlert().message).toBe('This request is no longer open.'));
    await waitFor(() =>
      expect(screen.queryByRole('button', { name: 'Decline request' })).toBeNull(),
    );
  });

  test('a mark of being stale is cleared by one request, also if nothing has changed', async () => {
    const { server, store, params } = await start();
    const key = syncKeyForSinglePaymentRequest(params.singlePaymentRequestId);
    const fetches = () =>
      server.requests.filter(({ path }) => path.endsWith(params.singlePaymentRequestId));
    open({ screen: 'SinglePaymentRequestDetail', params });
    await screen.findByText('Ben Visser requests from you');
    await waitFor(() => expect(fetches().length).toBeGreaterThan(0));
    const before = fetches().length;

    act(() => {
      store.dispatch(markStale(key));
    });
    await waitFor(() =>
      expect(localSyncByKeySelector(store.getState(), key).needsSync).toBe(false),
    );
    expect(fetches().slice(before)).toMatchObject([{ status: 304 }]);
  });

  test('a link that pairs the payable with another request shows its own', async () => {
    const { server, params } = await start();
    const other = addSingleRequest(server, user, { description: 'Something else' });
    open({
      screen: 'SinglePayableDetail',
      params: { ...params, singlePaymentRequestId: other.id },
    });
    await screen.findByText('Pay Ben Visser');
    expect(screen.queryByText('Something else')).toBeNull();
  });
});
