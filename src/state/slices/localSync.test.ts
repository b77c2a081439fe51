import { makeStore } from '../store';
import { localSyncByKeySelector, localSyncSelector, updateData } from './localSync';

test('an update keeps the other flags and the other keys', () => {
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

test('setting a flag to its current value keeps the state reference', () => {
  const store = makeStore({ persist: false });
  store.dispatch(updateData({ key: 'lists', needsSync: true }));
  const before = store.getState();
  store.dispatch(updateData({ key: 'lists', needsSync: true }));
  expect(store.getState()).toBe(before);
});

test('an unknown key returns a "never loaded" entry with a stable reference', () => {
  const { getState } = makeStore({ persist: false });
  const entry = localSyncByKeySelector(getState(), 'lists');
  expect(entry).toEqual({ key: 'lists', isInitialized: false, needsSync: false });
  expect(localSyncByKeySelector(getState(), 'lists')).toBe(entry);
});
