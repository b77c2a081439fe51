import { act, renderHook } from '@testing-library/react-native';
import { withStore } from '@/testing/withStore';
import { makeStore } from './store';
import { useAdvertisementCache } from './useAdvertisementCache';

test('stores the advertisements and keeps them when later JSON is empty or invalid', () => {
  const store = makeStore({ persist: false });
  const { updateAdvertisementCache } = renderHook(useAdvertisementCache, withStore(store)).result
    .current;

  for (const text of ['[{"id":"1"},{"id":"2"}]', '[]', '{"id":"3"}', 'not JSON', '', undefined]) {
    act(() => updateAdvertisementCache(text));
    expect(store.getState().advertisement.definitions).toEqual([{ id: '1' }, { id: '2' }]);
  }
});
