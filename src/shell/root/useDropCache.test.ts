import { makeList } from '@server/store/records';
import { renderHook } from '@testing-library/react-native';
import { isOnline } from '@/platform/device/connectivity';
import { upsertList } from '@/state/slices/lists';
import { makeStore } from '@/state/store';
import { withStore } from '@/testing/withStore';
import { useDropCache } from './useDropCache';

test.each([
  ['online', true, 0],
  ['offline', false, 1],
])('trying again %s', async (_, online, listsAfterFirstTry) => {
  jest.mocked(isOnline).mockResolvedValue(online);
  const store = makeStore({ persist: false });
  store.dispatch(upsertList({ container: { list: makeList(), permissions: {} } }));
  const { result } = renderHook(useDropCache, withStore(store));

  await result.current();
  expect(store.getState().lists.ids).toHaveLength(listsAfterFirstTry);
  await result.current();
  expect(store.getState().lists.ids).toHaveLength(0);
});
