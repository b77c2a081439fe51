import { apiCalls } from '@/api/apiCalls';
import { startApp } from '@/testing/startApp';
import { makeTrip, tripExpense } from '@/testing/trip';
import { completeDuePayments, startPayment } from '../payments/paymentStates';
import { euros, makePayment, makeUser } from '../store/records';
import { makeDebts } from '../testing/debts';
import { settleList } from './settleList';
import { totalsOf } from './totals';

const [noor, ben] = [makeUser(), makeUser({ first_name: 'Ben' })];

/** Ben has asked Noor for €12. */
async function start() {
  const { records, commitment, listPaymentId, paymentRequestId } = makeDebts(noor, ben);
  const { server } = await startApp({ ...records, user: noor });
  return {
    server,
    settle: () => settleList(server, commitment.listId),
    transfer: () => server.listPayments.get(listPaymentId),
    balances: () => [...totalsOf(server, commitment.listId).values()].map(({ balance }) => balance),
    getRequest: async () => (await apiCalls.getPaymentRequestApi(paymentRequestId)).payment_request,
  };
}

test('a payment that is under way is left out of a settlement and counts once paid', async () => {
  const { server, settle, transfer, balances, getRequest } = await start();
  const payment = server.payments.put(
    makePayment({
      payable: { kind: 'list_payment', id: transfer().id },
      amount: euros(1200),
      payer: { user: { id: noor.id } },
      beneficiary_id: ben.id,
    }),
  );
  startPayment(server, payment.id, 60_000);
  settle();
  expect(await getRequest()).toMatchObject({ state: 'processing' });
  expect(balances()).toEqual([]);

  server.payments.change(payment.id, { due_at: 0 });
  completeDuePayments(server);
  expect(balances()).toEqual([1200, -1200]);
  const { id } = settle();
  expect(transfer().settle_id).toBe(id);
});

test('an unpaid transfer ends with the settlement, together with its request', async () => {
  const { settle, transfer, getRequest } = await start();
  settle();
  expect(transfer()).toMatchObject({ status: 'deleted', settle_id: null });
  expect(await getRequest()).toMatchObject({ state: 'deleted' });
  const { data: open } = await apiCalls.getPayableItemsApi(['unpaid'], 1, 30, '');
  expect(open.filter((payable) => !('commitment' in payable))).toEqual([]);
});

test("the report has the currency's decimals", async () => {
  const trip = makeTrip();
  const { server } = await startApp({
    ...trip,
    lists: trip.lists.map((list) => ({ ...list, currency: 'PKR' })),
    expenses: [tripExpense('ana', 3333, ['ben'])],
  });
  const { id } = settleList(server, 'trip');
  const { settle } = await apiCalls.getSettlementApi(id);
  const report = await fetch(settle.reports?.pdf?.en ?? '');
  expect(await report.text()).toMatch(/PKR\s33\.33/);
});
