import { euros, makeListPayment, splitEqually } from '@server/store/records';
import { omit } from 'es-toolkit/object';
import { apiClient } from '@/api/apiClient';
import { RecurringFrequency, RecurringReminderOffset } from '@/api/entities/enumerations';
import { NetworkError } from '@/api/errors';
import type { ListItemContainer, RecurringTask } from '@/api/records/listItems';
import { isOnline } from '@/platform/device/connectivity';
import type { PickedImage } from '@/platform/pictures/imagePicker';
import { writeQueueTexts } from '@/state/persistence/storedQueue';
import { toGenericListTransaction } from '@/state/transactions/genericListTransaction';
import { getListItem } from '@/state/transactions/listItemRecords';
import type { ListQueueEntry } from '@/state/transactions/queueEntries';
import { until } from '@/testing/serve';
import { fields, lateDinner, picture, shared, startQueue, taxi, trip } from '@/testing/startQueue';
import { getListItemThunk } from '../../thunks';
import { saveChangeThunk } from './saveThunks';

describe.each(['unpaid', 'marked'] as const)('a transfer that is %s', (state) => {
  test.each([
    ['online', true],
    ['offline', false],
  ])('stays so when it is edited %s', async (_, online) => {
    const { server, store, fetchItems, shown, replay } = await startQueue();
    const people = { payer_id: 'ana-in-trip', beneficiary_id: 'ben' };
    server.listPayments.put(makeListPayment({ id: 'cash', list_id: trip.id, state, ...people }));
    await fetchItems();

    jest.mocked(isOnline).mockResolvedValueOnce(online);
    const request = { ...fields('cash', 'Coins'), ...people, type: 'list_payment' } as const;
    await store.dispatch(saveChangeThunk(request, undefined));
    const transfer = getListItem(shown('cash') as ListItemContainer);
    expect(transfer).toMatchObject({ name: 'Coins', state });

    await replay();
    expect(server.listPayments.get('cash')).toMatchObject({ name: 'Coins', state });
  });
});

test('an edit is saved even if the server fails to show the newest record', async () => {
  const { server, store, fetchItems, items } = await startQueue();
  await fetchItems();
  server.faults.push({ method: 'GET', path: '/api/expenses/dinner', status: 500 });
  expect(await store.dispatch(saveChangeThunk(lateDinner, undefined))).toBe('server');
  expect(items()).toEqual(['Late dinner']);
});

test.each([
  ['online', true],
  ['offline', false],
])(
  'a new name, saved %s, keeps the amount although the stored exchange rate is 0',
  async (_, online) => {
    const { server, store, fetchItems, shown, replay } = await startQueue();
    await store.dispatch(saveChangeThunk(lateDinner, undefined));
    server.expenses.change('dinner', { exchange_rate: '0.0' });
    await fetchItems();
    jest.mocked(isOnline).mockResolvedValueOnce(online);
    await store.dispatch(saveChangeThunk({ ...lateDinner, name: 'Supper' }, undefined));
    const saved = { name: 'Supper', amount: euros(1000) };
    expect(getListItem(shown('dinner') as ListItemContainer)).toMatchObject(saved);
    await replay();
    expect(server.expenses.get('dinner')).toMatchObject(saved);
  },
);

test.each([
  ['the amount', shared('dinner', 'Late dinner', euros(10_000))],
  ['the date', { date: '2024-06-03' }],
])('%s is corrected back, although the answer to the first edit was lost', async (_, typo) => {
  const { server, store, fetchItems } = await startQueue();
  await fetchItems();
  const save = (change: Partial<typeof lateDinner>) =>
    store.dispatch(saveChangeThunk({ ...lateDinner, ...change }, undefined));
  await save({});

  server.faults.push({ method: 'PUT', drop: 'answer' });
  expect(await save(typo)).toBe('queue');
  expect(await save({})).toBe('server');
  const { amount, date: payed_on } = lateDinner;
  expect(server.expenses.get('dinner')).toMatchObject({ amount, payed_on });
});

