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
import { until } from '@/testing/serve';
import { startApp } from '@/testing/startApp';
import { exchangeRateSelector } from './exchangeRates';
import { getListItemsThunk } from './listItemPages';
import { createListQueueTransaction } from './queueThunks';

const ana = makeUser({ id: 'ana' });
const trip = makeList({ id: 'trip' });
const permissions = { read: true, update: true, delete: true };
const own = makeMemberOf(trip, ana, { id: 'own' });
const removed = (id: string) => makeMember({ id, list_id: trip.id, deleted_at: 1 });

const expense = (id: string, fields?: Partial<Expense>) =>
  makeExpense({ id, list_id: trip.id, payed_by_id: own.id, ...fields });

/** Expenses "0" to "3", newest first, which fill two pages. */
const four = range(4).map((age) => expense(String(age), { created_at: 1000 - age }));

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

test('later pages are appended, and stay until page 1 changes or is reset', async () => {
  const { server, load, ids } = await start();
  await load(1);
  await load(2);
  await load(1);
  expect(ids()).toBe('0 1 2 3');

  server.expenses.change('0', { name: 'Renamed' });
  await load(1);
  expect(ids()).toBe('0 1');

  await load(2);
  expect(ids()).toBe('0 1 2 3');
  await load(1, true);
  expect(ids()).toBe('0 1');
});

test('the queue is sent even when the page is beyond the last, and the balances follow', async () => {
  const { server, store, load } = await start([]);
  const amount = euros(500);
  await store.dispatch(
    createListQueueTransaction(trip.id, ana.id, {
      type: 'expense',
      id: 'taxi',
      list_id: trip.id,
      name: 'Taxi',
      date: '2024-05-03',
      member_id: own.id,
      source_amount: amount,
      amount,
      exchange_rate: 1,
      shares_attributes: splitEqually(amount, [own.id]),
    }),
  );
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
