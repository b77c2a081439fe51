import { addSingleRequest } from '@server/payables/singleRequests';
import { completeDuePayments, startPayment } from '@server/payments/paymentStates';
import {
  euros,
  makeBankAccount,
  makeList,
  makeMemberOf,
  makePayPalAccount,
  makeSinglePayable,
  makeUser,
} from '@server/store/records';
import type { Fault } from '@server/testing/controls';
import { apiCalls } from '@/api/apiCalls';
import { getSinglePayableThunk } from '@/single-requests/thunks';
import { startApp } from '@/testing/startApp';
import { decode } from '../urlPayload';
import { createCheckout } from './checkout';
import { finishUrlOf } from './finishUrl';

const list = makeList();
const [noor, ben] = [makeUser(), makeUser({ first_name: 'Ben' })];
const [payer, beneficiary] = [makeMemberOf(list, noor), makeMemberOf(list, ben)];
const opening = { formId: 'form', startsBefore: 0 };
const transfer = {
  id: 'transfer',
  listId: list.id,
  settlesCount: 0,
  payerMemberId: payer.id,
  beneficiaryMemberId: beneficiary.id,
  description: 'Lunch',
  sourceFractional: 1090,
  sourceCurrency: 'USD',
  targetFractional: 1000,
  targetCurrency: 'EUR',
  exchangeRate: 0.917,
  ...opening,
};

async function start() {
  const { server, store } = await startApp({
    user: noor,
    users: [ben],
    lists: [list],
    members: [payer, beneficiary],
    financialAccounts: [makePayPalAccount(noor), makePayPalAccount(ben)],
  });
  const amount = { fractional: 1090, currency: 'USD' };
  const { paypal } = (await apiCalls.createFundingOptionsApi(ben.id, amount)).funding_options;
  const [balance = '', card = ''] = paypal.available_options.map((one) => one.funding_option.id);
  const payThunk = createCheckout(transfer, 'paypal');
  return {
    server,
    card,
    pay: (optionId = balance) => store.dispatch(payThunk(optionId)),
    charges: () => server.payments.where(({ state }) => state !== 'unpaid').map(({ id }) => id),
  };
}

/** By path prefix. */
const REQUESTS = { transfer: '/api/lists/', payment: '/api/payments', capture: '/api/payments/' };

/** After a failure the app looks for what was created, or asks what has become of the payment. */
const NO_TRANSFER: Fault = { method: 'GET', path: '/api/list_payments/', status: 503 };
const NO_OUTCOME: Fault = { method: 'GET', path: '/api/payments/', status: 503 };

const FAULTS: Record<string, Fault> = {
  'never arrives': { drop: 'request' },
  'loses its response': { drop: 'answer' },
  'gets a 503': { status: 503 },
};

describe.each(Object.entries(REQUESTS))('when the request for the %s', (_, path) => {
  test.each(Object.entries(FAULTS))('%s, a retry pays once', async (_, fault) => {
    const { server, pay, charges } = await start();
    server.faults.push({ method: 'POST', path, ...fault }, { ...NO_TRANSFER }, { ...NO_OUTCOME });
    await expect(pay()).rejects.toThrow();
    server.faults.length = 0;

    const { id, payment } = await pay();
    expect(charges()).toEqual([payment.id]);
    server.payments.change(payment.id, { due_at: 0 });
    completeDuePayments(server);
    expect(server.listPayments.where()).toMatchObject([
      { id, state: 'paid', amount: { fractional: 1000 }, source_amount: { fractional: 1090 } },
    ]);
  });
});

test.each([
  ['was captured, keeps that payment', 'answer', 1],
  ['never arrived, pays with the new one', 'request', 2],
] as const)('another funding source after a capture that %s', async (_, drop, created) => {
  const { server, pay, card, charges } = await start();
  server.faults.push({ method: 'POST', path: REQUESTS.capture, drop }, { ...NO_OUTCOME });
  await expect(pay()).rejects.toThrow();

  const { payment } = await pay(card);
  expect(charges()).toEqual([payment.id]);
  expect(server.payments.size).toBe(created);
});

test('a capture that only lost its response is no failure', async () => {
  const { server, pay, charges } = await start();
  server.faults.push({ method: 'POST', path: REQUESTS.capture, drop: 'answer' });
  const { payment } = await pay();
  expect(charges()).toEqual([payment.id]);
});

test('a retry sends nothing while the outcome of the last capture is unknown', async () => {
  const { server, pay } = await start();
  server.faults.push(
    { method: 'POST', path: REQUESTS.capture, drop: 'answer' },
    { ...NO_OUTCOME, times: 2 },
  );
  await expect(pay()).rejects.toThrow();

  server.requests.length = 0;
  await expect(pay()).rejects.toThrow();
  expect(server.requests.map(({ method }) => method)).toEqual(['GET']);
});

