import { settleList } from '@server/settlement/settleList';
import { makeMember } from '@server/store/records';
import type { Fault } from '@server/testing/controls';
import { waitFor } from '@testing-library/react-native';
import { range } from 'es-toolkit/math';
import { apiCalls } from '@/api/apiCalls';
import { ensureListMembersThunk } from '@/members/thunks';
import { localSyncByKeySelector } from '@/state/slices/localSync';
import { upsertListItem } from '@/state/transactions/listItems';
import { startApp } from '@/testing/startApp';
import { makeTrip, tripExpense } from '@/testing/trip';
import { formatFullSettlement, type SettlementMemberCard } from '../memberCards';
import { balanceOf, memberIdOf } from '../memberTotals';
import { getSettleItemThunk } from '../thunks';
import { getSettlementPreviewThunk, settleListThunk } from './settleThunks';

type App = Awaited<ReturnType<typeof startApp>>;

async function previewOf({ store }: App) {
  const preview = await store.dispatch(getSettlementPreviewThunk('trip'));
  if (!preview) throw new Error('The server sent no preview.');
  return preview;
}

async function settle({ store }: App, preview: Awaited<ReturnType<typeof previewOf>>) {
  const settlement = await store.dispatch(settleListThunk(preview));
  if (settlement === 'outdated') throw new Error('The preview is outdated.');
  return settlement;
}

async function balances() {
  const { balance } = await apiCalls.getListBalanceApi('trip', {
    etag: false,
    modifiedSince: false,
  });
  return new Map(balance.member_totals.map((total) => [memberIdOf(total), balanceOf(total)]));
}

/** Whole numbers below a limit, the same ones on every run. */
const randomFrom = (seed: number) => (limit: number) => {
  seed = (seed * 48_271) % 2_147_483_647;
  return seed % limit;
};

const transfersIn = (cards: SettlementMemberCard[]) =>
  cards
    .flatMap(({ commitments }) => commitments)
    .map(({ payer, beneficiary, amount }) =>
      [payer.nickname, beneficiary.nickname, amount.fractional].join(),
    )
    .sort();

test.each(range(2, 61))('the preview of %i members is exactly what settling does', async (size) => {
  const random = randomFrom(size);
  const trip = makeTrip();
  const app = await startApp({ ...trip, members: trip.members.slice(0, 1), expenses: [] });
  const { server, store } = app;
  const ids = ['ana'];
  for (const index of range(1, size)) {
    // The store doesn't know the members who join after this, and many nicknames occur twice.
    if (index === Math.ceil(size * 0.9) - 1) await store.dispatch(ensureListMembersThunk('trip'));
    const nickname = `Guest ${random(size)}`;
    ids.push(server.members.put(makeMember({ list_id: 'trip', nickname })).id);
  }
  for (const _ of range(size)) {
    const sharers = ids.filter((id) => id === 'ana' || random(size) < 3);
    server.expenses.put(tripExpense(ids[random(size)] ?? '', 1 + random(100_000), sharers));
  }
  const before = await balances();

  const preview = await previewOf(app);
  const { cards } = preview;

  const open = [...before].filter(([, balance]) => balance !== 0);
  const shown = cards.filter(({ net }) => net.fractional !== 0);
  expect(open.length).toBeGreaterThan(1);
  expect(shown.map(({ member, net }) => [member.id, net.fractional]).sort()).toEqual(open.sort());
  for (const { member, commitments } of cards) {
    const left = commitments.reduce(
      (sum, { payer, amount }) => sum + (payer.id === member.id ? 1 : -1) * amount.fractional,
      before.get(member.id) ?? Number.NaN,
    );
    expect(left).toBe(0);
  }

  const { id } = (await settle(app, preview)).settle;
  const settlement = await store.dispatch(getSettleItemThunk(id));
  expect(transfersIn(formatFullSettlement(settlement, trip.user.id))).toEqual(transfersIn(cards));
  expect(new Set((await balances()).values())).toEqual(new Set([0]));
});

test('there is no preview when a member who pays cannot be fetched', async () => {
  const app = await startApp(makeTrip());
  await app.store.dispatch(ensureListMembersThunk('trip'));
  app.server.members.put(makeMember({ list_id: 'trip', id: 'dirk' }));
  app.server.expenses.put(tripExpense('ana', 100, ['dirk']));
  app.server.faults.push({ path: '/api/members/dirk', status: 500 });

  await expect(previewOf(app)).rejects.toThrow('500');
});

test('settling empties the open items at once and marks what changed as stale', async () => {
  const trip = makeTrip();
  const app = await startApp(trip);
  for (const expense of trip.expenses)
    app.store.dispatch(upsertListItem({ expense, permissions: {} }));

  await settle(app, await previewOf(app));

  const state = app.store.getState();
  expect(state.listItems.data.trip?.unsettled_ids).toEqual([]);
  for (const key of ['list-balance-trip', 'settlements-trip', 'lists?archived=false']) {
    expect(localSyncByKeySelector(state, key).needsSync).toBe(true);
  }
});

