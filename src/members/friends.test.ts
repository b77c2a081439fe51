import { makeList, makeMemberOf, makeUser } from '@server/store/records';
import { addRecentFriend, getFriendByIdSelector } from '@/state/slices/friends';
import { startApp } from '@/testing/startApp';
import { deleteFriendThunk, getFriendSectionsSelector, getFriendsThunk } from './friends';

async function startWithFriends(names: string[]) {
  const user = makeUser();
  const list = makeList();
  const users = names.map((id) => makeUser({ id, first_name: id, last_name: 'X' }));
  const members = [user, ...users].map((person) => makeMemberOf(list, person));
  const { store } = await startApp({ user, users, lists: [list], members });
  const rows = (name: string) =>
    getFriendSectionsSelector(store.getState(), name).map((row) =>
      'userId' in row ? row.userId : 'heading',
    );
  return { store, rows };
}

test('each search has its own rows, and a deleted friend leaves all of them', async () => {
  const { store, rows } = await startWithFriends(['Ann', 'Bo', 'Hannah']);
  await store.dispatch(getFriendsThunk('', 1));
  expect(rows('ann')).toEqual([]);
  await store.dispatch(getFriendsThunk('ann', 1));
  expect(rows('ann')).toEqual(['heading', 'Ann', 'Hannah']);

  await store.dispatch(deleteFriendThunk('Ann'));
  expect(rows('ann')).toEqual(['heading', 'Hannah']);
  expect(rows('')).toEqual(['heading', 'Bo', 'Hannah']);
});

test('recent friends come first and are filtered on the device', async () => {
  const { store, rows } = await startWithFriends(['Ann', 'Bo']);
  await store.dispatch(getFriendsThunk('', 1));
  await store.dispatch(getFriendsThunk('ann', 1));
  const bo = getFriendByIdSelector(store.getState(), 'Bo');
  if (bo) store.dispatch(addRecentFriend(bo));
  expect(rows('')).toEqual(['heading', 'Bo', 'heading', 'Ann', 'Bo']);
  expect(rows('ann')).toEqual(['heading', 'Ann']);
});

test('page 2 adds to the rows, and page 1 starts again', async () => {
  const { store, rows } = await startWithFriends(Array.from({ length: 101 }, (_, n) => `F${n}`));
  await store.dispatch(getFriendsThunk('', 1));
  await store.dispatch(getFriendsThunk('', 2));
  expect(rows('')).toHaveLength(1 + 101);
  await store.dispatch(getFriendsThunk('', 1));
  expect(rows('')).toHaveLength(1 + 100);
});
