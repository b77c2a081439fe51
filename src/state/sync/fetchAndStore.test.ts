import { makeList, makeUser } from '@server/store/records';
import { ApiError, NotModifiedError, SignedOutError } from '@/api/errors';
import { until } from '@/testing/serve';
import { startApp } from '@/testing/startApp';
import { resetStoreThunk } from '../logout';
import { deleteList, selectList, upsertList } from '../slices/lists';
import { localSyncByKeySelector, updateData } from '../slices/localSync';
import { updateUser } from '../slices/user';
import { fetchAndStore } from './fetchAndStore';

const key = 'list-trip';

/** The trip has been fetched once, and is marked as stale. */
async function start() {
  const { server, store } = await startApp({ lists: [makeList({ id: 'trip', name: 'Trip' })] });
  const fetchTrip = () =>
    store.dispatch(
      fetchAndStore({
        key,
        request: ({ getListApi }) => getListApi('trip'),
        select: (state) => selectList(state, 'trip'),
        store: (container) => upsertList({ container }),
      }),
    );
  await fetchTrip();
  store.dispatch(updateData({ key, needsSync: true }));
  server.requests.length = 0;
  return {
    server,
    store,
    fetchTrip,
    statuses: () => server.requests.map(({ status }) => status),
    sync: () => localSyncByKeySelector(store.getState(), key),
  };
}

type App = Awaited<ReturnType<typeof start>>;

test.each<[string, (app: App) => unknown, number[], string]>([
  ['has changed', ({ server }) => server.lists.change('trip', { name: 'Rome' }), [200], 'Rome'],
  ['has not changed', () => undefined, [304], 'Trip'],
  [
    'has not changed but is missing from the store',
    ({ store }) => store.dispatch(deleteList({ listId: 'trip' })),
    [304, 200],
    'Trip',
  ],
])('a record that %s is returned, stored and fresh', async (_, prepare, statuses, name) => {
  const app = await start();
  prepare(app);
  expect((await app.fetchTrip()).list.name).toBe(name);
  expect(app.statuses()).toEqual(statuses);
  expect(selectList(app.store.getState(), 'trip')?.list.name).toBe(name);
  expect(app.sync()).toMatchObject({ isInitialized: true, needsSync: false });
});

test('a failed request rejects and leaves the record stale', async () => {
  const { server, fetchTrip, sync } = await start();
  server.faults.push({ status: 500 });
  await expect(fetchTrip()).rejects.toThrow(ApiError);
  expect(sync().needsSync).toBe(true);
});

test.each([
  ['stays as it is', true, 'Trip'],
  ['is stored if there was none', false, 'Trip!'],
])('a record that changes during every request %s, and is stale', async (_, isStored, name) => {
  const { server, store, sync } = await start();
  if (!isStored) store.dispatch(deleteList({ listId: 'trip' }));
  const fetched = await store.dispatch(
    fetchAndStore({
      key,
      request: async ({ getListApi, patchListApi }) => {
        const response = await getListApi('trip', false, false);
        await patchListApi('trip', { name: `${response.list.name}!` });
        return response;
      },
      select: (state) => selectList(state, 'trip'),
      store: (container) => upsertList({ container }),
    }),
  );
  expect(server.lists.get('trip').name).toBe('Trip!!');
  expect(fetched.list.name).toBe('Trip!');
  expect(selectList(store.getState(), 'trip')?.list.name).toBe(name);
  expect(sync()).toMatchObject({ isInitialized: true, needsSync: true });
});

test('a server that always answers 304 is asked only twice', async () => {
  const { store, fetchTrip } = await start();
  store.dispatch(deleteList({ listId: 'trip' }));
  const notModified = jest.spyOn(globalThis, 'fetch');
  notModified.mockImplementation(async () => new Response(null, { status: 304 }));
  await expect(fetchTrip()).rejects.toThrow(NotModifiedError);
  expect(notModified).toHaveBeenCalledTimes(2);
  notModified.mockRestore();
});

test('a 304 that arrives after a logout is not repeated for the next user', async () => {
  const { server, store, fetchTrip, statuses, sync } = await start();
  server.faults.push({ delayMs: 100 });
  const late = fetchTrip();
  await until(() => server.requests.length > 0);
  store.dispatch(resetStoreThunk());
  store.dispatch(updateUser(makeUser({ id: 'ben' })));
  await expect(late).rejects.toThrow(SignedOutError);
  expect(statuses()).toEqual([304]);
  expect(sync().isInitialized).toBe(false);
});
