import { cancelPayment, completeDuePayments, startPayment } from '@server/payments/paymentStates';
import { settleList } from '@server/settlement/settleList';
import type { Database } from '@server/store/database';
import { euros, makeBankAccount, makeExpense, makeMember, makeUser } from '@server/store/records';
import { makeDebts } from '@server/testing/debts';
import { range } from 'es-toolkit/math';
import { apiCalls } from '@/api/apiCalls';
import { ListItemSortType } from '@/api/entities/enumerations';
import { changePayable, getDirectPayableThunk, getPayableItemsThunk } from '@/payables/thunks';
import { getSettledListItemsThunk } from '@/settlement/thunks';
import type { PaymentOpening, PaymentParams } from '@/shell/routing/screenParams';
import { dropCacheThunk } from '@/state/dropCache';
import { localSyncByKeySelector, markFresh } from '@/state/slices/localSync';
import { syncKeyForListBalance } from '@/state/sync/syncKeys';
import { startApp } from '@/testing/startApp';
import { getListItemsThunk } from '@/transactions/listItemPages';
import { createCheckout } from './checkout/checkout';
import { SettledMeanwhileError } from './listPayments';
import { startCountSelector } from './startedPayments';

const [noor, ben] = [makeUser(), makeUser({ first_name: 'Ben' })];
// Among these is a transfer that Ben has asked for.
const { records, commitment, listPaymentId } = makeDebts(noor, ben);
const { listId } = commitment;
const SORTERS = [ListItemSortType.PayedOn];
const [payerMemberId = '', beneficiaryMemberId = ''] = (records.members ?? []).map(({ id }) => id);

async function start() {
  const { server, store } = await startApp({ ...records, user: noor });
  const countSettles = () => server.settles.where((settle) => settle.list_id === listId).length;

  /** From a new form to the bank's page. */
  async function pay(params: PaymentParams, fractional = 2000, payee = ben) {
    const { funding_options } = await apiCalls.createFundingOptionsApi(payee.id, euros(fractional));
    const option = funding_options.ideal.available_options[0]?.funding_option.id ?? '';
    return store.dispatch(createCheckout(params, 'ideal')(option));
  }
  let forms = 0;
  const openForm = (): PaymentOpening => ({
    formId: `form ${forms++}`,
    startsBefore: startCountSelector(store.getState()),
  });
  const payMember = (
    fractional = 2000,
    description = 'Lunch',
    settlesCount = countSettles(),
    form = openForm(),
    payeeId = beneficiaryMemberId,
  ) =>
    pay(
      {
        ...form,
        id: `transfer of ${form.formId}`,
        listId,
        settlesCount,
        payerMemberId,
        beneficiaryMemberId: payeeId,
        description,
        sourceFractional: fractional,
        sourceCurrency: 'EUR',
        targetFractional: fractional,
        targetCurrency: 'EUR',
        exchangeRate: 1,
      },
      fractional,
    );
  async function payDirectly(form = openForm(), payee = ben) {
    const { direct_payable } = await store.dispatch(
      changePayable((calls) => calls.createDirectPayableApi(payee.id, 'Lunch', euros(2000))),
    );
    return pay({ directPayableId: direct_payable.id, ...form }, 2000, payee);
  }
  /** Shows the list's first page. */
  const openList = () =>
    store.dispatch(getListItemsThunk(1, 15, false, listId, noor.id, SORTERS, 'desc', false));
  const transfers = () => server.listPayments.where(({ id }) => id !== listPaymentId);
  return { server, store, countSettles, openForm, payMember, payDirectly, openList, transfers };
}

const arrive = (server: Database, paymentId: string) => {
  startPayment(server, paymentId, 0);
  completeDuePayments(server);
};

test.each<[string, (server: Database, paymentId: string) => unknown, isSame: boolean]>([
  ['is under way', (server, id) => startPayment(server, id, 60_000), true],
  ['has arrived unseen', arrive, true],
  ['was only begun', () => undefined, false],
  ['failed', cancelPayment, false],
  [
    "is PayPal's and in a state from a newer server",
    (server, id) =>
      server.payments.change(id, { payment_type: 'paypal', state: 'authorized' as 'paid' }),
    true,
  ],
  [
    'was returned',
    (server, id) => {
      arrive(server, id);
      server.payments.change(id, { returned_to_payer_at: 1 });
    },
    false,
  ],
])('paying the same again while the first payment %s', async (_, happen, isSame) => {
  const { server, payMember, payDirectly } = await start();
  for (const pay of [payMember, payDirectly]) {
    const first = await pay();
    happen(server, first.payment.id);
    expect((await pay()).payment.id === first.payment.id).toBe(isSame);
  }
});

test('the same is not paid again while the first payment cannot be looked up', async () => {
  const { server, payMember, transfers } = await start();
  const { payment } = await payMember();
  arrive(server, payment.id);
  server.faults.push({ method: 'GET', path: `/api/payments/${payment.id}`, status: 503 });
  await expect(payMember()).rejects.toThrow('503');
  expect(transfers()).toHaveLength(1);
});

