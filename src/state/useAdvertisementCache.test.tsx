import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { makeStore } from './store';
import { useAdvertisementCache } from './useAdvertisementCache';

test('takes a list of advertisements and keeps it when later texts hold none', () => {
  const store = makeStore({ persist: false });
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>{children}</Provider>
  );
  const { updateAdvertisementCache } = renderHook(useAdvertisementCache, { wrapper }).result
    .current;

  for (const text of ['[{"id":"1"},{"id":"2"}]', '[]', '{"id":"3"}', 'not JSON', '', undefined]) {
    act(() => updateAdvertisementCache(text));
    expect(store.getState().advertisement.definitions).toEqual([{ id: '1' }, { id: '2' }]);
  }
});
