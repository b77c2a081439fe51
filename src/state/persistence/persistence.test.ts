import { makeExpense, makeList, makeMember, makeUser } from '@server/store/records';
import { encryptedStorage } from '@/platform/storage/encryptedStorage';
import { damageEntries, emptyDisk, failReads, mendDisk } from '@/testing/disk';
import { resetStoreThunk } from '../logout';
import { appSettingsSelector, updateAppSettings } from '../slices/appSettings';
import { addOrUpdateListMembers } from '../slices/listMembers';
import { selectList, upsertList } from '../slices/lists';
import { addStartedPayments, updateSettings } from '../slices/localSettings';
import { localSyncByKeySelector, updateData } from '../slices/localSync';
import { updateUser } from '../slices/user';
import { makeStore } from '../store';
import {
  deleteUnsettledItems,
  resetListItems,
  upsertListItem,
  upsertListItems,
} from '../transactions/listItems';
import { addListQueueExpense, deleteListQueueItem } from '../transactions/listQueue';
import { fromText } from './storedState';

jest.useFakeTimers();

const readAll = jest.mocked(encryptedStorage.readAll);
const write = jest.mocked(encryptedStorage.write);

const permissions = { read: true, update: true, delete: true };
const paris = { list: makeList({ id: 'paris', name: 'Paris' }), permissions };
const home = { list: makeList({ id: 'home', name: 'Home' }), permissions };
const makeItem = (id: string, list_id: string) => ({
  expense: makeExpense({ id, list_id }),
  permissions,
});

async function start() {
  // Storage names contain the start time, so each start needs a different one.
  jest.advanceTimersByTime(1);
  const store = makeStore();
  await store.persistor?.restored;
  return store;
}

type Store = Awaited<ReturnType<typeof start>>;

const queue = (store: Store, queue_id: string) =>
  store.dispatch(addListQueueExpense({ queue_id, payload: { expense: {} } } as never));
const queued = (store: Store) =>
  store.getState().listQueue.expenses.map(({ queue_id }) => queue_id);

function startLocked() {
  failReads();
  return start().finally(mendDisk);
}

function startDamaged(ending: string) {
  damageEntries(ending);
  return start().finally(mendDisk);
}

/** The names of the entries that were written, without those that were deleted. */
const textsWritten = () =>
  write.mock.calls.flatMap(([changes]) =>
    [...changes].flatMap(([name, text]) => (text ? name : [])),
  );

beforeEach(async () => {
  // The stores of earlier tests may be about to write.
  jest.clearAllTimers();
  await emptyDisk();
  jest.clearAllMocks();
});

test('the state is restored after a restart', async () => {
  const store = await start();
  store.dispatch(updateAppSettings({ theme: 'dark' }));
  store.dispatch(upsertList({ container: paris }));
  store.dispatch(upsertListItem(makeItem('e1', 'paris')));
  queue(store, '9');
  queue(store, '10');
  await store.persistor?.flush();

  const restarted = await start();
  expect(restarted.getState()).toEqual(store.getState());
});

test('a change is persisted after a delay, and only the changed part is written', async () => {
  const first = await start();
  for (const list_id of ['paris', 'home']) {
    first.dispatch(upsertListItem(makeItem('e1', list_id)));
  }
  await first.persistor?.flush();

  const store = await start();
  write.mockClear();
  store.dispatch(upsertListItem(makeItem('e2', 'home')));
  expect(write).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(2000);
  expect(textsWritten()).toEqual(['root/listItems/home']);
});

test.each([
  ['an offline queue entry', (store: Store) => queue(store, '1'), 'queue/1'],
  [
    'the signed-in user',
    (store: Store) => store.dispatch(updateUser(makeUser({ id: 'ana' }))),
    'user/ana',
  ],
  [
    'accepting the terms',
    (store: Store) => store.dispatch(updateUser({ terms_accepted: true })),
    'user/nobody',
  ],
  [
    'a money transfer whose answer is outstanding',
    (store: Store) =>
      store.dispatch(
        updateSettings({ unconfirmedTransfer: { id: 't1', inputs: '', startedAt: 1 } }),
      ),
    'root/localSettings/unconfirmedTransfer',
  ],
])('%s is persisted immediately', async (_, change, entry) => {
  const store = await start();
  change(store);
  await jest.advanceTimersByTimeAsync(0);
  expect(textsWritten()).toContain(entry);
});

