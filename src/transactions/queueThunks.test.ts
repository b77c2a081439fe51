import type { Fault } from '@server/testing/controls';
import { apiClient } from '@/api/apiClient';
import type { ListItemContainer } from '@/api/records/listItems';
import { keptPictures } from '@/platform/pictures/keptPictures';
import { localSyncByKeySelector } from '@/state/slices/localSync';
import { syncKeyForListItems } from '@/state/sync/syncKeys';
import { toGenericListTransaction } from '@/state/transactions/genericListTransaction';
import { getListItem } from '@/state/transactions/listItemRecords';
import { damageEntries, failReads, failWritesOf, mendDisk } from '@/testing/disk';
import { until } from '@/testing/serve';
import { lateDinner, picture, startQueue, taxi, taxiInDollars, trip } from '@/testing/startQueue';
import { saveChangeThunk } from './editor/save/saveThunks';

describe('queuing', () => {
  test('has reached the disk when it resolves, even if the cached data does not fit', async () => {
    const { create, fetchItems, open } = await startQueue();
    failWritesOf('root');
    await fetchItems();
    await create(taxi());
    expect((await open()).queue()).toHaveLength(1);
  });

  test('rejects when the write fails, and saving again queues the transaction once', async () => {
    const { create, queue, open } = await startQueue();
    failWritesOf('queue');
    await expect(create(taxi(), picture)).rejects.toThrow('disk full');
    expect(queue()).toEqual([]);
    expect(keptPictures.remove).toHaveBeenCalledWith(picture.path);

    mendDisk();
    await create(taxi());
    expect((await open()).queue()).toHaveLength(1);
  });

  test('a change that cannot be written leaves the earlier version', async () => {
    const { create, change, shown } = await startQueue();
    await create(taxi());
    failWritesOf('queue');
    await expect(change(taxi('Night taxi'))).rejects.toThrow('disk full');
    expect(getListItem(shown('taxi'))?.name).toBe('Taxi');
  });

  test('an entry that was sent is not sent again while its removal cannot be written', async () => {
    const { change, replay, asked } = await startQueue();
    await change(lateDinner);
    failWritesOf('queue');
    await replay();
    await replay();
    expect(asked()).toEqual(['GET /api/expenses/dinner', 'PUT /api/expenses/dinner']);
  });
});

describe('deleting', () => {
  test('a queued transaction needs no connection, and it is never posted', async () => {
    const { create, remove, replay, shown, queue, asked } = await startQueue();
    await create(taxi());
    expect(await remove('taxi')).toMatchObject({ expense: { name: 'Taxi' }, queue_info: {} });
    expect([shown('taxi'), asked()]).toEqual([undefined, []]);

    await replay();
    expect([queue(), asked()]).toEqual([[], ['DELETE /api/expenses/taxi']]);
  });

  test('a queued transaction while its rates are fetched stops it from being posted', async () => {
    const { create, remove, replay, asked } = await startQueue();
    await create(taxiInDollars);
    const get = apiClient.get.bind(apiClient);
    jest.spyOn(apiClient, 'get').mockImplementationOnce(async (...request) => {
      await remove('taxi');
      return get(...request);
    });
    await replay();
    expect(asked()).toEqual(['GET /api/exchange_rates', 'DELETE /api/expenses/taxi']);
  });

  test('a queued transaction while it is posted deletes it on the server', async () => {
    const { server, create, remove, replay, queue } = await startQueue();
    await create(taxi(), picture);
    const post = apiClient.post.bind(apiClient);
    jest.spyOn(apiClient, 'post').mockImplementationOnce(async (...request) => {
      await remove('taxi');
      return post(...request);
    });
    await replay();
    expect(server.expenses.get('taxi').status).toBe('deleted');
    expect([queue(), server.pictures.size]).toEqual([[], 0]);
  });

  test('a queued transaction whose response was lost is repeated until it succeeds', async () => {
    const { server, create, remove, replay, open, items } = await startQueue();
    await create(taxi());
    server.faults.push({ method: 'POST', drop: 'answer' }, { method: 'DELETE', drop: 'request' });
    await replay();
    await remove('taxi');
    await replay();
    expect(items()).toEqual(['Dinner', 'Taxi']);

    await (await open()).replay();
    expect(items()).toEqual(['Dinner']);
  });

  test('a stored item drops its queued edit only once the server has deleted it', async () => {
    const { server, fetchItems, change, remove, queue, items } = await startQueue();
    await fetchItems();
    await change(lateDinner);
    server.faults.push({ method: 'DELETE', drop: 'request' });
    await expect(remove('dinner')).rejects.toThrow();
    expect(queue()).toHaveLength(1);

    expect(await remove('dinner')).toMatchObject({ expense: { status: 'deleted' } });
    expect([queue(), items()]).toEqual([[], []]);
  });
});

