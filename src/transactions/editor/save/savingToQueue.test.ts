import { waitFor } from '@testing-library/react-native';
import { apiClient } from '@/api/apiClient';
import { SignedOutError } from '@/api/errors';
import type { ListItemContainer } from '@/api/records/listItems';
import { resetStoreThunk } from '@/state/logout';
import { localSyncByKeySelector } from '@/state/slices/localSync';
import { selectMyListBalanceByListId } from '@/state/slices/myBalances';
import { updateUser } from '@/state/slices/user';
import { syncKeyForListItems } from '@/state/sync/syncKeys';
import { failWritesOf, mendDisk } from '@/testing/disk';
import { ana, ben, lateDinner, startQueue, taxi } from '@/testing/startQueue';
import { removeTransactionThunk, saveChangeThunk, saveNewTransactionThunk } from './saveThunks';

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
