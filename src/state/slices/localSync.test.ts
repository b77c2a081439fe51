import { makeStore } from '../store';
import { localSyncByKeySelector, localSyncSelector, updateData } from './localSync';

test('marks keep what they do not mention, and each other', () => {
  const store = makeStore({ persist: false });
  store.dispatch(
    updateData([
      { key: 'lists', needsSync: true },
      { key: 'friends', isInitialized: true },
    ]),
  );
  store.dispatch(updateData({ key: 'lists', isInitialized: true }));
  expect(localSyncSelector(store.getState())).toEqual({
    lists: { key: 'lists', isInitialized: true, needsSync: true },
    friends: { key: 'friends', isInitialized: true, needsSync: false },
  });
});

test('a mark that is there already leaves the whole state as it is', () => {
  const store = makeStore({ persist: false });
  store.dispatch(updateData({ key: 'lists', needsSync: true }));
  const before = store.getState();
  store.dispatch(updateData({ key: 'lists', needsSync: true }));
  expect(store.getState()).toBe(before);
});

test('a key without marks reads as never loaded, always as the same entry', () => {
  const { getState } = makeStore({ persist: false });
  const entry = localSyncByKeySelector(getState(), 'lists');
  expect(entry).toEqual({ key: 'lists', isInitialized: false, needsSync: false });
  expect(localSyncByKeySelector(getState(), 'lists')).toBe(entry);
});