const post = { method: 'POST' };
/** Lets the three requests before it through, so that a later fault meets the one after it. */
const pass = { method: 'GET', times: 3 };

test.each<[string, Fault[], 'settled' | 'failed']>([
  ['the check before it fails', [{ status: 503 }], 'failed'],
  ['the request is lost', [{ ...post, drop: 'request' }], 'failed'],
  ['the server refuses', [{ ...post, status: 400, body: { message: 'No.' } }], 'failed'],
  ['the answer is lost', [{ ...post, drop: 'answer' }], 'settled'],
  [
    'the answer is lost and the check after it fails',
    [pass, { ...post, drop: 'answer' }, { status: 503 }],
    'failed',
  ],
  [
    'the answer is lost and the settlement cannot be read',
    [
      { ...post, drop: 'answer' },
      { path: '/api/lists/trip/settles', status: 503 },
    ],
    'failed',
  ],
])('when %s, trying again leaves one settlement', async (_, faults, outcome) => {
  // The user neither pays nor receives, so the settlement is not among those of their tab.
  const app = await startApp({ ...makeTrip(), expenses: [tripExpense('ben', 500, ['cleo'])] });
  const { server } = app;
  const preview = await previewOf(app);
  server.faults.push(...faults.map((fault) => ({ ...fault })));

  const first = await settle(app, preview).then(
    () => 'settled',
    () => 'failed',
  );
  expect(server.faults).toEqual([]);
  const settlement = await settle(app, preview);

  expect(first).toBe(outcome);
  expect(server.settles.where().map(({ id }) => id)).toEqual([settlement.settle.id]);
});

test.each([
  ['a total', 'expenses_total'],
  ['the members', 'member_instances'],
  ['the commitments', 'commitments'],
  ['the currency', 'currency'],
  ['all but the id', 'list_id', 'state', 'created_at', 'unique_name_attributes', 'commitments'],
])('settling has worked even if the answer lacks %s', async (_, ...omit) => {
  const app = await startApp(makeTrip());
  const preview = await previewOf(app);
  app.server.faults.push({ ...post, omit });

  const { id } = (await settle(app, preview)).settle;

  expect(app.server.settles.where().map((made) => made.id)).toEqual([id]);
  const { settle: stored } = await app.store.dispatch(getSettleItemThunk(id));
  expect(stored.commitments).toHaveLength(2);
});

test('a list that another member settled since the preview is not settled again', async () => {
  const app = await startApp(makeTrip());
  settleList(app.server, 'trip');
  app.server.expenses.put(tripExpense('ben', 900));
  const preview = await previewOf(app);
  const { id } = settleList(app.server, 'trip');
  app.server.expenses.put(tripExpense('ben', 700));

  expect((await settle(app, preview)).settle.id).toBe(id);
  expect(app.server.settles.size).toBe(2);
});

test('a settlement made while the press fetches the preview is not taken for a changed preview', async () => {
  const app = await startApp(makeTrip());
  const { server } = app;
  const preview = await previewOf(app);
  server.faults.push({ path: '/api/lists/trip/settlement_preview', delayMs: 500 });
  const isAsked = () => server.requests.some(({ status }) => status === null);

  const settling = settle(app, preview);
  await waitFor(() => expect(isAsked()).toBe(true));
  const { id } = settleList(server, 'trip');

  expect((await settling).settle.id).toBe(id);
});

test.each([
  ['an expense that changes who pays what', 'outdated', tripExpense('ben', 900)],
  ['an expense that concerns only its payer', 'settled', tripExpense('ben', 900, ['ben'])],
])('after %s was added, the previewed list is %s', async (_, outcome, added) => {
  const app = await startApp(makeTrip());
  const preview = await previewOf(app);
  app.server.expenses.put(added);

  const settlement = await app.store.dispatch(settleListThunk(preview));

  expect(settlement === 'outdated' ? settlement : 'settled').toBe(outcome);
  expect(app.server.settles.size).toBe(outcome === 'settled' ? 1 : 0);
});

test('an earlier settlement is not taken for this one when their number is unknown', async () => {
  const app = await startApp(makeTrip());
  settleList(app.server, 'trip');
  app.server.expenses.put(tripExpense('ben', 900));
  const preview = await previewOf(app);

  await settle(app, { ...preview, list: { ...preview.list, settles_count: null } });

  expect(app.server.settles.size).toBe(2);
});

test('when a repeated request made an empty second settlement, the real one is taken', async () => {
  const app = await startApp(makeTrip());
  const { server } = app;
  const preview = await previewOf(app);
  server.faults.push({ ...post, delayMs: 1000 });

  const settling = settle(app, preview);
  await waitFor(() => expect(server.requests.at(-1)?.method).toBe('POST'), { timeout: 10_000 });
  const { id } = settleList(server, 'trip', { time: 1 });

  expect((await settling).settle.id).toBe(id);
  expect(server.settles.size).toBe(2);
});
