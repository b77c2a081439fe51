import { renderHook } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { startApp } from '@/testing/startApp';
import { useRemoteConfig } from './useRemoteConfig';

test('the remote configuration reaches the store, and a lost connection changes nothing', async () => {
  const { store } = await startApp();
  const wrapper = ({ children }: PropsWithChildren) => (
    <Provider store={store}>{children}</Provider>
  );
  const { result } = renderHook(useRemoteConfig, { wrapper });
  const refresh = result.current;

  jest.spyOn(globalThis, 'fetch').mockRejectedValueOnce(new TypeError('Network request failed'));
  await refresh();
  expect(store.getState().advertisement.definitions).toEqual([]);

  await refresh();
  expect(store.getState().advertisement.definitions).toMatchObject([{ id: 'picnic' }]);
});