test('a logout removes what other browser tabs have stored or are just storing', async () => {
  const tab = await start();
  tab.dispatch(updateUser(makeUser({ id: 'ana', first_name: 'Ana' })));
  await tab.persistor?.flush();
  const other = await start();
  other.dispatch(upsertListItem(makeItem('e1', 'paris')));
  await other.persistor?.flush();
  const writeLate = () => {
    other.dispatch(upsertListItem(makeItem('e2', 'paris')));
    other.dispatch(updateUser({ city: `${Math.random()}` }));
    return other.persistor?.flush();
  };
  const stored = async () => [...(await readAll('')).values()].join();
  expect(await stored()).toMatch(/Ana.*paris/);

  tab.dispatch(updateAppSettings({ theme: 'dark' }));
  tab.dispatch(resetStoreThunk());
  await tab.persistor?.flush();
  await writeLate();
  expect(await stored()).not.toMatch(/paris|Ana/);

  tab.dispatch(updateUser(makeUser({ id: 'ben' })));
  tab.dispatch(upsertList({ container: home }));
  await tab.persistor?.flush();
  await writeLate();
  expect(await stored()).not.toMatch(/paris|Ana/);
  expect((await start()).getState()).toEqual(tab.getState());
  expect(appSettingsSelector(tab.getState()).theme).toBe('dark');
});

describe('a long list', () => {
  const items = Array.from({ length: 1000 }, (_, index) => makeItem(`e${index}`, 'paris'));
  const middle = makeItem('e500', 'paris');
  const batch = (listItemContainers: typeof items) => ({ listId: 'paris', listItemContainers });
  const removal = (ids: string[]) => deleteUnsettledItems({ listId: 'paris', ids });
  const member = (listId: string, nickname = 'Ben') =>
    addOrUpdateListMembers({ listId, data: [{ member: makeMember({ id: listId, nickname }) }] });

  async function leaveLongList() {
    const store = await start();
    store.dispatch(upsertListItems(batch(items)));
    store.dispatch(upsertListItems({ ...batch([makeItem('old', 'paris')]), settled: true }));
    store.dispatch(member('paris'));
    store.dispatch(member('home'));
    await store.persistor?.flush();
    return store.getState();
  }

  test.each([
    ['changes', upsertListItem({ ...middle, expense: { ...middle.expense, name: 'Tent' } })],
    ['is added at the top', upsertListItem(makeItem('new', 'paris'))],
    ['is added at the end', upsertListItems(batch([makeItem('new', 'paris')]))],
    ['is removed', removal(['e3'])],
  ])('is mostly left as it is when an item %s', async (_, action) => {
    await leaveLongList();
    const store = await start();
    write.mockClear();
    store.dispatch(action);
    await store.persistor?.flush();

    expect(write).toHaveBeenCalledTimes(1);
    const text = [...(write.mock.calls[0]?.[0].values() ?? [])].join();
    expect(text.length).toBeLessThan(
      [...(await readAll('root/listItems')).values()].join().length / 10,
    );
    expect((await start()).getState()).toEqual(store.getState());
  });

  test('leaves nothing in the storage once it is removed', async () => {
    await leaveLongList();
    const store = await start();
    store.dispatch(resetListItems());
    await store.persistor?.flush();
    expect((await readAll('root/listItems')).size).toBe(0);
  });

  test('loses only the items of a damaged piece', async () => {
    await leaveLongList();
    const store = await startDamaged('/unsettled/e0');
    const { unsettled = {}, unsettled_ids } = store.getState().listItems.data.paris ?? {};
    expect(unsettled_ids).toEqual(Object.keys(unsettled));
    expect(unsettled_ids).not.toContain('e0');
    expect(unsettled_ids).toContain('e500');
  });

  test('is refetched if one browser tab has removed a piece that another still names', async () => {
    await leaveLongList();
    const [left, right] = [await start(), await start()];
    left.dispatch(removal(['e0']));
    await left.persistor?.flush();
    right.dispatch(removal(items.slice(900).map(({ expense }) => expense.id)));
    right.dispatch(updateData({ key: 'paris', isInitialized: true }));
    await right.persistor?.flush();
    expect(localSyncByKeySelector((await start()).getState(), 'paris').isInitialized).toBe(false);
  });

  test('that was stored whole is read, and cut at the next write, like the members', async () => {
    const { listItems, listMembers } = await leaveLongList();
    const pieces = await readAll('root/list');
    await write(
      new Map([
        ...[...pieces.keys()].map((key) => [key, null] as const),
        ['root/listItems/paris', JSON.stringify({ version: 9, value: listItems.data.paris })],
        ['root/listMembers', JSON.stringify({ version: 9, value: listMembers })],
      ]),
    );
    const store = await start();
    expect(store.getState()).toMatchObject({ listItems, listMembers });
    await store.persistor?.flush();
    expect(await readAll('root/list')).toEqual(pieces);
  });

  test('that was stored in unpacked pieces is read, also after one of them has changed', async () => {
    const { listItems, listMembers } = await leaveLongList();
    const pieces = [...(await readAll('root'))];
    await write(new Map(pieces.map(([key, text]) => [key, JSON.stringify(fromText(`${text}`))])));
    const store = await start();
    expect(store.getState()).toMatchObject({ listItems, listMembers });

    store.dispatch(upsertListItem(makeItem('new', 'paris')));
    await store.persistor?.flush();
    expect((await start()).getState()).toEqual(store.getState());
  });

  test('and other lists are not rewritten when a member changes', async () => {
    await leaveLongList();
    const store = await start();
    write.mockClear();
    store.dispatch(member('home', 'Benny'));
    await store.persistor?.flush();
    expect(textsWritten()).toEqual(['root/listMembers/home']);
  });
});

