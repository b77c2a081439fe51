import { makeList, makeUser } from '@server/store/records';
import { storeUserThunk } from '@/account/thunks';
import { TokenStorage } from '@/api/tokenStorage';
import { encryptedStorage } from '@/platform/storage/encryptedStorage';
import { emptyDisk, failWritesOf, mendDisk } from '@/testing/disk';
import { resetStoreThunk } from '../logout';
import { upsertList } from '../slices/lists';
import { makeStore } from '../store';

jest.useFakeTimers();

async function start() {
  const store = makeStore();
  await store.persistor?.restored;
  return store;
}

async function shownAfterRestart() {
  const { user, lists } = (await start()).getState();
  return [user.id, lists.ids];
}

async function startAsAna() {
  const store = await start();
  store.dispatch(storeUserThunk(makeUser({ id: 'ana' })));
  store.dispatch(upsertList({ container: { list: makeList({ id: 'trip' }), permissions: {} } }));
  await store.persistor?.flush();
  return {
    async switchTo(id: string | undefined) {
      store.dispatch(resetStoreThunk());
      await TokenStorage.resetToken();
      if (id) store.dispatch(storeUserThunk(makeUser({ id })));
      await store.persistor?.flush();
    },
  };
}

beforeEach(async () => {
  jest.clearAllTimers();
  await emptyDisk();
});

test('the account is restored after a restart', async () => {
  await startAsAna();
  expect(await shownAfterRestart()).toEqual(['ana', ['trip']]);
});

test('an account that an older version has stored is restored, and moves to its own entry', async () => {
  await encryptedStorage.write(new Map([['user', JSON.stringify(makeUser({ id: 'ana' }))]]));
  const store = await start();
  expect(store.getState().user.id).toBe('ana');
  await store.persistor?.flush();
  expect([...(await encryptedStorage.readAll('user')).keys()]).toEqual(['user/ana']);
});

test.each([
  ['nothing', 'another user signed in', '', 'ben', ''],
  ['nothing', 'the user signed out', '', undefined, ''],
  ['no cached data', 'another user signed in', 'root', 'ben', 'ben'],
])('if %s could be written when %s, the old account is gone', async (_, __, prefix, next, id) => {
  const { switchTo } = await startAsAna();
  failWritesOf(prefix);
  await switchTo(next);
  expect(await shownAfterRestart()).toEqual([id, []]);
});

test('a failed write is repeated without another change', async () => {
  const { switchTo } = await startAsAna();
  failWritesOf('');
  await switchTo('ben');
  mendDisk();
  await jest.advanceTimersByTimeAsync(5000);
  expect(await shownAfterRestart()).toEqual(['ben', []]);
});
