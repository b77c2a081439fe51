import { apiCalls } from '@/api/apiCalls';
import { balanceOf } from '@/settlement/memberTotals';
import { startApp, storeTokenOf } from '@/testing/startApp';
import { makeTrip, tripExpense } from '@/testing/trip';
import { completeDuePayments, startPayment } from '../payments/paymentStates';
import { euros, makeBankAccount, makePayment, makeUser } from '../store/records';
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
    /** Noor pays what Ben asked for, and the money arrives after the delay. */
    pay(delayMs: number) {
      const { id } = server.payments.put(
        makePayment({
          payable: { kind: 'list_payment', id: listPaymentId },
          amount: euros(1200),
          payer: { user: { id: noor.id } },
          beneficiary_id: ben.id,
        }),
      );
      startPayment(server, id, delayMs);
      return id;
    },
    balances: () => [...totalsOf(server, commitment.listId).values()].map(({ balance }) => balance),
    getRequest: async () => (await apiCalls.getPaymentRequestApi(paymentRequestId)).payment_request,
  };
}

test('a payment that is under way is left out of a settlement and counts once paid', async () => {
  const { server, settle, transfer, balances, getRequest, pay } = await start();
  const paymentId = pay(60_000);
  settle();
  expect(await getRequest()).toMatchObject({ state: 'processing' });
  expect(balances()).toEqual([]);

  server.payments.change(paymentId, { due_at: 0 });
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

/** As the app does it: it reads the settlement, and then how the beneficiary can be paid. */
async function payDebtIn(settleId: string, payerId: string) {
  const { settle } = await apiCalls.getSettlementApi(settleId);
  const debt = settle.commitments.find(({ commitment }) => commitment.payer.user?.id === payerId);
  if (!debt) throw new Error('They owe nothing.');
  const { id, amount, beneficiary } = debt.commitment;
  const answer = await apiCalls.createFundingOptionsApi(beneficiary.user?.id ?? '', amount);
  const [option] = answer.funding_options.ideal.available_options;
  await apiCalls.createCommitmentPaymentApi(option?.funding_option.id ?? '', id);
}

test('who leaves the list after a settlement can still read and pay what they owe', async () => {
  const { records, commitment } = makeDebts(noor, ben);
  const { server } = await startApp({ ...records, user: noor });
  const own = server.members.where(({ user_id }) => user_id === noor.id);
  for (const { id } of own) await apiCalls.deleteListMemberApi(id);

  await payDebtIn(commitment.settleId, noor.id);
  expect(server.payments.size).toBe(1);
});

test('a guest who joins after a settlement sees and pays what it asks of them', async () => {
  const trip = makeTrip();
  const { server } = await startApp({ ...trip, financialAccounts: [makeBankAccount(trip.user)] });
  const { id } = settleList(server, 'trip');
  const { invitation } = await apiCalls.createListInvitation('trip');
  server.users.put(ben);
  await storeTokenOf(server, ben);
  await apiCalls.acceptInvitationApi(invitation.token, 'ben');

  const { data: open } = await apiCalls.getPayableItemsApi(['unpaid'], 1, 30, '');
  expect(open).toMatchObject([
    { commitment: { amount: euros(1000), payer: { user: { id: ben.id } } } },
  ]);
  const { settle } = await apiCalls.getSettlementApi(id);
  const users = settle.member_instances.map(({ member_instance }) => member_instance.user?.user.id);
  expect(users).toEqual([trip.user.id, ben.id, undefined]);
  await payDebtIn(id, ben.id);
  expect(server.payments.size).toBe(1);
});

test('the balances add up to zero after a removed member has paid a request', async () => {
  const { server, settle, transfer, pay } = await start();
  server.members.change(transfer().payer_id, { deleted_at: 1 });
  pay(0);
  completeDuePayments(server);
  await storeTokenOf(server, ben);
  const shown = async () => {
    const { balance } = await apiCalls.getListBalanceApi(transfer().list_id);
    return balance.member_totals.map(balanceOf);
  };

  expect(await shown()).toEqual([1200, -1200]);
  await apiCalls.createListPaymentListItemContainerApi(transfer().list_id, {
    list_payment: {
      id: 'change',
      name: 'Change',
      state: 'marked',
      payer_id: transfer().beneficiary_id,
      beneficiary_id: transfer().payer_id,
      payed_on: '2024-05-03',
      source_amount: euros(200),
      amount: euros(200),
      exchange_rate: 1,
    },
  });
  expect(await shown()).toEqual([1000, -1000]);
  settle();
  expect(await shown()).toEqual([0]);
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
