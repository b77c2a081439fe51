import {
  euros,
  makeExpense,
  makeList,
  makeMember,
  makeMemberOf,
  makeUser,
  splitEqually,
} from '@server/store/records';
import { waitFor } from '@testing-library/react-native';
import { range } from 'es-toolkit/math';
import { delay } from 'es-toolkit/promise';
import { apiClient } from '@/api/apiClient';
import { SignedOutError, UnauthorizedError, ZelvantoError } from '@/api/errors';
import type { Expense } from '@/api/records/listItems';
import { listCurrentMemberSelector } from '@/members/selectors';
import { leaveListThunk } from '@/members/thunks';
import { resetStoreThunk } from '@/state/logout';
import { deleteList } from '@/state/slices/lists';
import { localSyncByKeySelector, markStale } from '@/state/slices/localSync';
import { getPaginationMetadata } from '@/state/slices/metadata';
import { selectMyListBalanceByListId } from '@/state/slices/myBalances';
import { ARCHIVED_LISTS_VIEW, LISTS_VIEW } from '@/state/sync/listViews';
import { refreshPaymentsThunk } from '@/state/sync/refreshPayments';
import { syncKeyForList } from '@/state/sync/syncKeys';
import { until } from '@/testing/serve';
import { startApp } from '@/testing/startApp';
import { deleteListTransactionThunk, getExpenseThunk } from '@/transactions/thunks';
import { infiniteListsSelector } from './selectors';
import {
  createListThunk,
  getListInfoThunk,
  getListsThunk,
  listArchiveThunk,
  prefetchListsThunk,
  refreshChangedListThunk,
} from './thunks';

const ana = makeUser({ id: 'ana' });
const flat = makeList({ id: 'flat', modified_at: 3 });
const trip = makeList({ id: 'trip', modified_at: 2 });
const old = makeList({ id: 'old', modified_at: 1 });

async function start() {
  const { server, store } = await startApp({
    user: ana,
    lists: [flat, trip, old],
    members: [
      makeMemberOf(flat, ana),
      makeMemberOf(trip, ana, { id: 'ana-in-trip' }),
      makeMemberOf(old, ana, { archived: true }),
    ],
  });
  return {
    server,
    store,
    load: (archived = false, { page = 1, perPage = 15, reset = false } = {}) =>
      store.dispatch(getListsThunk(page, perPage, reset, { archived })),
    shown: (archived = false) =>
      infiniteListsSelector(store.getState(), archived).map((item) => 'id' in item && item.id),
    isFresh: (key: string) => {
      const { isInitialized, needsSync } = localSyncByKeySelector(store.getState(), key);
      return isInitialized && !needsSync;
    },
  };
}

test.each([
  ['lists tab', false, 1, ['/balances', '/lists false', '/lists true']],
  ['archived lists', true, 1, ['/lists false', '/lists true']],
  ['lists tab', false, 2, ['/balances', '/lists false']],
  ['archived lists', true, 2, []],
])('loading the %s (archived: %s), page %d, requests %j', async (_, archived, page, expected) => {
  const { server, load } = await start();
  await load(archived, { perPage: 1 });
  server.requests.length = 0;
  await load(archived, { page, perPage: 1, reset: true });

  const asked = server.requests.map((request) => {
    const { pathname, searchParams } = new URL(request.path, 'http://server');
    const view = searchParams.get('filter[archived]');
    return pathname.replace('/api', '') + (view ? ` ${view}` : '');
  });
  expect(asked.sort()).toEqual(expected);
});

test('fetching the first page also fetches the balances and the other view', async () => {
  const { store, load, shown, isFresh } = await start();
  await load();
  expect(shown()).toEqual(['flat', 'trip']);
  expect(shown(true)).toEqual(['old']);
  expect(getPaginationMetadata(store.getState(), ARCHIVED_LISTS_VIEW).totalEntries).toBe(1);
  expect(isFresh(ARCHIVED_LISTS_VIEW)).toBe(true);
  expect(selectMyListBalanceByListId(store.getState(), 'flat')?.balance.amount.fractional).toBe(0);
});

test.each([
  ['returns 304', undefined, true],
  ['failed', expect.any(ZelvantoError), false],
])('the other view is stored even when the requested view %s', async (_, expected, wasLoaded) => {
  const { server, load, shown, isFresh } = await start();
  if (wasLoaded) await load(true);
  else server.faults.push({ path: '/api/lists?page=1', status: 500, body: { message: 'Sorry' } });
  server.lists.put(makeList({ id: 'new', modified_at: 4 }));
  server.members.put(makeMember({ list_id: 'new', user_id: 'ana' }));

  expect(await load(true).catch((error) => error)).toEqual(expected);
  expect(shown()).toEqual(['new', 'flat', 'trip']);
  expect([LISTS_VIEW, ARCHIVED_LISTS_VIEW].map(isFresh)).toEqual([true, wasLoaded]);
});

