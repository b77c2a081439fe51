import { euros } from '@server/store/records';
import type { Fault } from '@server/testing/controls';
import { waitFor } from '@testing-library/react-native';
import { apiClient } from '@/api/apiClient';
import { SignedOutError } from '@/api/errors';
import type { ListItemContainer } from '@/api/records/listItems';
import { resetStoreThunk } from '@/state/logout';
import { localSyncByKeySelector } from '@/state/slices/localSync';
import { selectMyListBalanceByListId } from '@/state/slices/myBalances';
import { updateUser } from '@/state/slices/user';
import { syncKeyForListItems } from '@/state/sync/syncKeys';
import { toGenericListTransaction } from '@/state/transactions/genericListTransaction';
import { failWritesOf, mendDisk } from '@/testing/disk';
import { until } from '@/testing/serve';
import { ana, ben, lateDinner, picture, shared, startQueue, taxi } from '@/testing/startQueue';
import { removeTransactionThunk, saveChangeThunk, saveNewTransactionThunk } from './saveThunks';

describe('when the app ends during a save', () => {
  type App = Awaited<ReturnType<typeof startQueue>>;

  test.each<[string, string, (app: App) => Promise<unknown>, object]>([
    [
      'a new transaction',
      'POST',
      ({ store }) => store.dispatch(saveNewTransactionThunk(taxi(), undefined)),
      { payload: { expense: { name: 'Taxi' } } },
    ],
    [
      'its picture',
      'PATCH',
      ({ store }) => store.dispatch(saveNewTransactionThunk(taxi(), picture)),
      { payload: { imageToUpload: picture, onlyImageLeft: true } },
    ],
    [
      'a change',
      'PUT',
      ({ store }) => store.dispatch(saveChangeThunk(lateDinner, undefined)),
      { payload: { name: 'Late dinner' } },
    ],
  ])('%s is still there at the next start', async (_, method, save, entry) => {
    const app = await startQueue();
    await app.fetchItems();
    app.server.faults.push({ method, delayMs: 300, drop: 'request' });
    const saving = save(app);
    await until(() => app.server.faults.length === 0);
    expect((await app.open()).queue()).toMatchObject([entry]);
    await saving;
  });
});

describe('a refused save', () => {
  const refusal: Fault = {
    method: 'POST',
    status: 400,
    body: { message: 'Refused', errors: { name: ['Too long'] } },
  };

  test.each([
    ['leaves nothing of a new transaction', false, []],
    [
      'leaves the earlier version of a queued one',
      true,
      [{ payload: { expense: { name: 'Taxi' } } }],
    ],
  ])('%s in the queue', async (_, isQueued, left) => {
    const { server, store, create, queue, open } = await startQueue();
    if (isQueued) await create(taxi());
    server.faults.push({ ...refusal });
    const save = saveNewTransactionThunk(taxi('Night taxi'), undefined);
    await expect(store.dispatch(save)).rejects.toThrow('Refused');
    expect(queue()).toMatchObject(left);
    expect((await open()).queue()).toMatchObject(left);
  });

  test('of an amount keeps the name that was corrected after a lost answer', async () => {
    const { server, store, create, change, replay, shown } = await startQueue();
    await create(taxi());
    server.faults.push({ method: 'POST', drop: 'answer' });
    await replay();
    await change(taxi('Night taxi'));

    const opened = toGenericListTransaction(shown('taxi') as ListItemContainer);
    const save = (cents: number) => {
      const request = { ...taxi(), ...shared('taxi', 'Night taxi', euros(cents)) };
      return store.dispatch(saveChangeThunk(request, undefined, opened));
    };
    server.faults.push({ ...refusal, method: 'PUT' });
    await expect(save(999_999)).rejects.toThrow('Refused');
    expect(shown('taxi')).toMatchObject({ expense: { name: 'Night taxi' } });
    expect(await save(2000)).toBe('server');
    expect(server.expenses.get('taxi')).toMatchObject({ name: 'Night taxi', amount: euros(2000) });
  });

  test('stays in the queue if its form has been closed, and the list shows it as refused', async () => {
    const { server, store, queue } = await startQueue();
    server.faults.push({ ...refusal });
    const save = saveNewTransactionThunk(taxi(), undefined, () => false);
    await expect(store.dispatch(save)).rejects.toThrow('Refused');
    expect(queue()).toMatchObject([{ status: 'error', payload: { expense: { name: 'Taxi' } } }]);
  });
});