test.each([
  ['does not know of it', dropCacheThunk],
  ['shows it as paid', () => getPayableItemsThunk('all', 1, true)],
])(
  'a payment that another tab has made since the form opened is the same, if this tab %s',
  async (_, update) => {
    const { server, store, openForm, payMember, payDirectly } = await start();
    const opened = openForm();
    const pays = [
      (form?: PaymentOpening) => payMember(2000, 'Lunch', undefined, form),
      payDirectly,
    ];
    for (const pay of pays) {
      const first = await pay();
      arrive(server, first.payment.id);
      await store.dispatch<unknown>(update());
      expect((await pay(opened)).id).toBe(first.id);
      expect((await pay()).id).not.toBe(first.id);
    }
  },
);

test('another person, amount or message is another payment', async () => {
  const { server, payMember, payDirectly, transfers } = await start();
  const cas = server.users.put(makeUser());
  server.financialAccounts.put(makeBankAccount(cas));
  // Uses Ben's bank account, too.
  const other = server.members.put(makeMember({ list_id: listId, user_id: ben.id }));
  const transfer = await payMember();
  const direct = await payDirectly();
  for (const { payment } of [transfer, direct]) startPayment(server, payment.id, 60_000);
  await payMember(2100);
  await payMember(2000, 'Dinner');
  await payMember(2000, 'Lunch', undefined, undefined, other.id);
  expect(transfers()).toHaveLength(4);
  expect((await payDirectly(undefined, cas)).id).not.toBe(direct.id);
});

test('who knew that a payment was under way can pay the same again when it has arrived', async () => {
  const { server, store, payDirectly } = await start();
  const first = await payDirectly();
  startPayment(server, first.payment.id, 60_000);
  await store.dispatch(getDirectPayableThunk(first.id));
  server.payments.change(first.payment.id, { due_at: 0 });
  completeDuePayments(server);
  expect((await payDirectly()).id).not.toBe(first.id);
});

test('the same sum can be paid again once the list or the payment has shown the first', async () => {
  const { server, store, openForm, payMember, payDirectly, openList } = await start();
  const transfer = await payMember();
  const form = openForm();
  const direct = await payDirectly(form);
  for (const { payment } of [transfer, direct]) arrive(server, payment.id);
  await openList();
  await store.dispatch(getDirectPayableThunk(direct.id));
  server.requests.length = 0;
  expect((await payMember()).id).not.toBe(transfer.id);
  expect((await payDirectly(form)).id).not.toBe(direct.id);
  const lookedUp = server.requests.filter(({ path }) => path.startsWith('/api/payments/'));
  expect(lookedUp.map(({ method }) => method)).not.toContain('GET');
});

test.each<[string, (server: Database) => unknown]>([
  ['the list was settled', (server) => settleList(server, listId)],
  [
    'the list got many newer transactions',
    (server) => {
      const newer = { list_id: listId, payed_by_id: payerMemberId, payed_on: '2100-01-01' };
      for (const _ of range(15)) server.expenses.put(makeExpense(newer));
    },
  ],
])('the same sum can be paid again after %s', async (_, happen) => {
  const { server, payMember, openList } = await start();
  const first = await payMember();
  arrive(server, first.payment.id);
  await openList();
  happen(server);
  await openList();
  expect((await payMember()).id).not.toBe(first.id);
});

test('the same sum can be paid again once the settlement has shown the first', async () => {
  const { server, store, payMember } = await start();
  const first = await payMember();
  arrive(server, first.payment.id);
  const { id } = settleList(server, listId);
  await store.dispatch(getSettledListItemsThunk(1, false, listId, id));
  expect((await payMember()).id).not.toBe(first.id);
});

test('the same sum can be paid again after the store has dropped the first payment', async () => {
  const { server, store, payDirectly } = await start();
  const first = await payDirectly();
  arrive(server, first.payment.id);
  await store.dispatch(getDirectPayableThunk(first.id));
  store.dispatch(dropCacheThunk());
  expect((await payDirectly()).id).not.toBe(first.id);
});

test('a payment leaves the transfers of others alone, also unpaid ones', async () => {
  const { server, payMember } = await start();
  const first = await payMember(1000);
  cancelPayment(server, first.payment.id);
  const before = server.listPayments.where();
  const { id } = await payMember(2500);
  expect(server.listPayments.where((one) => one.id !== id)).toEqual(before);
});

test('a payment whose list was settled since its form opened is not made', async () => {
  const { server, store, countSettles, payMember, transfers } = await start();
  store.dispatch(markFresh(syncKeyForListBalance(listId)));
  const settlesCount = countSettles();
  const { id: settlementId } = settleList(server, listId);
  const refused = expect(payMember(2000, 'Lunch', settlesCount)).rejects;
  await refused.toThrow(SettledMeanwhileError);
  await refused.toMatchObject({ settlement: { listId, settlementId } });
  expect(transfers()).toEqual([]);
  const { needsSync } = localSyncByKeySelector(store.getState(), syncKeyForListBalance(listId));
  expect(needsSync).toBe(true);
});
