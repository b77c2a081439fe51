import { apiCalls } from '@/api/apiCalls';
import { apiClient } from '@/api/apiClient';
import { startApp } from '@/testing/startApp';
import {
  euros,
  makeBankAccount,
  makeList,
  makeListPayment,
  makeMemberOf,
  makePaymentRequest,
  makeUser,
} from '../store/records';

const list = makeList();
const [noor, ben] = [makeUser(), makeUser({ first_name: 'Ben' })];
const [payer, beneficiary] = [makeMemberOf(list, noor), makeMemberOf(list, ben)];
const transfer = makeListPayment({
  list_id: list.id,
  payer_id: payer.id,
  beneficiary_id: beneficiary.id,
  state: 'unpaid',
});

async function start({ isSignedIn = true } = {}) {
  const { server } = await startApp({
    user: isSignedIn ? noor : null,
    users: [noor, ben],
    lists: [list],
    members: [payer, beneficiary],
    listPayments: [transfer],
    paymentRequests: [makePaymentRequest({ id: 'link', payable: { list_payment: transfer } })],
    financialAccounts: [makeBankAccount(ben)],
  });
  return { server, transferState: () => server.listPayments.get(transfer.id).state };
}

async function idealOption(amount = transfer.amount) {
  const { funding_options } = await apiCalls.createFundingOptionsApi(ben.id, amount);
  return funding_options.ideal.available_options[0]?.funding_option.id ?? '';
}

async function openPayment(
  create = (option: string) => apiCalls.createListPaymentPaymentApi(option, transfer.id),
) {
  const { id } = (await create(await idealOption())).payment;
  const finishUrl = new URL(`/done?paymentId=${id}`, apiClient.endpoint).href;
  const { payment_url = '' } = (await apiCalls.capturePaymentApi(id, finishUrl)).payment;
  return {
    finishUrl,
    state: async () => (await apiCalls.getPaymentApi(id)).payment.state,
    /** Presses a button of the bank's page and returns where it leads. */
    answer: async (form: string) => {
      const headers = { 'Content-Type': 'application/x-www-form-urlencoded' };
      const options = { method: 'POST', headers, body: form, redirect: 'manual' } as const;
      return (await fetch(payment_url, options)).headers.get('Location') ?? '';
    },
  };
}

test.each([
  ['paid', 'status=100', 'paid', 'paid'],
  ['paid slowly', 'status=50&seconds=60', 'processing', 'processing'],
  ['cancelled', 'status=-1', 'cancelled', 'unpaid'],
])('a payment that is %s at the bank moves its payable', async (_, form, state, payableState) => {
  const { server, transferState } = await start();
  const payment = await openPayment();
  expect(transferState()).toBe('unpaid');

  const back = await payment.answer(form);
  expect(back.startsWith(payment.finishUrl)).toBe(true);
  expect(new URL(back).searchParams.get('orderStatusId')).toBe(form.match(/-?\d+/)?.[0]);
  expect(await payment.state()).toBe(state);
  expect(transferState()).toBe(payableState);
  expect(server.activities.size).toBe(state === 'paid' ? 1 : 0);
});

test('of two open bank pages for one payable, only the first takes money', async () => {
  const { server } = await start();
  const [first, second] = [await openPayment(), await openPayment()];
  await first.answer('status=100');
  await second.answer('status=100');
  await first.answer('status=-1');
  expect([await first.state(), await second.state()]).toEqual(['paid', 'unpaid']);
  await expect(openPayment()).rejects.toThrow('paid already');
  expect(server.payments.size).toBe(2);
});

test('a funding option for another amount is refused', async () => {
  await start();
  const creation = apiCalls.createListPaymentPaymentApi(await idealOption(euros(1)), transfer.id);
  await expect(creation).rejects.toThrow('amount');
});

test('a visitor can pay a payment request', async () => {
  const { transferState } = await start({ isSignedIn: false });
  const payment = await openPayment((id) => apiCalls.createPaymentRequestPaymentApi(id, 'link'));
  await payment.answer('status=100');
  expect([await payment.state(), transferState()]).toEqual(['paid', 'paid']);
});