test('an amount corrected offline arrives, although others have changed the old one and a request is lost', async () => {
  const { server, store, fetchItems, replay } = await startQueue();
  await fetchItems();
  server.expenses.change('dinner', { shares: splitEqually(euros(1000), ['ana-in-trip']) });
  jest.mocked(isOnline).mockResolvedValueOnce(false);
  const request = { ...lateDinner, ...shared('dinner', 'Late dinner', euros(2500)) };
  await store.dispatch(saveChangeThunk(request, undefined));
  server.faults.push({ method: 'PUT', drop: 'request' });
  await replay();
  await replay();
  expect(server.expenses.get('dinner').amount).toEqual(euros(2500));
});

test('a corrected date also moves the repetitions, though somebody else has changed their frequency', async () => {
  const { server, store } = await startQueue();
  const recurring_task_attributes = {
    execute_at: '18:30:00+01:00',
    frequency: RecurringFrequency.Monthly,
    reminder_offset: RecurringReminderOffset.Never,
  };
  const save = (date: string) =>
    store.dispatch(saveChangeThunk({ ...lateDinner, date, recurring_task_attributes }, undefined));
  await save('2024-05-28');

  const task = server.expenses.get('dinner').recurring_task as RecurringTask;
  expect(task.execute_at).toBe('2024-05-28T18:30:00+01:00');
  server.expenses.change('dinner', { recurring_task: { ...task, frequency: 'weekly' } });
  await save('2024-05-10');
  expect(server.expenses.get('dinner').recurring_task).toMatchObject({
    execute_at: '2024-05-10T18:30:00+01:00',
    frequency: 'weekly',
  });
});

test('an edit that an older version of the app has queued is sent whole', async () => {
  const { server, change, queue, open } = await startQueue();
  await change(lateDinner);
  const entry = omit(queue()[0] as ListQueueEntry, ['before', 'attempt']);
  await writeQueueTexts(new Map([[entry.queue_id, JSON.stringify(entry)]]));
  await (await open()).replay();
  const { name, date: payed_on } = lateDinner;
  expect(server.expenses.get('dinner')).toMatchObject({ name, payed_on });
});

