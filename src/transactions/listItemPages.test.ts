import { settleList } from '@server/settlement/settleList';
import {
  euros,
  makeExpense,
  makeList,
  makeMember,
  makeMemberOf,
  makeUser,
  splitEqually,
} from '@server/store/records';
import { range } from 'es-toolkit/math';
import { ApiError, NotFoundError, UnauthorizedError } from '@/api/errors';
import type { Expense } from '@/api/records/listItems';
import { listMembersArraySelector } from '@/members/selectors';
import { fetchAllListMembersThunk } from '@/members/thunks';
import { selectList, upsertList } from '@/state/slices/lists';
import { localSyncByKeySelector, markFresh } from '@/state/slices/localSync';
import { LISTS_VIEW } from '@/state/sync/listViews';
import type { ListTransactionRequest } from '@/state/transactions/queueEntries';
import { until } from '@/testing/serve';
import { startApp } from '@/testing/startApp';
import { exchangeRateSelector } from './exchangeRates';
import { getListItemsThunk } from './listItemPages';
import { createListQueueTransaction } from './queueThunks';
import { createListTransactionThunk } from './thunks';

const ana = makeUser({ id: 'ana' });
const trip = makeList({ id: 'trip' });
const permissions = { read: true, update: true, delete: true };
const own = makeMemberOf(trip, ana, { id: 'own' });
const removed = (id: string) => makeMember({ id, list_id: trip.id, deleted_at: 1 });

const expense = (id: string, fields?: Partial<Expense>) =>
  makeExpense({ id, list_id: trip.id, payed_by_id: own.id, ...fields });

/** Expenses "0" to "3", newest first, which fill two pages. */
const four = range(4).map((age) => expense(String(age), { created_at: 1000 - age }));

const taxi: ListTransactionRequest = {
  type: 'expense',
  id: 'taxi',
  list_id: trip.id,
  name: 'Taxi',
  date: '2024-05-03',
  member_id: own.id,
  source_amount: euros(500),
  amount: euros(500),
  exchange_rate: 1,
  shares_attributes: splitEqually(euros(500), [own.id]),
};

async function start(expenses = four) {
  const { server, store } = await startApp({
    user: ana,
    lists: [trip],
    members: [own, removed('ben'), removed('cleo')],
    expenses,
  });
  store.dispatch(upsertList({ container: { list: trip, permissions } }));
  return {
    server,
    store,
    load: (page: number, reset = false) =>
      store.dispatch(
        getListItemsThunk(
          page,
          2,
          reset,
          trip.id,
          ana.id,
          ['payed_on', 'created_at'],
          'desc',
          false,
        ),
      ),
    ids: () => store.getState().listItems.data[trip.id]?.unsettled_ids.join(' '),
    memberIds: () =>
      listMembersArraySelector(store.getState(), trip.id).map(({ member }) => member.id),
  };
}

describe('later pages', () => {
  async function startWithAll() {
    const app = await start();
    await app.load(1);
    await app.load(2);
    const page2 = { path: `/api/lists/${trip.id}/list_items?page=2` };
    return { ...app, page2 };
  }

  test('are appended, and stay until the list is reset', async () => {
    const { server, load, ids } = await startWithAll();
    server.expenses.change('0', { name: 'Renamed' });
    await load(1);
    expect(ids()).toBe('0 1 2 3');
    await load(1, true);
    expect(ids()).toBe('0 1');
  });

  test('stay with what has left page 1 until they are fetched again', async () => {
    const { server, load, ids, page2 } = await startWithAll();
    server.expenses.delete('1');
    server.expenses.put(expense('new', { created_at: 2000 }));
    server.faults.push({ ...page2, status: 500 });
    await expect(load(1)).rejects.toThrow(ApiError);
    expect(ids()).toBe('0 1 2 3 new');
    await load(1);
    expect(ids()).toBe('0 2 3 new');
  });

  test('leave what the user adds while they are fetched', async () => {
    const { server, store, load, ids, page2 } = await startWithAll();
    server.expenses.change('0', { name: 'Renamed' });
    server.faults.push({ ...page2, delayMs: 200 });
    const loading = load(1);
    await until(() => server.faults.length === 0);
    await store.dispatch(createListTransactionThunk(taxi));
    await loading;
    expect(ids()).toBe('taxi 0 1 2 3');
  });

  test('go with a settlement', async () => {
    const { server, load, ids } = await startWithAll();
    settleList(server, trip.id);
    await load(1);
    expect(ids()).toBe('');
  });
});

test('the queue is sent even when the page is beyond the last, and the balances follow', async () => {
  const { server, store, load } = await start([]);
  await store.dispatch(createListQueueTransaction(trip.id, ana.id, taxi));
  await load(3);
  expect(server.requests.map(({ method, status }) => [method, status])).toEqual([['POST', 201]]);
  expect(store.getState().localSync[`list-balance-${trip.id}`]?.needsSync).toBe(true);
});

test.each([
  [403, UnauthorizedError, true],
  [404, NotFoundError, true],
  [500, ApiError, false],
] as const)(
  'a page that answers %i fails, and drops the list with its items only if it is gone',
  async (status, error, isDropped) => {
    const { server, store, load, ids } = await start();
    await load(1);
    store.dispatch(markFresh(LISTS_VIEW));
    server.faults.push({ path: `/api/lists/${trip.id}/list_items`, status });
    await expect(load(1)).rejects.toThrow(error);
    expect(selectList(store.getState(), trip.id) === undefined).toBe(isDropped);
    expect(ids()).toBe(isDropped ? undefined : '0 1');
    expect(localSyncByKeySelector(store.getState(), LISTS_VIEW).needsSync).toBe(isDropped);
  },
);

test('the exchange rates are fetched with the items, which do not wait for them', async () => {
  const { server, store, load } = await start();
  const rate = () => exchangeRateSelector(store.getState(), 'EUR', 'GBP');
  server.faults.push({ path: '/api/exchange_rates', delayMs: 200 });
  await load(1);
  expect(rate()).toBe(-1);
  await until(() => rate() === 0.86);
});

test('the members are stored before the first items, because the rows show them', async () => {
  const { server, store, load, ids, memberIds } = await start();
  server.faults.push({ path: `/api/lists/${trip.id}/members`, delayMs: 100 });
  const known: string[][] = [];
  store.subscribe(() => {
    if (ids() && known.length === 0) known.push(memberIds());
  });
  await load(1);
  expect(known).toEqual([[own.id]]);
});

describe('removed members that the items name', () => {
  const dinner = expense('dinner', {
    payed_by_id: 'ben',
    shares: splitEqually(euros(1000), [own.id, 'ben', 'cleo']),
  });

  test('are fetched once each', async () => {
    const { server, store, load, memberIds } = await start([dinner]);
    await store.dispatch(fetchAllListMembersThunk(trip.id, false));
    await load(1);
    await load(1, true);
    expect(memberIds().sort()).toEqual(['ben', 'cleo', 'own']);
    expect(server.requests.filter(({ path }) => path.startsWith('/api/members/'))).toHaveLength(2);
  });

  test.each([403, 404] as const)('are skipped after a %i, and the list stays', async (status) => {
    const { server, store, load, ids, memberIds } = await start([dinner]);
    await store.dispatch(fetchAllListMembersThunk(trip.id, false));
    server.faults.push({ path: '/api/members/ben', status });
    await load(1);
    expect([ids(), memberIds()]).toEqual(['dinner', ['own', 'cleo']]);
    expect(selectList(store.getState(), trip.id)).toBeDefined();
  });
});
