import { renderHook } from '@testing-library/react-native';
import { startApp } from '@/testing/startApp';
import { withStore } from '@/testing/withStore';
import { useRemoteConfig } from './useRemoteConfig';

test('the remote config is stored, and a network error changes nothing', async () => {
  const { store } = await startApp();
  const { result } = renderHook(useRemoteConfig, withStore(store));
  const refresh = result.current;

  jest.spyOn(globalThis, 'fetch').mockRejectedValueOnce(new TypeError('Network request failed'));
  await refresh();
  expect(store.getState().advertisement.definitions).toEqual([]);

  await refresh();
  expect(store.getState().advertisement.definitions).toMatchObject([{ id: 'picnic' }]);
});