describe('an edit keeps the amount that somebody else has corrected', () => {
  const amount = euros(2000);

  /** The dinner is open in the editor, in one or more browser tabs. */
  async function openDinner() {
    const app = await startQueue();
    await app.store.dispatch(saveChangeThunk(lateDinner, undefined));
    const loaded = toGenericListTransaction(app.shown('dinner') as ListItemContainer);
    const save = (
      change: Partial<typeof lateDinner>,
      { store }: Pick<typeof app, 'store'> = app,
      image?: PickedImage,
    ) => store.dispatch(saveChangeThunk({ ...lateDinner, ...change }, image, loaded));
    return {
      ...app,
      save,
      saveOffline: (change: Partial<typeof lateDinner>) => {
        jest.mocked(isOnline).mockResolvedValueOnce(false);
        return save(change);
      },
      correct: (corrected = amount) =>
        app.server.expenses.change('dinner', {
          amount: corrected,
          source_amount: corrected,
          shares: splitEqually(corrected, ['ana-in-trip', 'ben']),
        }),
      saved: () => app.server.expenses.get('dinner'),
    };
  }

  test('since the editor was opened', async () => {
    const { save, correct, saved } = await openDinner();
    correct();
    expect(await save({ name: 'Supper' })).toBe('server');
    expect(saved()).toMatchObject({ name: 'Supper', amount });
  });

  test('although the connection fails when Save looks for such corrections', async () => {
    const { save, correct, replay, saved } = await openDinner();
    jest.spyOn(apiClient, 'get').mockRejectedValueOnce(new NetworkError(undefined, '', {}));
    correct();
    expect(await save({ name: 'Supper' })).toBe('queue');
    await replay();
    expect(saved()).toMatchObject({ name: 'Supper', amount });
  });

  test('while it waited in the queue, where it was edited again', async () => {
    const { save, saveOffline, correct, replay, saved } = await openDinner();
    await saveOffline({ name: 'Supper' });
    await save({ name: 'Supper', date: '2024-05-04' });
    correct();
    await replay();
    expect(saved()).toMatchObject({ name: 'Supper', payed_on: '2024-05-04', amount });
  });

  test('while it waited in the queue, with an edit from another browser tab', async () => {
    const { save, saveOffline, open, correct, replay, saved } = await openDinner();
    const second = await open();
    await second.fetchItems();
    await saveOffline({ name: 'Supper' });
    await save({ date: '2024-05-04' }, second);
    correct();
    await replay();
    expect(saved()).toMatchObject({ name: 'Supper', payed_on: '2024-05-04', amount });
  });

  test.each([
    ['the name', { name: 'Super' }],
    ['the amount', shared('dinner', 'Late dinner', euros(10_000))],
  ])('while %s was mistyped offline and put right', async (_, slip) => {
    const { store, saveOffline, correct, replay, saved } = await openDinner();
    await saveOffline(slip);
    jest.mocked(isOnline).mockResolvedValueOnce(false);
    await store.dispatch(saveChangeThunk(lateDinner, undefined));
    correct();
    await replay();
    expect(saved()).toMatchObject({ name: 'Late dinner', amount });
  });

  test.each([
    ['the request', 'PUT'],
    ['the upload of its picture', 'PATCH'],
  ])('while %s failed slowly and the open editor was refreshed', async (_, method) => {
    const { server, store, save, correct, replay, saved } = await openDinner();
    server.faults.push({ method, delayMs: 300, drop: 'request' });
    const saving = save({ name: 'Supper' }, undefined, picture);
    await until(() => server.faults.length === 0);
    correct();
    await store.dispatch(getListItemThunk(lateDinner));
    await saving;
    await replay();
    expect(saved()).toMatchObject({ name: 'Supper', amount });
    expect(server.pictures.size).toBe(1);
  });

  test.each([
    ['after', euros(1000)],
    ['before', euros(1500)],
  ])('since it was added without an answer, and edited %s that', async (when, own) => {
    const { server, create, change, replay } = await startQueue();
    const edited = { ...taxi(), ...shared('taxi', 'Night taxi', own) };
    await create(taxi());
    if (when === 'before') await change(edited);
    server.faults.push({ method: 'POST', drop: 'answer' });
    await replay();
    const shares = splitEqually(amount, ['ana-in-trip', 'ben']);
    server.expenses.change('taxi', { amount, source_amount: amount, shares });
    if (when === 'after') await change(edited);
    await replay();
    expect(server.expenses.get('taxi')).toMatchObject({ name: 'Night taxi', amount });
  });

  test('after the server had confirmed the own correction, during which the name was changed', async () => {
    const { server, store, saveOffline, correct, replay, saved, queue } = await openDinner();
    await saveOffline(shared('dinner', 'Late dinner', euros(1500)));
    const lost = { method: 'PUT', drop: 'request', times: Number.POSITIVE_INFINITY } as const;
    server.faults.push({ method: 'PUT', delayMs: 300 }, lost);
    const sending = replay();
    await until(() => server.faults.length === 1);
    const request = { ...lateDinner, ...shared('dinner', 'Supper', euros(1500)) };
    await store.dispatch(saveChangeThunk(request, undefined));
    await sending;
    expect(saved()).toMatchObject({ name: 'Late dinner', amount: euros(1500) });
    expect(queue()).toHaveLength(1);

    correct();
    server.faults.length = 0;
    await replay();
    expect(saved()).toMatchObject({ name: 'Supper', amount });
  });

  test('right after the own correction, for whose lost answer the queue was waiting', async () => {
    const { server, save, correct, replay, saved } = await openDinner();
    server.faults.push({ method: 'PUT', delayMs: 100, drop: 'answer' });
    const saving = save(shared('dinner', 'Late dinner', euros(1500)));
    await until(() => server.faults.length === 0);
    const sending = replay();
    await until(() => saved().amount.fractional === 1500);
    correct();
    await Promise.all([saving, sending]);
    expect(saved()).toMatchObject({ amount });
  });

  test('while only its picture was left to upload, and after a further edit', async () => {
    const { server, store, saveOffline, correct, replay, saved } = await openDinner();
    server.faults.push({ method: 'PATCH', drop: 'request', times: 2 });
    await store.dispatch(saveChangeThunk(lateDinner, picture));
    correct(euros(1500));
    await replay();
    expect(saved()).toMatchObject({ amount: euros(1500) });

    await saveOffline({ name: 'Supper' });
    correct();
    await replay();
    expect(saved()).toMatchObject({ name: 'Supper', amount });
    expect(server.pictures.size).toBe(1);
  });
});
