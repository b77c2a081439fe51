import { requestPayment } from '@server/payables/paymentRequests';
import { cancelPayment, completeDuePayments, startPayment } from '@server/payments/paymentStates';
import { settleList } from '@server/settlement/settleList';
import type { Database } from '@server/store/database';
import { euros, makeUser } from '@server/store/records';
import { makeDebts } from '@server/testing/debts';
import { apiCalls } from '@/api/apiCalls';
import { startApp } from '@/testing/startApp';
import { getListPaymentListItemContainerThunk } from '@/transactions/thunks';
import { createCheckout } from './checkout/checkout';
import {
  forgetTransferId,
  idForMarkingThunk,
  markTransferAsPaidThunk,
  transferIdThunk,
} from './memberPayment/thunks';

const [noor, ben] = [makeUser(), makeUser({ first_name: 'Ben' })];
// Among these is a transfer to Ben that he has asked for, which no attempt may take over.
const { records, commitment, listPaymentId } = makeDebts(noor, ben);
const { listId } = commitment;
const [payer, beneficiary] = (records.members ?? []).map(({ id }) => id);

async function start() {
  const { server, store } = await startApp({ ...records, user: noor });
  /** From a new form to the bank's page. */
  async function pay(fractional: number, id = `transfer of ${fractional}`) {
    const { funding_options } = await apiCalls.createFundingOptionsApi(ben.id, euros(fractional));
    const option = funding_options.ideal.available_options[0]?.funding_option.id ?? '';
    const payThunk = createCheckout(
      {
        id,
        listId,
        payerMemberId: payer ?? '',
        beneficiaryMemberId: beneficiary ?? '',
        description: 'Lunch',
        sourceFractional: fractional,
        sourceCurrency: 'EUR',
        targetFractional: fractional,
        targetCurrency: 'EUR',
        exchangeRate: 1,
      },
      'ideal',
    );
    return store.dispatch(payThunk(option));
  }
  /** As "Mark as paid" does in a form with this amount. */
  async function mark(fractional: number) {
    const transfer = {
      id: store.dispatch(transferIdThunk(listId, fractional)),
      name: 'In cash',
      payer_id: payer ?? '',
      beneficiary_id: beneficiary ?? '',
      amount: euros(fractional),
      source_amount: euros(fractional),
      exchange_rate: 1,
      payed_on: '2024-05-03',
    };
    const id = await store.dispatch(idForMarkingThunk(listId, transfer));
    return store.dispatch(markTransferAsPaidThunk(listId, { ...transfer, id }));
  }
  const transfers = () =>
    server.listPayments
      .where(({ id }) => id !== listPaymentId)
      .map(({ amount }) => amount.fractional);
  return { server, store, pay, mark, transfers };
}

type Attempt = { id: string; paymentId: string };
/** What happens after an attempt to pay 10, and the transfers after 15 more. */
const outcomes: [string, (server: Database, attempt: Attempt) => unknown, number[]][] = [
  ['failed at the bank', (server, { paymentId }) => cancelPayment(server, paymentId), [1500]],
  ['was left at the bank, and may still be paid there', () => undefined, [1000, 1500]],
  [
    'is under way',
    (server, { paymentId }) => startPayment(server, paymentId, 60_000),
    [1000, 1500],
  ],
  ['has arrived', (server, { paymentId }) => startPayment(server, paymentId, 0), [1000, 1500]],
  [
    'failed, and Ben has asked for the money since',
    (server, { id, paymentId }) => {
      cancelPayment(server, paymentId);
      requestPayment(server, { list_payment: { id } });
    },
    [1000, 1500],
  ],
  [
    'failed, and the list was settled since',
    (server, { paymentId }) => {
      cancelPayment(server, paymentId);
      settleList(server, listId);
    },
    [1000, 1500],
  ],
];

test.each(outcomes)('a new payment after one that %s', async (_, happen, expected) => {
  const { server, pay, transfers } = await start();
  const { id, payment } = await pay(1000);
  happen(server, { id, paymentId: payment.id });
  const next = await pay(1500);
  expect(transfers()).toEqual(expected);
  // Throws if the bank would refuse it.
  startPayment(server, next.payment.id, 0);
});

test.each(outcomes)('marking as paid after a payment that %s', async (_, happen, expected) => {
  const { server, pay, mark, transfers } = await start();
  const { id, payment } = await pay(1000);
  happen(server, { id, paymentId: payment.id });
  expect((await mark(1500)).state).toBe('marked');
  expect(transfers()).toEqual(expected);
});

test('the same payment is not made twice while the first one is under way', async () => {
  const { server, store, pay, transfers } = await start();
  const first = await pay(1000);
  startPayment(server, first.payment.id, 60_000);
  expect(await pay(1000, 'second')).toMatchObject({
    id: first.id,
    payment: { id: first.payment.id },
  });
  expect(transfers()).toEqual([1000]);

  server.payments.change(first.payment.id, { due_at: 0 });
  completeDuePayments(server);
  await store.dispatch(getListPaymentListItemContainerThunk(first.id));
  await pay(1000, 'second');
  expect(transfers()).toEqual([1000, 1000]);
});

test('a retry of marking as paid adds nothing to a first try whose response was lost', async () => {
  const { server, store, pay, mark, transfers } = await start();
  const { payment } = await pay(1000);
  server.faults.push({ method: 'POST', path: '/api/lists', drop: 'answer' });
  await expect(mark(1500)).rejects.toThrow();
  cancelPayment(server, payment.id);
  await mark(1500);
  expect(transfers()).toEqual([1000, 1500]);

  server.faults.push({ method: 'PATCH', drop: 'answer' });
  store.dispatch(forgetTransferId());
  await expect(mark(2000)).rejects.toThrow();
  await mark(2000);
  expect(transfers()).toEqual([2000, 1500]);
});

test('an attempt goes on with a transfer for which no payment could be made', async () => {
  const { server, pay, transfers } = await start();
  server.faults.push({ method: 'POST', path: '/api/payments', status: 503 });
  await expect(pay(1000)).rejects.toThrow();
  await pay(1500);
  expect(transfers()).toEqual([1500]);
});