test('a failed write is retried by the next flush', async () => {
  const store = await start();
  write.mockRejectedValueOnce(new Error('disk full'));
  store.dispatch(updateAppSettings({ theme: 'dark' }));
  await store.persistor?.flush();
  await store.persistor?.flush();
  expect(appSettingsSelector((await start()).getState()).theme).toBe('dark');
});

describe('a persisted state that cannot be read', () => {
  async function leaveSomething() {
    const store = await start();
    store.dispatch(updateUser(makeUser({ id: 'ana' })));
    store.dispatch(updateAppSettings({ theme: 'dark', language: 'nl' }));
    store.dispatch(upsertList({ container: paris }));
    queue(store, '1');
    await store.persistor?.flush();
  }

  test.each([
    ['because the key store is locked', startLocked],
    ['because the key is lost', () => startDamaged('')],
  ])('%s is restored at a later start and merged with newer changes', async (_, startWithout) => {
    await leaveSomething();
    const meanwhile = await startWithout();
    expect(selectList(meanwhile.getState(), 'paris')).toBeUndefined();
    meanwhile.dispatch(updateAppSettings({ language: 'fr' }));
    queue(meanwhile, '2');
    await meanwhile.persistor?.flush();

    for (const store of [await start(), await start()]) {
      expect(queued(store)).toEqual(['1', '2']);
      expect(appSettingsSelector(store.getState())).toMatchObject({
        theme: 'dark',
        language: 'fr',
      });
      expect(selectList(store.getState(), 'paris')).toEqual(paris);
      await store.persistor?.flush();
    }
  });

  test('is kept through several starts that fail to read it', async () => {
    await leaveSomething();
    for (const id of ['2', '3']) {
      const store = await startLocked();
      queue(store, id);
      await store.persistor?.flush();
    }
    expect(queued(await start())).toEqual(['1', '2', '3']);
  });

  test('is not restored for another user who signed in since, except for the queue', async () => {
    await leaveSomething();
    const meanwhile = await startLocked();
    meanwhile.dispatch(updateUser(makeUser({ id: 'ben' })));
    await meanwhile.persistor?.flush();

    const store = await start();
    expect(store.getState().user.id).toBe('ben');
    expect(selectList(store.getState(), 'paris')).toBeUndefined();
    expect(queued(store)).toEqual(['1']);
  });
});

