import { encryptedStorage } from '@/platform/storage/encryptedStorage';
import { makeStore } from './store';
import type { AppThunk } from './types';

test('a store without persistence does not read the device storage', () => {
  expect(makeStore({ persist: false }).persistor).toBeNull();
  expect(encryptedStorage.readAll).not.toHaveBeenCalled();
});

test('an unknown action keeps the state reference', () => {
  const store = makeStore({ persist: false });
  const before = store.getState();
  store.dispatch({ type: 'unknown' });
  expect(store.getState()).toBe(before);
});

test('thunks get the client and every endpoint function', () => {
  const store = makeStore({ persist: false });
  const readExtra: AppThunk<unknown> = (_dispatch, _getState, extra) => extra;
  expect(store.dispatch(readExtra)).toMatchObject({
    api: expect.anything(),
    getListsApi: expect.any(Function),
  });
});
