import type { JoinTabs } from '@/platform/lifecycle/tabs.web';
import { startQueue, taxi, trip } from '@/testing/startQueue';
import { saveNewTransactionThunk } from '@/transactions/editor/save/saveThunks';
import { localSyncByKeySelector } from './slices/localSync';
import { syncKeyForListItems } from './sync/syncKeys';

const mockTabs: ((message: never) => void)[] = [];
const mockJoinTabs: JoinTabs = (onMessage) => {
  mockTabs.push(onMessage);
  return (message) => {
    for (const tab of mockTabs) if (tab !== onMessage) tab(message as never);
  };
};
jest.mock('@/platform/lifecycle/tabs', () => ({
  joinTabs: (...args: Parameters<JoinTabs>) => mockJoinTabs(...args),
  afterMissedMessages: () => undefined,
}));

test('a save leaves the stored list whole, though another tab has not fetched it', async () => {
  const first = await startQueue();
  const second = await first.open();
  await first.fetchItems();
  await first.store.dispatch(saveNewTransactionThunk(taxi(), undefined));
  for (const { store } of [first, second]) await store.persistor?.flush();

  const restarted = await first.open();
  expect(['dinner', 'taxi'].map((id) => Boolean(restarted.shown(id)))).toEqual([true, true]);
});

const isStale = ({ store }: Pick<Awaited<ReturnType<typeof startQueue>>, 'store'>) =>
  localSyncByKeySelector(store.getState(), syncKeyForListItems(trip.id)).needsSync;

test('a tab that has the list fetches it again when another one has saved a transaction', async () => {
  const first = await startQueue();
  const second = await first.open();
  for (const tab of [first, second]) await tab.fetchItems();
  await first.store.dispatch(saveNewTransactionThunk(taxi(), undefined));
  expect(isStale(second)).toBe(true);
});

test('a tab goes on showing what another one sends from the queue, and fetches the list again', async () => {
  const first = await startQueue();
  await first.fetchItems();
  await first.create(taxi());
  await first.store.persistor?.flush();
  const second = await first.open();
  await first.replay();
  expect(isStale(second)).toBe(true);
  await second.replay();
  expect(second.shown('taxi')).toBeDefined();
});
