import { makeList, makeMember, makeMemberOf, makeUser } from '@server/store/records';
import { range } from 'es-toolkit/math';
import { ApiError } from '@/api/errors';
import { localSyncByKeySelector, markFresh } from '@/state/slices/localSync';
import { syncKeyForListBalance } from '@/state/sync/syncKeys';
import { startApp } from '@/testing/startApp';
import { createMemberAdder } from './memberAdder';
import { listAvailableMembersArraySelector, listMemberSelector } from './selectors';
import {
  deleteListMemberThunk,
  fetchAllListMembersThunk,
  leaveListThunk,
  updateListMemberThunk,
} from './thunks';

const ana = makeUser({ id: 'ana' });
const trip = makeList({ id: 'trip' });
const ben = () => makeMember({ list_id: trip.id, nickname: 'Ben' });

async function start(members = [ben()]) {
  const { server, store } = await startApp({
    user: ana,
    lists: [trip],
    members: [makeMemberOf(trip, ana), ...members],
  });
  const fetchMembers = () => store.dispatch(fetchAllListMembersThunk(trip.id, false));
  return { server, store, fetchMembers };
}

test('a change on page 2 is fetched even when page 1 is unchanged', async () => {
  const last = ben();
  const { server, fetchMembers } = await start([...range(150).map(ben), last]);
  await fetchMembers();
  server.members.change(last.id, { nickname: 'Benny' });
  const names = (await fetchMembers()).map(({ member }) => member.nickname);
  expect(names).toContain('Benny');
});

test('after leaving a list, its members are refetched without a cached ETag', async () => {
  const { server, store, fetchMembers } = await start();
  expect(await fetchMembers()).toHaveLength(2);

  server.faults.push({ method: 'DELETE', status: 403, body: {} });
  await store.dispatch(leaveListThunk(trip.id, ana.id, false));
  expect(await fetchMembers()).toHaveLength(2);
});

test('a change is not lost when the second page fails once', async () => {
  const first = ben();
  const { server, fetchMembers } = await start([first, ...range(150).map(ben)]);
  await fetchMembers();
  server.members.change(first.id, { nickname: 'Benny' });
  server.faults.push({ path: '/api/lists/trip/members?page=2', status: 500 });
  await expect(fetchMembers()).rejects.toThrow(ApiError);
  expect((await fetchMembers()).map(({ member }) => member.nickname)).toContain('Benny');
});

test('the store follows a member who is created, renamed and removed', async () => {
  const { store } = await start([]);
  const balances = syncKeyForListBalance(trip.id);
  /** The balances show every member by name. */
  function expectStaleBalances() {
    expect(localSyncByKeySelector(store.getState(), balances).needsSync).toBe(true);
    store.dispatch(markFresh(balances));
  }

  const { added } = await store.dispatch(createMemberAdder(trip.id)([{ nickname: ' Ben ' }]));
  const id = added[0]?.member.id ?? '';
  const stored = () => listMemberSelector(store.getState(), trip.id, id)?.member;
  expect(stored()?.nickname).toBe('Ben');
  expectStaleBalances();

  await store.dispatch(updateListMemberThunk(id, 'Benny'));
  expect(stored()?.nickname).toBe('Benny');
  expectStaleBalances();

  await store.dispatch(deleteListMemberThunk(id));
  expect(stored()?.deleted_at).toEqual(expect.any(Number));
  const available = listAvailableMembersArraySelector(store.getState(), trip.id);
  expect(available.map((one) => one.member.nickname)).toEqual([ana.first_name]);
  expectStaleBalances();
});
