import { euros } from '@server/store/records';
import { json, serve } from '@/testing/serve';
import { apiCalls } from '../apiCalls';
import { Api } from '../client';
import { ApiError, ZelvantoError } from '../errors';
import { reportUnexpected } from '../reportUnexpected';
import type { ListSearchListItemsFilters } from './listSearch';

let server: Awaited<ReturnType<typeof serve>>;

beforeAll(async () => {
  server = await serve();
  Api.create(server.address, 'en');
});

beforeEach(() => {
  server.answer = (response) => json(response, {});
});

afterAll(() => server.close());

/** For tests that look at the request only: the server's `{}` fits hardly any shape. */
const send = (call: () => Promise<unknown>) => call().catch(reportUnexpected);

const lastAsked = () => {
  const { method, url, body = '' } = server.asked.at(-1) ?? {};
  return { request: `${method} ${url}`, body };
};

const amount = { fractional: 1250, currency: 'EUR' };

const everything: ListSearchListItemsFilters = {
  lists: [],
  types: [],
  settled: null,
  involvedMembers: [],
  payers: [],
  categories: [],
  currency: null,
  amount: { min: null, max: null },
  period: { from: null, to: null },
};
const search = (filters: Partial<ListSearchListItemsFilters>) =>
  apiCalls.getListSearchListItemsApi('', 1, 15, ['category'], { ...everything, ...filters }, 'key');
const SEARCH =
  'GET /list_items/search?aggregations=category&query=&page=1&per_page=15' +
  '&filter[lists]=&filter[types]=&filter[involved_members]=&filter[payers]=&filter[categories]=';

describe('query strings', () => {
  test.each([
    [
      'active and archived lists',
      () => apiCalls.getListsApi('key', 1, 15, {}),
      'GET /lists?page=1&per_page=15',
    ],
    [
      'active lists',
      () => apiCalls.getListsApi('key', 1, 15, { archived: false }),
      'GET /lists?page=1&per_page=15&filter[archived]=false',
    ],
    [
      'sorted transactions',
      () => apiCalls.getListItemsApi('l1', 2, 15, ['payed_on', 'created_at'], 'desc', false, 'key'),
      'GET /lists/l1/list_items?page=2&per_page=15' +
        '&sort[payed_on]=desc&sort[created_at]=desc&filter[settled]=false',
    ],
    [
      'members',
      () => apiCalls.getListMembersApi('l1', 1),
      'GET /lists/l1/members?page=1&filter[member_set]=available&per_page=50',
    ],
    [
      'all friends',
      () => apiCalls.getFriendsApi('', 1, 100, 'key'),
      'GET /friends?page=1&per_page=100',
    ],
    [
      'friends by name',
      () => apiCalls.getFriendsApi('Tom & Ana', 1, 100, 'key'),
      'GET /friends?filter[name]=Tom%20%26%20Ana&page=1&per_page=100',
    ],
    [
      'an email address with a plus sign',
      () => apiCalls.getAccountStatusesApi('ana+trip@example.com', 'key'),
      'GET /account_statuses?filter[email]=ana%2Btrip%40example.com',
    ],
    [
      'payables in two states',
      () => apiCalls.getPayableItemsApi(['paid', 'unpaid'], 1, 30, 'key'),
      'GET /payables?page=1&per_page=30&filter[state]=paid%2Cunpaid',
    ],
    [
      'accounts in every state',
      () => apiCalls.getFinancialAccountsApi(1, 100, 'key'),
      'GET /financial_accounts?filter[state]=inactive%2Cactive%2Cpending&page=1&per_page=100',
    ],
    [
      'single payables in one state',
      () => apiCalls.getSinglePayablesPaginatedApi('r1', ['paid'], ['u1', 'u2'], [], 1, 30, 'key'),
      'GET /single_payment_requests/r1/single_payables?page=1&per_page=30' +
        '&filter[included_users]=u1%2Cu2&filter[state]=paid',
    ],
    [
      'single payables in several states',
      () => apiCalls.getSinglePayablesPaginatedApi('r1', ['paid', 'unpaid'], [], [], 1, 30, 'key'),
      'GET /single_payment_requests/r1/single_payables?page=1&per_page=30',
    ],
    ['a search without filters', () => search({}), SEARCH],
    [
      'a search with every filter',
      () =>
        search({
          settled: false,
          currency: 'EUR',
          amount: { min: '5', max: '10.50' },
          period: { from: new Date(2024, 2, 1, 23), to: new Date(2024, 2, 31) },
        }),
      `${SEARCH}&filter[settled]=false&filter[currency]=EUR&filter[amount][min]=5` +
        '&filter[amount][max]=10.50&filter[period][from]=2024-03-01&filter[period][to]=2024-03-31',
    ],
    [
      'a search with only a start date',
      () => search({ period: { from: new Date(2024, 2, 1), to: null } }),
      `${SEARCH}&filter[period][from]=2024-03-01`,
    ],
    [
      'a search with only an end date',
      () => search({ period: { from: null, to: new Date(2024, 2, 1) } }),
      `${SEARCH}&filter[period][from]=1970-01-01&filter[period][to]=2024-03-01`,
    ],
    ['a search with an incomplete currency code', () => search({ currency: 'EU' }), SEARCH],
  ])('%s', async (_, call, request) => {
    await send(call);
    expect(lastAsked().request).toBe(request);
  });
});

