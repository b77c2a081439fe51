import { makeList, makeMember, makeMemberOf, makeUser } from '@server/store/records';
import { range } from 'es-toolkit/math';
import { ApiError } from '@/api/errors';
import { localSyncByKeySelector, markFresh } from '@/state/slices/localSync';
import { syncKeyForListBalance } from '@/state/sync/syncKeys';
import { startApp } from '@/testing/startApp';
import { listAvailableMembersArraySelector, listMemberSelector } from './selectors';
import {
  addContactsToListThunk,
  createListMemberThunk,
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

describe('adding contacts', () => {
  const guest = (nickname: string, deleted_at: number | null = null) =>
    makeMember({ list_id: trip.id, nickname, deleted_at });
  const add = (...names: string[]) =>
    addContactsToListThunk(
      trip.id,
      names.map((nickname) => ({ nickname })),
    );

  test.each([
    ['numbers a name that is taken', [guest('Guest')], ['Guest', 'Guest'], ['Guest 2', 'Guest 3']],
    ['skips numbers that are taken', [guest('Guest'), guest('Guest 2')], ['Guest'], ['Guest 3']],
    ['numbers a name typed twice', [], ['Driver', 'Driver'], ['Driver', 'Driver 2']],
    ['tells upper from lower case', [guest('Guest')], ['guest'], ['guest']],
    ['reuses the name of a removed member', [guest('Guest', 1)], ['Guest'], ['Guest']],
  ])('%s', async (_, members, typed, expected) => {
    const { store } = await start(members);
    const created = await store.dispatch(add(...typed));
    expect(created.map(({ member }) => member.nickname)).toEqual(expected);
  });

  test('skips a contact that fails, and stores the others', async () => {
    const { server, store } = await start([]);
    server.faults.push({ method: 'POST', status: 500 });
    expect(await store.dispatch(add('Ben', 'Cleo'))).toHaveLength(1);
    const stored = listAvailableMembersArraySelector(store.getState(), trip.id);
    expect(stored.map(({ member }) => member.nickname)).toEqual([ana.first_name, 'Cleo']);
  });
});

test('the store follows a member who is created, renamed and removed', async () => {
  const { store } = await start([]);
  const balances = syncKeyForListBalance(trip.id);
  /** The balances show every member by name. */
  function expectStaleBalances() {
    expect(localSyncByKeySelector(store.getState(), balances).needsSync).toBe(true);
    store.dispatch(markFresh(balances));
  }

  await store.dispatch(addContactsToListThunk(trip.id, [{ nickname: 'Cleo' }]));
  expectStaleBalances();

  const { member } = await store.dispatch(createListMemberThunk(trip.id, { name: ' Ben ' }));
  const stored = () => listMemberSelector(store.getState(), trip.id, member.id)?.member;
  expect(stored()?.nickname).toBe('Ben');
  expectStaleBalances();

  await store.dispatch(updateListMemberThunk(member.id, 'Benny'));
  expect(stored()?.nickname).toBe('Benny');
  expectStaleBalances();

  await store.dispatch(deleteListMemberThunk(member.id));
  expect(stored()?.deleted_at).toEqual(expect.any(Number));
  const available = listAvailableMembersArraySelector(store.getState(), trip.id);
  expect(available.map((one) => one.member.nickname)).toEqual([ana.first_name, 'Cleo']);
  expectStaleBalances();
});