test('the other view is not marked fresh when its request fails', async () => {
  const { server, load, isFresh } = await start();
  server.faults.push({ path: '/api/lists?page=0', status: 500 });
  await load();
  expect([LISTS_VIEW, ARCHIVED_LISTS_VIEW].map(isFresh)).toEqual([true, false]);
});

test('a new list is in the feed before the lists tab is opened again', async () => {
  const { store, load, shown } = await start();
  await load();
  const { list } = await store.dispatch(createListThunk('Boat', 'EUR'));
  await waitFor(() => expect(shown()).toContain(list.id));
});

test('a refresh drops all pages after the first', async () => {
  const { load, shown } = await start();
  await load(false, { perPage: 1 });
  await load(false, { perPage: 1, page: 2 });
  expect(shown()).toEqual(['flat', 'trip']);
  await load(false, { perPage: 1, reset: true });
  expect(shown()).toEqual(['flat']);
});

test('a list that is pushed from page 1 to page 2 stays in the feed', async () => {
  const { server, load, shown } = await start();
  await load(false, { perPage: 1 });
  await load(false, { perPage: 1, page: 2 });
  server.lists.change('trip', { modified_at: 5 });
  await load(false, { perPage: 1 });
  expect(shown()).toEqual(['trip', 'flat']);
});

test('a change that stays on page 1 fetches no later pages', async () => {
  const { server, load } = await start();
  await load(false, { perPage: 1 });
  await load(false, { perPage: 1, page: 2 });
  server.lists.change('flat', { modified_at: 5 });
  server.requests.length = 0;
  await load(false, { perPage: 1 });
  expect(server.requests.filter(({ path }) => path.includes('page=2'))).toEqual([]);
});

test('an archived list moves to the other view and back', async () => {
  const { server, store, load, shown, isFresh } = await start();
  await load();
  await store.dispatch(listArchiveThunk('trip', 'ana', true, true));
  expect(server.members.get('ana-in-trip').archived).toBe(true);
  expect(shown()).toEqual(['flat']);
  expect([LISTS_VIEW, ARCHIVED_LISTS_VIEW].map(isFresh)).toEqual([false, false]);

  await load();
  expect(shown(true)).toEqual(['trip', 'old']);
  await store.dispatch(listArchiveThunk('trip', 'ana', false, true));
  await load();
  expect(shown()).toEqual(['flat', 'trip']);
});

test('a list archived from page 2 shows only in the archived view after a refetch', async () => {
  const { store, load, shown } = await start();
  await load(false, { perPage: 1 });
  await load(false, { perPage: 1, page: 2 });
  await store.dispatch(listArchiveThunk('trip', 'ana', true, true));
  await load(false, { perPage: 1 });
  expect([shown(), shown(true)]).toEqual([['flat'], ['trip']]);
});

test('a stale response does not bring back a list that was just archived', async () => {
  const { server, store, load, shown } = await start();
  await load();
  server.faults.push({ path: '/api/balances', delayMs: 300 });
  const late = load(false, { reset: true });
  await store.dispatch(listArchiveThunk('trip', 'ana', true, true));
  await load();
  await late;
  expect([shown(), shown(true)]).toEqual([['flat'], ['trip', 'old']]);
});

test('a stale response does not bring back a list from which somebody has removed the user', async () => {
  const { server, store, load, shown } = await start();
  await load();
  server.faults.push({ path: '/api/balances', delayMs: 300 });
  const late = load(false, { reset: true });
  await until(() => server.requests.filter(({ status }) => status === 200).length === 5);
  server.members.delete('ana-in-trip');
  await expect(store.dispatch(getListInfoThunk('trip', 'ana'))).rejects.toThrow(UnauthorizedError);
  await late;
  expect(shown()).toEqual(['flat']);
});

test.each([
  ['at once', true],
  ['one after another', false],
])('six expenses deleted %s cost at most 18 requests', async (_, isAtOnce) => {
  const { server, store, load } = await start();
  const shares = splitEqually(euros(100), ['ana-in-trip', 'ben']);
  const bill = { list_id: 'trip', payed_by_id: 'ana-in-trip', amount: euros(100), shares };
  const bills = range(6).map(() => server.expenses.put(makeExpense(bill)));
  await load();
  const balance = () => selectMyListBalanceByListId(store.getState(), 'trip')?.balance.amount;
  expect(balance()?.fractional).toBe(300);
  server.requests.length = 0;

  const remove = async ({ id }: Expense) => {
    await store.dispatch(deleteListTransactionThunk('expense', id));
    store.dispatch(refreshChangedListThunk('trip'));
  };
  if (isAtOnce) await Promise.all(bills.map(remove));
  else for (const one of bills) await remove(one);
  await waitFor(() => expect(balance()?.fractional).toBe(0));
  // Needless requests would follow.
  await delay(200);
  const reads = server.requests.filter(({ method }) => method === 'GET');
  expect(reads.length).toBeLessThanOrEqual(18);
});

