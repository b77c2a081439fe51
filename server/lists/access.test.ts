/*
 * Checks that records stay closed to users who have no part in them, and that removing a list
 * member depends on the balance. The tests seed a server with startApp and then call it through
 * the API client or a plain fetch. The first test takes its cases from the app's own route table,
 * so a new route with an id is covered without being listed here, unless it matches one of the
 * exceptions. The other tests share the records at the top.
 */
import { mapValues } from 'es-toolkit/object';
import { apiCalls } from '@/api/apiCalls';
import { apiClient } from '@/api/apiClient';
import { UnauthorizedError } from '@/api/errors';
import { record, when } from '@/api/shape';
import { startApp } from '@/testing/startApp';
import { startSession } from '../accounts/sessions';
import { createApp } from '../app';
import {
  euros,
  makeBankAccount,
  makeDirectPayable,
  makeExpense,
  makeIncome,
  makeList,
  makeListPayment,
  makeMember,
  makeMemberOf,
  makePayment,
  makePaymentRequest,
  makeSinglePayable,
  makeSinglePaymentRequest,
  makeUser,
  splitEqually,
} from '../store/records';

/**
 * An outsider in the first two tests; in the last one this user gets a member record on the list.
 */
const user = makeUser();
const list = makeList();
const ben = makeMember({ list_id: list.id, nickname: 'Ben' });
/**
 * Ben pays and bears the whole cost, so this expense leaves nobody in debt. Tests that need a debt
 * replace the shares.
 */
const lunch = makeExpense({
  list_id: list.id,
  payed_by_id: ben.id,
  shares: splitEqually(euros(1000), [ben.id]),
});

/** Routes that only affect the requesting user, or that any user may read. */
const PERSONAL = /^\/api\/(devices|friends|oauth_accounts|public_profiles)\//;

/** Routes for anyone who has the link to a record. */
const LINKED = [
  'GET /api/payment_requests/:id',
  'POST /api/payment_requests/:id/payments',
  'GET /api/single_payment_requests/:id',
  'GET /api/single_payment_requests/:id/single_payables',
  'POST /api/single_payment_requests/:id/single_payables',
  'GET /api/single_payables/:id',
];

test("every route responds with 403 for other users' records", async () => {
  // The host is signed in and on the list, while `user` is merely registered.
  const host = makeUser();
  const own = makeMemberOf(list, host);
  // The host bears the lunch that Ben paid for, which leaves a balance to settle.
  const { server } = await startApp({
    user: host,
    users: [user],
    lists: [list],
    members: [own, ben],
    expenses: [{ ...lunch, shares: splitEqually(euros(1000), [own.id]) }],
    incomes: [makeIncome({ id: 'deposit', list_id: list.id, received_by_id: ben.id })],
    listPayments: [
      makeListPayment({ id: 'gift', list_id: list.id, payer_id: ben.id, beneficiary_id: own.id }),
    ],
    paymentRequests: [
      makePaymentRequest({ id: 'request', payable: { list_payment: { id: 'gift' } } }),
    ],
    directPayables: [makeDirectPayable(host, makeUser(), { id: 'direct' })],
    singleRequests: [makeSinglePaymentRequest({ id: 'tickets', beneficiary: { user: host } })],
    singlePayables: [makeSinglePayable({ id: 'ticket', single_payment_request_id: 'tickets' })],
    financialAccounts: [makeBankAccount(host, { id: 'bank' })],
    payments: [
      makePayment({
        id: 'payment',
        payable: { kind: 'list_payment', id: 'gift' },
        payer: { user: { id: host.id } },
      }),
    ],
    imports: [{ id: 'trip', list_id: list.id, outcome: 'finished', asked: true }],
    splitTemplates: [
      { id: 'couple', list_id: list.id, name: 'Couple', share_type: 'factor', shares: [] },
    ],
  });
  // Settling creates the settle and commitments whose ids are looked up next.
  await apiClient.post(`/lists/${list.id}/settles`);
  // Keyed by the path segment after /api: '/api/lists/:id' splits into '', 'api', 'lists' and
  // ':id', so index 2 gives 'lists'. A new kind of record needs an entry here, or the text
  // 'undefined' is sent as its id.
  const ids: Record<string, string | undefined> = {
    users: host.id,
    accounts: host.id,
    lists: list.id,
    imports: 'trip',
    members: ben.id,
    expenses: lunch.id,
    incomes: 'deposit',
    list_payments: 'gift',
    split_templates: 'couple',
    settles: server.settles.where()[0]?.id,
    commitments: server.commitments.where()[0]?.id,
    payment_requests: 'request',
    single_payment_requests: 'tickets',
    single_payables: 'ticket',
    financial_accounts: 'bank',
    direct_payables: 'direct',
    paypal: 'bank',
    payments: 'payment',
  };

  // The token belongs to `user`, not to the host, so the requests below set their own header
  // instead of going through apiClient.
  const headers = { Authorization: `Bearer ${startSession(server, user.id).id}` };
  const statuses: Record<string, number> = {};
  for (const { method, path } of createApp(server).routes) {
    if (!path.includes(':id') || !path.startsWith('/api/') || PERSONAL.test(path)) continue;
    if (LINKED.includes(`${method} ${path}`)) continue;
    const address = path.replace(':id', `${ids[path.split('/')[2] ?? '']}`);
    // No body is sent, so a route that reads its body before checking access would not answer 403
    // here.
    const answer = await fetch(new URL(address, apiClient.endpoint), { method, headers });
    statuses[`${method} ${path}`] = answer.status;
  }
  // Without this, a filter that skipped every route would compare two empty objects and pass.
  expect(Object.keys(statuses).length).toBeGreaterThan(30);
  // Comparing the whole map makes a failure name the routes that answered differently.
  expect(statuses).toEqual(mapValues(statuses, () => 403));
});

test("lists and search return nothing from other users' lists", async () => {
  await startApp({ user, lists: [list], members: [ben], expenses: [lunch] });
  expect((await apiCalls.getListsApi('lists', 1, 15, {})).data).toEqual([]);
  // Collections filter instead of refusing: even when the list is named, the answer is an empty
  // page and not a 403.
  const found = await apiClient.get(`/list_items/search?filter[lists]=${list.id}`);
  expect(found.read(record({ data: when(Array.isArray) })).data).toEqual([]);
});

test('a member can be removed once their balance is zero', async () => {
  const own = makeMemberOf(list, user);
  // Ben paid for both, so he is owed the other half and his balance is not zero.
  const shared = { ...lunch, shares: splitEqually(euros(1000), [ben.id, own.id]) };
  await startApp({ user, lists: [list], members: [ben, own], expenses: [shared] });
  expect((await apiCalls.getListMemberApi(ben.id)).permissions?.delete).toBe(false);
  await expect(apiCalls.deleteListMemberApi(ben.id)).rejects.toThrow('balance');

  // This was the list's one expense, so Ben's balance returns to zero.
  await apiCalls.deleteExpenseListItemContainerApi(lunch.id);
  const removed = await apiCalls.deleteListMemberApi(ben.id);
  expect(removed?.member.deleted_at).toEqual(expect.any(Number));
  // The removed record still exists, but it can no longer be edited.
  await expect(apiCalls.updateListMember(ben.id, 'Benny')).rejects.toThrow(UnauthorizedError);
});
