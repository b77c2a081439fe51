import { makeList, makeMember, makeMemberOf, makeUser } from '@/testing/records';
import { startApp } from '@/testing/startApp';
import { fetchAllListMembersThunk, leaveListThunk } from './thunks';

test('the members of a list that was left are fetched in full again', async () => {
  const ana = makeUser({ id: 'ana' });
  const trip = makeList({ id: 'trip' });
  const members = [makeMemberOf(trip, ana), makeMember({ list_id: trip.id, nickname: 'Ben' })];
  const { server, store } = await startApp({ user: ana, lists: [trip], members });
  const fetchMembers = () => store.dispatch(fetchAllListMembersThunk(trip.id, false));
  expect(await fetchMembers()).toHaveLength(2);

  server.faults.push({ method: 'DELETE', status: 403, body: {} });
  await store.dispatch(leaveListThunk(trip.id, ana.id, false));
  expect(await fetchMembers()).toHaveLength(2);
});
