import { settleList } from '@server/settlement/settleList';
import type { Database } from '@server/store/database';
import { range } from 'es-toolkit/math';
import { getListSettlementPreviewSelector } from '@/state/slices/listSettlementPreviews';
import { localSyncByKeySelector, markFresh } from '@/state/slices/localSync';
import { ListItemSectionType } from '@/state/transactions/listItemSections';
import { settledItemSectionsSelector } from '@/state/transactions/listItemSelectors';
import { startApp } from '@/testing/startApp';
import { makeTrip, tripExpense } from '@/testing/trip';
import { getListItemsThunk } from '@/transactions/listItemPages';
import { listSettlementsByDateSelector } from './selectors';
import {
  getListBalancesThunk,
  getListSettlementPreviewListThunk,
  getListSettlementsThunk,
  getSettledListItemsThunk,
  getSettleItemThunk,
  getSettlementThunk,
} from './thunks';

const DAY = 24 * 60 * 60;
const FRIDAY_NOON = new Date(2024, 4, 3, 12).getTime() / 1000;

function settleExpenses(server: Database, count: number, time?: number) {
  for (const _ of range(count)) server.expenses.put(tripExpense('ben', 300));
  return settleList(server, 'trip', { time }).id;
}

async function start() {
  const trip = makeTrip();
  const app = await startApp({ ...trip, expenses: [] });
  return { ...app, userId: trip.user.id };
}

test('items and balances that somebody else changed mark each other as stale, once', async () => {
  const { server, store, userId } = await start();
  const loadItems = () =>
    store.dispatch(getListItemsThunk(1, 15, false, 'trip', userId, ['payed_on'], 'desc', false));
  const loadBalances = () => store.dispatch(getListBalancesThunk('trip'));
  const staleKeys = () =>
    ['list-items-trip', 'list-balance-trip'].filter(
      (key) => localSyncByKeySelector(store.getState(), key).needsSync,
    );
  for (const load of [loadItems, loadBalances, loadItems]) await load();
  expect(staleKeys()).toEqual([]);

  server.expenses.put(tripExpense('ben', 300));
  await loadBalances();
  expect(staleKeys()).toEqual(['list-items-trip']);
  await loadItems();
  expect(staleKeys()).toEqual(['list-balance-trip']);
  await loadBalances();
  expect(staleKeys()).toEqual([]);
});

test('an answer without a preview keeps the stored one', async () => {
  const { server, store } = await startApp(makeTrip());
  await store.dispatch(getListSettlementPreviewListThunk('trip'));
  server.faults.push({ status: 200, body: {} });
  await store.dispatch(getListSettlementPreviewListThunk('trip'));

  const preview = getListSettlementPreviewSelector(store.getState(), 'trip');
  expect(preview?.list_commitments).toHaveLength(2);
});

test('a changed settlement marks the payments as stale, an unchanged one does not', async () => {
  const { server, store } = await start();
  const id = settleExpenses(server, 1, FRIDAY_NOON);
  const isStale = () => localSyncByKeySelector(store.getState(), 'payments-open').needsSync;

  const fetched = await store.dispatch(getSettleItemThunk(id));
  expect(isStale()).toBe(true);

  store.dispatch(markFresh('payments-open'));
  expect(await store.dispatch(getSettleItemThunk(id))).toEqual(fetched);
  expect(isStale()).toBe(false);
});

test("the tab's rows are the list's settlements, ten a page, under their dates", async () => {
  const { server, store } = await start();
  const oldest = settleExpenses(server, 1, FRIDAY_NOON - DAY);
  for (const second of range(10)) settleExpenses(server, 1, FRIDAY_NOON + second);
  const rows = () => listSettlementsByDateSelector(store.getState(), 'trip');

  await store.dispatch(getListSettlementsThunk(1, false, 'trip'));
  expect(rows().data).toHaveLength(11);
  await store.dispatch(getListSettlementsThunk(2, false, 'trip'));

  const { data, indices } = rows();
  expect(data).toHaveLength(13);
  expect(indices.map((index) => [index, data[index]])).toEqual([
    [0, { type: 'date', date: '2024-05-03' }],
    [11, { type: 'date', date: '2024-05-02' }],
  ]);
  expect(data.at(-1)).toMatchObject({ settle: { settle: { id: oldest } } });
});

test('a settlement opened by a link is no row until those before it are rows too', async () => {
  const { server, store } = await start();
  const [oldest = ''] = range(12).map((second) => settleExpenses(server, 1, FRIDAY_NOON + second));
  const load = (page: number) => store.dispatch(getListSettlementsThunk(page, false, 'trip'));
  const settlements = () =>
    listSettlementsByDateSelector(store.getState(), 'trip').data.flatMap((row) =>
      row.type === 'settle' ? row.settle.settle.id : [],
    );

  await load(1);
  await store.dispatch(getSettlementThunk(oldest));
  expect(settlements()).toHaveLength(10);
  await load(2);
  expect(settlements()).toHaveLength(12);

  const newest = settleExpenses(server, 1, FRIDAY_NOON + DAY);
  await store.dispatch(getSettlementThunk(newest));
  expect(settlements()[0]).toBe(newest);
  await load(1);
  expect(settlements()).toHaveLength(13);
});

test("a settlement's items and those of all settlements leave no gaps in each other", async () => {
  const { server, store, userId } = await start();
  const old = settleExpenses(server, 40);
  for (const { id } of server.expenses.where()) {
    server.expenses.change(id, { payed_on: '2024-01-01' });
  }
  settleExpenses(server, 20);
  const loadAll = (page: number) =>
    store.dispatch(getListItemsThunk(page, 15, false, 'trip', userId, ['payed_on'], 'desc', true));
  const loadOld = (page: number, reset = false) =>
    store.dispatch(getSettledListItemsThunk(page, reset, 'trip', old));
  const rows = () =>
    ['list-items-settled-trip', `list-settlement-transactions-trip-${old}`].map((key) => {
      const { items } = settledItemSectionsSelector(store.getState(), 'trip', userId, key);
      return items.filter(({ type }) => type === ListItemSectionType.Container).length;
    });

  await loadAll(1);
  await loadOld(1);
  expect(rows()).toEqual([15, 30]);
  await loadAll(2);
  await loadOld(2);
  expect(rows()).toEqual([30, 40]);

  await loadOld(1, true);
  expect(rows()).toEqual([30, 30]);
  settleExpenses(server, 1);
  await loadAll(1);
  expect(rows()).toEqual([30, 30]);
});