test('a save is sent at once, whatever else is still being sent', async () => {
  const { server, store, create, replay, items } = await startQueue();
  await create({ ...taxi('Bus'), id: 'bus' });
  server.faults.push({ method: 'POST', delayMs: 500 });
  const sending = replay();
  await until(() => server.faults.length === 0);
  expect(await store.dispatch(saveNewTransactionThunk(taxi(), undefined))).toBe('server');
  expect(items()).toEqual(['Dinner', 'Taxi']);
  await sending;
});

test.each<[string, 'taxi' | 'dinner', Fault]>([
  ['a new transaction', 'taxi', { method: 'POST' }],
  ['a new transaction that never arrives', 'taxi', { method: 'POST', drop: 'request' }],
  ['a change', 'dinner', { method: 'GET' }],
  ['a change that is refused for that', 'dinner', { method: 'PUT' }],
])('%s is not reported as saved if the user deletes it meanwhile', async (_, id, fault) => {
  const { server, store, fetchItems, remove, replay, items } = await startQueue();
  await fetchItems();
  server.faults.push({ ...fault, delayMs: 300 });
  const saving = store.dispatch(
    id === 'taxi'
      ? saveNewTransactionThunk(taxi(), undefined)
      : saveChangeThunk(lateDinner, undefined),
  );
  await until(() => server.faults.length === 0);
  await remove(id);
  expect(await saving).toBe('deleted');
  await replay();
  expect(items()).toEqual(id === 'taxi' ? ['Dinner'] : []);
});

test('two tabs that save the same transaction at once keep both changes', async () => {
  const first = await startQueue();
  await first.fetchItems();
  const second = await first.open();
  await second.fetchItems();
  const seen = toGenericListTransaction(first.shown('dinner') as ListItemContainer);
  const save = ({ store }: Pick<typeof first, 'store'>, change: object) =>
    store.dispatch(saveChangeThunk({ ...lateDinner, name: 'Dinner', ...change }, undefined, seen));
  await Promise.all([save(first, { name: 'Supper' }), save(second, { date: '2024-05-04' })]);
  expect(first.server.expenses.get('dinner')).toMatchObject({
    name: 'Supper',
    payed_on: '2024-05-04',
  });
});

test('a save that is under way at a sign-out is queued for its author', async () => {
  const { store, queue } = await startQueue();
  jest.spyOn(apiClient, 'post').mockImplementationOnce(async () => {
    store.dispatch(resetStoreThunk());
    store.dispatch(updateUser(ben));
    throw new SignedOutError();
  });
  await store.dispatch(saveNewTransactionThunk(taxi(), undefined));
  expect(queue()).toMatchObject([{ user_id: ana.id }]);
});

test('a correction after a failed save replaces the version that reached the server', async () => {
  const { server, store, replay, items } = await startQueue();
  server.faults.push({ method: 'POST', drop: 'answer' });
  failWritesOf('queue');
  await expect(store.dispatch(saveNewTransactionThunk(taxi(), undefined))).rejects.toThrow();

  mendDisk();
  await store.dispatch(saveNewTransactionThunk(taxi('Night taxi'), undefined));
  await replay();
  expect(items()).toEqual(['Dinner', 'Night taxi']);
});

test('a change is not overwritten by an older one that another tab has queued', async () => {
  const first = await startQueue();
  const second = await first.open();
  await second.fetchItems();
  await first.change(lateDinner);
  await second.store.dispatch(saveChangeThunk({ ...lateDinner, name: 'Supper' }, undefined));
  await first.replay();
  expect(first.items()).toEqual(['Supper']);
});

test('a queued transaction makes the list refetch, which sends it', async () => {
  const { server, store, replay, items } = await startQueue();
  server.faults.push({ method: 'POST', status: 503 });
  await store.dispatch(saveNewTransactionThunk(taxi(), undefined));
  const key = syncKeyForListItems(taxi().list_id);
  expect(localSyncByKeySelector(store.getState(), key).needsSync).toBe(true);
  await replay();
  expect(items()).toContain('Taxi');
});

test('the lists tab gets the new balance before the user returns there', async () => {
  const { store, shown } = await startQueue();
  const ownBalance = () =>
    selectMyListBalanceByListId(store.getState(), taxi().list_id)?.balance.amount.fractional;

  await store.dispatch(saveNewTransactionThunk(taxi(), undefined));
  await waitFor(() => expect(ownBalance()).toBe(-500));
  await store.dispatch(removeTransactionThunk(shown('taxi') as ListItemContainer));
  await waitFor(() => expect(ownBalance()).toBe(0));
});