describe('a queued picture', () => {
  test('is uploaded from a copy, which is deleted afterwards', async () => {
    const { server, create, replay, shown } = await startQueue();
    jest.mocked(keptPictures.keep).mockResolvedValueOnce(__filename);
    await create(taxi(), { ...picture, path: '/cache/emptied.png' });
    let uploaded = 0;
    jest.mocked(keptPictures.remove).mockImplementationOnce(() => {
      uploaded = server.pictures.size;
    });

    await replay();
    expect(uploaded).toBe(1);
    expect(getListItem(shown('taxi'))?.image.image?.small).toMatch(/^http/);
    expect(keptPictures.remove).toHaveBeenCalledWith(__filename);
  });

  test.each([
    ['it', ['image']],
    ['its URLs', ['original', 'large', 'medium', 'small']],
  ])('is shown from the server although the answer to its upload lacks %s', async (_, omit) => {
    const { server, create, replay, shown, queue } = await startQueue();
    await create(taxi(), picture);
    server.faults.push({ method: 'PATCH', omit });
    await replay();
    expect(queue()).toEqual([]);
    expect(getListItem(shown('taxi'))?.image.image?.small).toMatch(/^http/);
  });

  test.each<[string, typeof picture, Fault[]]>([
    ['its file is gone', { ...picture, path: '/gone.png' }, []],
    ['the server refuses it', { ...picture, mime: 'text/plain' }, []],
    [
      'a proxy finds it too large',
      picture,
      [{ method: 'PATCH', status: 413, body: '<h1>Too large</h1>' }],
    ],
  ])('is given up when %s', async (_, image, faults) => {
    const { server, create, replay, queue, items } = await startQueue();
    server.faults.push(...faults);
    await create(taxi(), image);
    await replay();
    expect([queue(), items(), server.pictures.size]).toEqual([[], ['Dinner', 'Taxi'], 0]);
  });

  test('neither delays the fetch nor hides changes by others, and its row can be deleted', async () => {
    const { server, create, fetchItems, remove, replay, shown, queue, items } = await startQueue();
    let failUpload: (() => void) | undefined;
    jest.spyOn(apiClient, 'image').mockReturnValueOnce({
      patch: () =>
        new Promise((_resolve, reject) => {
          failUpload = () => reject(Object.assign(new Error(), { name: 'AbortError' }));
        }),
    } as never);
    await create(taxi(), picture);
    await fetchItems();
    await until(() => failUpload !== undefined);

    server.expenses.change('taxi', { name: 'Ben’s taxi' });
    await fetchItems();
    expect(shown('taxi')).toMatchObject({
      expense: { name: 'Ben’s taxi', image: { image: { small: picture.path } } },
    });

    await remove('taxi');
    failUpload?.();
    await replay();
    expect([queue(), items()]).toEqual([[], ['Dinner']]);
  });

  test.each([
    ['stays when a later change leaves it alone', undefined, 1],
    ['goes when a later change removes it', null, 0],
  ])('%s', async (_, image, pictures) => {
    const { server, create, change, replay } = await startQueue();
    await create(taxi(), picture);
    await change(taxi('Night taxi'), image);
    await replay();
    expect(server.pictures.size).toBe(pictures);
  });

  test('is uploaded when the server turns out to have an older version', async () => {
    const { server, create, change, replay, queue, items } = await startQueue();
    await create(taxi());
    server.faults.push({ method: 'POST', drop: 'answer' });
    await replay();
    await change(taxi('Night taxi'), picture);
    await replay();
    expect([queue(), items(), server.pictures.size]).toEqual([[], ['Dinner', 'Night taxi'], 1]);
  });
});

test('a picture removed offline is removed on the server, also after a further change', async () => {
  const { server, change, replay, shown, queue } = await startQueue();
  await change(lateDinner, picture);
  await replay();
  await change(lateDinner, null);
  await change({ ...lateDinner, name: 'Supper' });
  server.faults.push({ method: 'DELETE', status: 200, body: '<h1>Hotel Wi-Fi</h1>' });
  await replay();
  await replay();
  expect([queue(), server.pictures.size]).toEqual([[], 0]);
  expect(shown('dinner')).toMatchObject({
    expense: { name: 'Supper', image: { image: { small: null } } },
  });
});