describe('a damaged entry', () => {
  async function leaveSomething() {
    const store = await start();
    store.dispatch(upsertList({ container: paris }));
    store.dispatch(updateAppSettings({ theme: 'dark' }));
    store.dispatch(updateData({ key: 'lists', isInitialized: true }));
    queue(store, '1');
    queue(store, '2');
    await store.persistor?.flush();
  }

  test('does not affect other entries, and its data is refetched', async () => {
    await leaveSomething();
    const store = await startDamaged('/lists');
    expect(appSettingsSelector(store.getState()).theme).toBe('dark');
    expect(queued(store)).toEqual(['1', '2']);
    expect(localSyncByKeySelector(store.getState(), 'lists').isInitialized).toBe(false);
  });

  test('is kept in storage and read again at every start', async () => {
    await leaveSomething();
    for (const id of ['3', '4']) {
      const store = await startDamaged('queue/1');
      expect(queued(store)).not.toContain('1');
      queue(store, id);
      await store.persistor?.flush();
    }
    expect(queued(await start())).toEqual(['1', '2', '3', '4']);
  });
});

test('a queue entry that is not valid JSON is set aside, and the others stay', async () => {
  const before = await start();
  for (const id of ['1', '2', '3']) queue(before, id);
  await before.persistor?.flush();
  await encryptedStorage.write(new Map([['queue/2', '{"queue_id":"2","pay']]));

  const store = await start();
  expect(queued(store)).toEqual(['1', '3']);
  queue(store, '4');
  await store.persistor?.flush();
  expect(queued(await start())).toEqual(['1', '3', '4']);
  expect((await encryptedStorage.readAll('queue/2')).size).toBe(1);
});

test('two browser tabs do not overwrite each other’s queue changes', async () => {
  const before = await start();
  queue(before, '1');
  await before.persistor?.flush();

  const [left, right] = [await start(), await start()];
  queue(left, '2');
  left.dispatch(deleteListQueueItem({ queue_id: '1' }));
  queue(right, '3');
  right.dispatch(upsertList({ container: home }));
  await left.persistor?.flush();
  await right.persistor?.flush();
  expect(queued(await start())).toEqual(['2', '3']);
});

test('a payment started in one browser tab leaves the unconfirmed transfer of another', async () => {
  const [left, right] = [await start(), await start()];
  const unconfirmedTransfer = { id: 't1', inputs: 'Ben, 20 euros', startedAt: 1 };
  left.dispatch(updateSettings({ unconfirmedTransfer }));
  await left.persistor?.flush();
  const startedPayments = [{ payableId: 't2', paymentId: 'p2' }];
  right.dispatch(addStartedPayments(startedPayments));
  await right.persistor?.flush();
  const { localSettings } = (await start()).getState();
  expect(localSettings).toEqual({ unconfirmedTransfer, startedPayments });
});

describe('a legacy state, persisted as one entry', () => {
  const store = (entry: object) => write(new Map([['root', JSON.stringify(entry)]]));

  test('is migrated and persisted in parts', async () => {
    await store({
      version: 6,
      value: {
        appSettings: { theme: 'dark', language: 'nl', hasIdealEnabled: false },
        localSync: { lists: { key: 'lists', isInitialized: true, needsSync: false } },
        listQueue: { expenses: [{ queue_id: '1', payload: { expense: {} } }] },
      },
    });
    const started = await start();
    await started.persistor?.flush();

    for (const { getState } of [started, await start()]) {
      expect(getState().appSettings).toEqual({
        theme: 'dark',
        language: 'auto',
        hasIdealEnabled: true,
        hasPayPalEnabled: true,
        hasBancontactEnabled: true,
      });
      expect(getState().localSync).toEqual({});
      expect(getState().listQueue.expenses).toHaveLength(1);
    }
    expect((await readAll('')).has('root')).toBe(false);
  });

  test('is not overwritten when a migration fails', async () => {
    const entry = { version: 6, value: { listQueue: { expenses: null } } };
    await store(entry);
    const started = await start();
    queue(started, '1');
    await started.persistor?.flush();
    expect((await readAll('')).get('root')).toBe(JSON.stringify(entry));
    expect(queued(await start())).toEqual(['1']);
  });
});