test("a retry doesn't pay again while PayPal's payment is in a state from a newer server", async () => {
  const { server, pay, charges } = await start();
  server.faults.push({ method: 'POST', path: REQUESTS.capture, drop: 'answer' }, { ...NO_OUTCOME });
  await expect(pay()).rejects.toThrow();
  const [id = ''] = charges();
  server.payments.change(id, { state: 'authorized' as 'paid' });

  expect((await pay()).payment.id).toBe(id);
  expect(server.payments.size).toBe(1);
});

test('a retry goes on with the single payable that was created', async () => {
  const { server, store } = await startApp();
  const single_payable = makeSinglePayable();
  server.faults.push(
    { path: '/api/single_payment_requests/', status: 201, body: { single_payable }, times: 2 },
    { path: '/api/payments', status: 503, times: 2 },
  );
  const { amount } = single_payable;
  const params = { singlePaymentRequestId: 'r', amount, message: 'Thanks', ...opening };
  const payThunk = createCheckout(params, 'ideal');
  await expect(store.dispatch(payThunk('option'))).rejects.toThrow();
  await expect(store.dispatch(payThunk('option'))).rejects.toThrow();

  const payment = {
    payer_message: 'Thanks',
    payable: { single_payable: { id: single_payable.id } },
  };
  expect(server.requests.map(({ body }) => JSON.parse(body))).toMatchObject([
    { single_payable: { amount } },
    { payment },
    { payment },
  ]);
});

describe('on an open request', () => {
  /** Noor began to pay Ben's request, and presses "Pay" again. */
  async function begin() {
    const { server, store } = await startApp({
      user: noor,
      users: [ben],
      financialAccounts: [makeBankAccount(ben)],
    });
    const amount = euros(1250);
    const request = addSingleRequest(server, ben, { amount });
    const { ideal } = (await apiCalls.createFundingOptionsApi(ben.id, amount)).funding_options;
    const option = ideal.available_options[0]?.funding_option.id ?? '';
    const pay = (singlePaymentRequestId = request.id) => {
      const params = { singlePaymentRequestId, amount, message: '', ...opening };
      return store.dispatch(createCheckout(params, 'ideal')(option));
    };
    return { server, store, pay, first: await pay() };
  }

  test('a payment that is under way is not made again', async () => {
    const { server, pay, first } = await begin();
    startPayment(server, first.payment.id, 600_000);
    expect(await pay()).toMatchObject({ id: first.id, payment: { state: 'processing' } });
    expect(server.payments.size).toBe(1);
  });

  test('one that is under way does not stand for the same amount of another request', async () => {
    const { server, pay, first } = await begin();
    startPayment(server, first.payment.id, 600_000);
    const { id } = addSingleRequest(server, ben, { amount: euros(1250) });
    expect((await pay(id)).id).not.toBe(first.id);
  });

  test('one that was only begun does not block another', async () => {
    const { pay, first } = await begin();
    expect((await pay()).id).not.toBe(first.id);
  });

  test('once its payer has seen it arrive, another can be made', async () => {
    const { server, store, pay, first } = await begin();
    startPayment(server, first.payment.id, 0);
    completeDuePayments(server);
    expect(await pay()).toMatchObject({ id: first.id, payment: { state: 'paid' } });

    await store.dispatch(getSinglePayableThunk(first.id));
    expect((await pay()).id).not.toBe(first.id);
  });
});

describe('the finish URL', () => {
  const ids = { id: 'x', paymentId: 'p' };
  const baseUrl = 'https://app.example';

  test.each([
    ['/lists/l/payments/x', { ...transfer, listId: 'l' }],
    ['/payment_requests/x', { paymentRequestId: 'x' }],
    ['/lists/l/settlements/s/commitments/x', { listId: 'l', settleId: 's', commitmentId: 'x' }],
    ['/direct_payables/x', { directPayableId: 'x', ...opening }],
  ])('leads to %s, on iOS through the status page', (path, params) => {
    const finishUrl = `${baseUrl}${path}?paymentId=p`;
    expect(finishUrlOf(params, ids, { baseUrl, viaStatusPage: false })).toBe(finishUrl);

    const wrapped = new URL(finishUrlOf(params, ids, { baseUrl, viaStatusPage: true }));
    expect(wrapped.pathname).toBe('/payments/status');
    expect(JSON.parse(decode(wrapped.searchParams.get('intentData') ?? ''))).toEqual({ finishUrl });
  });

  test('of a single payable never goes through the status page', () => {
    const params = { singlePaymentRequestId: 'r', singlePayableId: 'x' };
    expect(finishUrlOf(params, ids, { baseUrl, viaStatusPage: true })).toBe(
      `${baseUrl}/single_payment_requests/r/single_payables/x?paymentId=p`,
    );
  });
});