describe('request bodies', () => {
  test.each([
    [
      'empty fields of a new member are omitted',
      () => apiCalls.createListMember('l1', { nickname: ' Ana ', email: '' }),
      'POST /lists/l1/members',
      { member: { nickname: 'Ana' } },
    ],
    [
      "a member's email address is trimmed and lower-cased",
      () => apiCalls.createListMember('l1', { email: ' Ana@Example.com ' }),
      'POST /lists/l1/members',
      { member: { email: 'ana@example.com' } },
    ],
    [
      'joining as a new member sends member_id: null',
      () => apiCalls.acceptInvitationApi('t1'),
      'PATCH /invitations/t1',
      { invitation: { member_id: null } },
    ],
    [
      'a payment without a message omits payer_message',
      () => apiCalls.createSinglePayablePaymentApi('f1', 'p1'),
      'POST /payments',
      { payment: { funding_option_id: 'f1', payable: { single_payable: { id: 'p1' } } } },
    ],
    [
      'the finish URL is encoded as a whole URL, keeping its query',
      () => apiCalls.capturePaymentApi('p1', 'https://example.com/a b?c=d&e=f'),
      'POST /payments/p1/capture',
      { capture: { options: { finish_url: 'https://example.com/a%20b?c=d&e=f' } } },
    ],
    [
      'a changed amount is sent without its currency',
      () => apiCalls.patchSingelPayableApi('p1', { amount }),
      'PATCH /single_payables/p1',
      { single_payable: { amount: { fractional: 1250 } } },
    ],
    [
      'registration sends the email address as typed',
      () => apiCalls.createUser('Ana', 'Vos', 'Ana@Example.com', 'secret-word', false),
      'POST /users',
      {
        user: {
          email: 'Ana@Example.com',
          password: 'secret-word',
          first_name: 'Ana',
          last_name: 'Vos',
          terms_accepted: true,
          subscribed_for_updates: false,
          intent_url: '',
        },
      },
    ],
    [
      'a device without push notifications omits fcm_token',
      () => apiCalls.patchDeviceApi({ id: 'd1', name: 'Phone', fcm_token: undefined }),
      'PATCH /devices/d1',
      { device: { id: 'd1', name: 'Phone' } },
    ],
  ])('%s', async (_, call, request, body) => {
    await send(call);
    expect(lastAsked().request).toBe(request);
    expect(JSON.parse(lastAsked().body)).toEqual(body);
  });
});

test.each([
  ['an expense', apiCalls.patchListExpenseImageApi, 'PATCH /expenses/7/image'],
  ['an income', apiCalls.patchListIncomeImageApi, 'PATCH /incomes/7/image'],
  ['a money transfer', apiCalls.patchListListPaymentImageApi, 'PATCH /list_payments/7/image'],
])('the image of %s is uploaded to its own route', async (_, upload, request) => {
  await upload('7', 'receipt.png', 'image/png', __filename);
  expect(lastAsked().request).toBe(request);
});

test('a token from a deep link is URL-encoded, which prevents path traversal', async () => {
  await send(() => apiCalls.getInvitationApi('../users/current?x=1'));
  expect(lastAsked().request).toBe('GET /invitations/..%2Fusers%2Fcurrent%3Fx%3D1');
});

test('a DELETE accepts an empty 204 response', async () => {
  server.answer = (response) => response.writeHead(204).end();
  expect(await apiCalls.deleteFinancialAccountApi('a1')).toBeUndefined();
});

test('a search counts its results by category ids that are texts or numbers', async () => {
  const category = [
    { key: '11', count: 2 },
    { key: 12, count: 1 },
  ];
  const pagination = { current_page: 1, total_pages: 1, total_entries: 0 };
  server.answer = (response) =>
    json(response, { data: [], aggregations: { category }, pagination });
  expect((await search({})).aggregations).toEqual({ category });
});

test('an HTML page instead of JSON throws ApiError', async () => {
  server.answer = (response) => response.end('<h1>Welcome to our hotel</h1>');
  await expect(apiCalls.createListApi('Weekend', 'EUR')).rejects.toThrow(ApiError);
});

test.each([
  ['done', 201, true],
  ['another 2xx status', 200, false],
])('requesting a password reset succeeds only with 201: %s', async (_, status, isDone) => {
  server.answer = (response) => response.writeHead(status).end();
  expect(await apiCalls.forgotPasswordApi('ana@example.com')).toBe(isDone);
});

test('errors of handledByCaller calls skip the app-wide error handler', async () => {
  const onError = jest.fn();
  Api.instance().onError = onError;
  server.answer = (response) => json(response, { message: 'No.' }, 422);

  await expect(apiCalls.getSettleItemApi('s1', { etag: false })).rejects.toThrow(ZelvantoError);
  // The payment screen shows why a payment has failed.
  await expect(apiCalls.createSinglePayableApi('r1', euros(1000))).rejects.toThrow(ZelvantoError);
  expect(onError).not.toHaveBeenCalled();
  await expect(apiCalls.createListApi('Trip', 'EUR')).rejects.toThrow(ZelvantoError);
  expect(onError).toHaveBeenCalledTimes(1);
});
