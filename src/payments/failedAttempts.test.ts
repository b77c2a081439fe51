import { requestPayment } from '@server/payables/paymentRequests';
import { cancelPayment, startPayment } from '@server/payments/paymentStates';
import { settleList } from '@server/settlement/settleList';
import type { Database } from '@server/store/database';
import { euros, makeUser } from '@server/store/records';
import { makeDebts } from '@server/testing/debts';
import { apiCalls } from '@/api/apiCalls';
import { startApp } from '@/testing/startApp';
import { createCheckout } from './checkout/checkout';
import { deleteFailedTransferThunk, markTransferAsPaidThunk } from './memberPayment/thunks';

const [noor, ben] = [makeUser(), makeUser({ first_name: 'Ben' })];
// Among these is a transfer to Ben that he has asked for, which no attempt may take over.
const { records, commitment, listPaymentId } = makeDebts(noor, ben);
const { listId } = commitment;
const [payer, beneficiary] = (records.members ?? []).map(({ id }) => id);

async function start() {
  const { server, store } = await startApp({ ...records, user: noor });
  /** From a new form to the bank's page. */
  async function pay(fractional: number) {
    const { funding_options } = await apiCalls.createFundingOptionsApi(ben.id, euros(fractional));
    const option = funding_options.ideal.available_options[0]?.funding_option.id ?? '';
    const payThunk = createCheckout(
      {
        id: `transfer of ${fractional}`,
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
  const transfers = () =>
    server.listPayments
      .where(({ id, status }) => id !== listPaymentId && status === 'active')
      .map(({ amount }) => amount.fractional);
  return { server, store, pay, transfers };
}

type Attempt = { id: string; paymentId: string };
/** What happens after an attempt to pay 10, and the transfers that the list shows after 15 more. */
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
    [1500],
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
  const { server, store, pay, transfers } = await start();
  const { id, payment } = await pay(1000);
  happen(server, { id, paymentId: payment.id });
  const { name, payer_id, beneficiary_id, exchange_rate, payed_on } = server.listPayments.get(id);
  const marked = await store.dispatch(
    markTransferAsPaidThunk(listId, {
      id: 'in cash',
      name,
      payer_id,
      beneficiary_id,
      amount: euros(1500),
      source_amount: euros(1500),
      exchange_rate: Number(exchange_rate),
      payed_on,
    }),
  );
  await store.dispatch(deleteFailedTransferThunk(marked));
  expect(transfers()).toEqual(expected);
});

test('an attempt goes on with a transfer for which no payment could be made', async () => {
  const { server, pay, transfers } = await start();
  server.faults.push({ method: 'POST', path: '/api/payments', status: 503 });
  await expect(pay(1000)).rejects.toThrow();
  await pay(1500);
  expect(transfers()).toEqual([1500]);
});