test.each([
  ['the lists after a change', prefetchListsThunk],
  ['the payments after a payment', refreshPaymentsThunk],
])('failures to refresh %s are not shown', async (_, refreshThunk) => {
  const { server, store } = await start();
  const onError = jest.fn();
  apiClient.onError = onError;
  store.dispatch(markStale(LISTS_VIEW));
  server.faults.push({ method: 'GET', status: 500, times: 9 });
  await store.dispatch(refreshThunk());
  expect(server.requests).not.toEqual([]);
  expect(onError).not.toHaveBeenCalled();
  apiClient.onError = undefined;
});

test.each([
  ['shown after pulling to refresh', true],
  ['not shown when the tab refreshes itself', false],
])('a failure of the balances alone is %s', async (_, reset) => {
  const { server, load } = await start();
  const onError = jest.fn();
  apiClient.onError = onError;
  server.faults.push({ path: '/api/balances', status: 500 });
  await load(false, { reset });
  expect(onError).toHaveBeenCalledTimes(reset ? 1 : 0);
  apiClient.onError = undefined;
});

test('a response that arrives after a sign-out is not stored', async () => {
  const { store, load, shown } = await start();
  const late = load();
  store.dispatch(resetStoreThunk());
  await expect(late).rejects.toThrow(SignedOutError);
  expect(shown()).toEqual([]);
});

test('a list stays in the feed when archiving fails', async () => {
  const { server, store, load, shown, isFresh } = await start();
  await load();
  server.faults.push({ method: 'PATCH', status: 500 });
  await expect(store.dispatch(listArchiveThunk('trip', 'ana', true, true))).rejects.toThrow();
  expect(shown()).toEqual(['flat', 'trip']);
  expect(isFresh(LISTS_VIEW)).toBe(true);
});

describe('a single list', () => {
  test('is refetched without its ETag when it is missing from the store', async () => {
    const { store } = await start();
    const load = () => store.dispatch(getListInfoThunk('trip', 'ana'));
    await load();
    store.dispatch(deleteList({ listId: 'trip' }));
    expect((await load())?.list.id).toBe('trip');
  });

  test('marks both views as stale when the user is no longer a member', async () => {
    const { server, store, load, isFresh } = await start();
    await load();
    await store.dispatch(getListInfoThunk('trip', 'ana'));
    server.members.delete('ana-in-trip');
    await expect(store.dispatch(getListInfoThunk('trip', 'ana'))).rejects.toThrow(
      UnauthorizedError,
    );
    expect([LISTS_VIEW, ARCHIVED_LISTS_VIEW, syncKeyForList('trip')].map(isFresh)).toEqual([
      false,
      false,
      false,
    ]);
  });

  test('is no longer archived once another device has taken that back', async () => {
    const { server, store } = await start();
    const load = () => store.dispatch(getListInfoThunk('trip', 'ana'));
    const isArchived = () =>
      listCurrentMemberSelector(store.getState(), 'trip', 'ana')?.member.archived;
    await load();
    await store.dispatch(listArchiveThunk('trip', 'ana', true, true));
    expect(isArchived()).toBe(true);
    server.members.change('ana-in-trip', { archived: false });
    await load();
    expect(isArchived()).toBe(false);
  });

  test.each([
    [
      'deletes the member when the user leaves without anonymising',
      false,
      { user_id: 'ana', isDeleted: true },
    ],
    [
      'keeps an anonymous member when the user leaves with anonymising',
      true,
      { user_id: null, isDeleted: false },
    ],
  ])('%s', async (_, anonymise, expected) => {
    const { server, store, load, shown } = await start();
    const shares = splitEqually(euros(1000), [anonymise ? 'ben' : 'ana-in-trip']);
    const expense = makeExpense({ list_id: 'trip', payed_by_id: 'ana-in-trip', shares });
    server.expenses.put(expense);
    await load();
    await store.dispatch(getExpenseThunk(expense.id));
    await store.dispatch(leaveListThunk('trip', 'ana', anonymise));
    expect(shown()).toEqual(['flat']);
    expect(store.getState().listItems.data).toEqual({});
    const { user_id, deleted_at } = server.members.get('ana-in-trip');
    expect({ user_id, isDeleted: deleted_at !== null }).toEqual(expected);
    await load();
    expect(shown()).toEqual(['flat']);
  });
});

test('a list that waits for its member at a sign-out is not stored', async () => {
  const { server, store } = await start();
  server.faults.push({ path: '/api/lists/trip/members', delayMs: 200 });
  const get = jest.spyOn(apiClient, 'get');
  const late = store.dispatch(getListInfoThunk('trip', ana.id));
  await get.mock.results[get.mock.calls.findIndex(([path]) => path === '/lists/trip')]?.value;
  store.dispatch(resetStoreThunk());
  await late;
  expect(store.getState().lists.ids).toEqual([]);
});
