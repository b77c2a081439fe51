/*
 * Tests single payment requests through the API calls of the client, against an app started anew
 * in each test. Ben is the one who asks and the signed-in user is the one who pays. Requests are
 * put straight into the server's database, payments go through the API and are then completed by
 * hand, and the results are read back through the API or the tables.
 */
import { apiCalls } from '@/api/apiCalls';
import { UnauthorizedError } from '@/api/errors';
import type { User } from '@/api/records/users';
import { startApp } from '@/testing/startApp';
import { offerFunding } from '../payments/fundingOptions';
import { completeDuePayments, startPayment } from '../payments/paymentStates';
import type { Database } from '../store/database';
import { euros, makeBankAccount, makeUser } from '../store/records';
import { addSingleRequest } from './singleRequests';
import { payablesOf } from './singleViews';

const user = makeUser();
const [ben, cleo] = [makeUser({ first_name: 'Ben' }), makeUser({ first_name: 'Cleo' })];

const start = async () =>
  (await startApp({ user, users: [ben, cleo], financialAccounts: [makeBankAccount(ben)] })).server;

/** Ben asks each of them for 5 euros. */
function split(server: Database, ...people: Pick<User, 'id'>[]) {
  const shares = people.map(({ id }) => ({
    splitted_user_id: id,
    splitted_user_nickname: 'Friend',
    amount: euros(500),
  }));
  const { id } = addSingleRequest(server, ben, {}, shares);
  // The ids come back in the order of the people given, which the tests use to pick a share.
  return { id, shareIds: payablesOf(server, id).map((payable) => payable.id) };
}

async function pay(server: Database, id = '') {
  const [option] = offerFunding(server, user, ben.id, euros(500)).ideal?.available_options ?? [];
  // If no option is offered, the id is empty and the call that creates the payment has to deal
  // with it.
  const optionId = option?.funding_option.id ?? '';
  const { payment } = await apiCalls.createSinglePayablePaymentApi(optionId, id, 'Thanks');
  startPayment(server, payment.id, 0);
  // Completes the payment right here, so that a test can read the final state as soon as pay
  // returns.
  completeDuePayments(server);
}

const read = async (id: string) =>
  (await apiCalls.getSinglePaymentRequestApi(id)).single_payment_request;

const openPayables = async () => (await apiCalls.getPayableItemsApi(['unpaid'], 1, 30, '')).data;

test("a split request is paid once everybody has paid, counting the receiver's own share", async () => {
  const server = await start();
  const { id, shareIds } = split(server, ben, user);
  // Ben's own share was stored as 'marked' and the request belongs to Ben, so the user sees one
  // item: their own share.
  expect(await openPayables()).toMatchObject([{ single_payable: { id: shareIds[1] } }]);

  await pay(server, shareIds[1]);
  // The marked share and the paid one make 2 of 2. One person other than Ben takes part, hence
  // one_on_one.
  expect(await read(id)).toMatchObject({
    state: 'paid',
    one_on_one: true,
    total_payables: 2,
    total_payables_paid: 2,
  });
  expect(await openPayables()).toEqual([]);
});

test("anyone may pay the share of a person without an account, but not another user's", async () => {
  const server = await start();
  // No user has the id 'typed', so that share is stored without a splitted_user.
  const [cleos, guests = ''] = split(server, cleo, { id: 'typed' }).shareIds;
  await expect(pay(server, cleos)).rejects.toThrow(UnauthorizedError);
  // Declining is stricter than paying: a share without an account has no debtor, so nobody passes
  // the check for it.
  await expect(apiCalls.cancelSinglePayableApi(guests)).rejects.toThrow(UnauthorizedError);
  await pay(server, guests);
  expect(server.singlePayables.get(guests)).toMatchObject({
    payer: { user: { id: user.id } },
    payer_message: 'Thanks',
  });
});

test.each([
  ['cancelled', { cancelled_at: 1 }],
  ['expired', { expires_at: 1 }],
])('a share of a request that is %s is not open and can not be paid', async (_, ending) => {
  const server = await start();
  const { id, shareIds } = split(server, user, cleo);
  // Just the request changes. The share itself stays 'unpaid', so this shows that the state of the
  // request is taken into account. The time 1 lies far in the past.
  server.singleRequests.change(id, ending);
  await expect(pay(server, shareIds[0])).rejects.toThrow('can no longer be paid');
  expect(await openPayables()).toEqual([]);
});

test('an open request takes only its own amount, and ignores abandoned payments', async () => {
  const server = await start();
  const { id } = addSingleRequest(server, ben, { amount: euros(500) });
  // One cent is offered where 500 were asked, and the request has no variable amount.
  await expect(apiCalls.createSinglePayableApi(id, euros(1))).rejects.toThrow('not the amount');

  // This first attempt is left unpaid. It must not show up in the totals, which is why one payable
  // is expected below and not two.
  await apiCalls.createSinglePayableApi(id, euros(500));
  await pay(server, (await apiCalls.createSinglePayableApi(id, euros(500))).single_payable.id);
  expect(await read(id)).toMatchObject({ total_payables: 1, total_amount_paid: euros(500) });
  expect(await openPayables()).toEqual([]);
});
