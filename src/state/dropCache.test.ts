import { makeList, makeUser } from '@server/store/records';
import { getListsThunk } from '@/lists/thunks';
import { startApp } from '@/testing/startApp';
import { dropCacheThunk } from './dropCache';
import { selectList } from './slices/lists';
import { updateUser } from './slices/user';
import { addListQueueExpense } from './transactions/listQueue';

test('dropping the cache keeps the queue and the sign-in, and everything is fetched anew', async () => {
  const [user, list] = [makeUser(), makeList()];
  const { store, server } = await startApp({ user, lists: [list] });
  const fetchLists = () => store.dispatch(getListsThunk(1, 15, false, { archived: false }));
  await fetchLists();
  // Another user's, so that it is not sent.
  store.dispatch(addListQueueExpense({ queue_id: '1', user_id: 'other' } as never));
  store.dispatch(updateUser({ avatar: null as never }));

  store.dispatch(dropCacheThunk());
  expect(selectList(store.getState(), list.id)).toBeUndefined();
  expect(store.getState().listQueue.expenses).toHaveLength(1);
  expect(store.getState().user).toMatchObject({ id: user.id, avatar: { image: null } });

  server.requests.length = 0;
  await fetchLists();
  expect(server.requests.map(({ status }) => status)).toEqual([200, 200, 200]);
});