describe('a second browser tab', () => {
  async function openTwoTabs() {
    const first = await startQueue();
    await first.create(taxi());
    return [first, await first.open()] as const;
  }

  test('does not send what the first has deleted', async () => {
    const [first, second] = await openTwoTabs();
    await first.remove('taxi');
    await second.replay();
    expect(first.asked()).not.toContain('POST /api/lists/trip/expenses');
  });

  test('does not bring back what the first has deleted, by correcting it', async () => {
    const [first, second] = await openTwoTabs();
    const seen = toGenericListTransaction(second.shown('taxi') as ListItemContainer);
    await first.remove('taxi');
    const saving = second.store.dispatch(saveChangeThunk(taxi('Night taxi'), undefined, seen));
    expect(await saving).toBe('deleted');
    await second.replay();
    expect(first.items()).toEqual(['Dinner']);
  });

  test('fetches the list again once the first has sent a transaction of it', async () => {
    const [first, second] = await openTwoTabs();
    const isStale = () =>
      localSyncByKeySelector(second.store.getState(), syncKeyForListItems(trip.id)).needsSync;
    expect(isStale()).toBe(false);
    await first.replay();
    await second.replay();
    expect(isStale()).toBe(true);
  });

  test('changes only what it edits in a transaction that the first has sent', async () => {
    const [first, second] = await openTwoTabs();
    const seen = toGenericListTransaction(second.shown('taxi') as ListItemContainer);
    await first.replay();
    first.server.expenses.change('taxi', { name: 'Ben’s taxi' });
    const edit = { ...taxi(), date: '2024-05-04' };
    await second.store.dispatch(saveChangeThunk(edit, undefined, seen));
    expect(first.server.expenses.get('taxi')).toMatchObject({
      name: 'Ben’s taxi',
      payed_on: '2024-05-04',
    });
  });

  test('does not lose a correction that the first makes during its request', async () => {
    const [first, second] = await openTwoTabs();
    const post = apiClient.post.bind(apiClient);
    jest.spyOn(apiClient, 'post').mockImplementationOnce(async (...request) => {
      await first.change(taxi('Night taxi'));
      return post(...request);
    });
    await second.replay();
    expect(first.items()).toEqual(['Dinner', 'Night taxi']);
  });

  test('does not overwrite an entry that the first queues in the same millisecond', async () => {
    const [first, second] = await openTwoTabs();
    const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 1000);
    await Promise.all([first.change(lateDinner), second.create({ ...taxi('Bus'), id: 'bus' })]);
    now.mockRestore();
    expect((await first.open()).queue()).toHaveLength(3);
  });
});

describe.each([
  ['the storage was', failReads],
  ['its entry was', () => damageEntries('')],
])('an edit that comes back after %s unreadable', (_, damage) => {
  async function missAnEdit() {
    const app = await startQueue();
    await app.change(lateDinner);
    damage();
    const meanwhile = await app.open();
    const restart = () => {
      mendDisk();
      return app.open();
    };
    return { ...app, meanwhile, restart };
  }

  test('is sent if nothing has changed', async () => {
    const { restart, items } = await missAnEdit();
    await (await restart()).replay();
    expect(items()).toEqual(['Late dinner']);
  });

  test('is sent after all if the user saves it again', async () => {
    const { server, restart, items } = await missAnEdit();
    server.expenses.change('dinner', { name: 'Supper', updated_at: Math.ceil(Date.now() / 1000) });
    const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 5000);
    await (await restart()).change({ ...lateDinner, name: 'Feast' });
    now.mockRestore();
    await (await restart()).replay();
    expect(items()).toEqual(['Feast']);
  });

  test.each([
    ['was sent', true],
    ['is still queued', false],
  ])('does not undo a newer edit that %s', async (_, isSent) => {
    const { meanwhile, restart, items, asked } = await missAnEdit();
    const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 1000);
    await meanwhile.change({ ...lateDinner, name: 'Supper' });
    if (isSent) await meanwhile.replay();
    now.mockRestore();

    const restarted = await restart();
    await restarted.replay();
    expect([restarted.queue(), items()]).toEqual([[], ['Supper']]);
    expect(asked().filter((request) => request.startsWith('PUT'))).toHaveLength(1);
  });
});
