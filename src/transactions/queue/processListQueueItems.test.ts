import { euros, makeExpense, splitEqually } from '@server/store/records';
import type { Fault } from '@server/testing/controls';
import { apiClient } from '@/api/apiClient';
import { NetworkError } from '@/api/errors';
import type { Expense } from '@/api/records/listItems';
import { resetStoreThunk } from '@/state/logout';
import { updateUser } from '@/state/slices/user';
import { until } from '@/testing/serve';
import { storeTokenOf } from '@/testing/startApp';
import {
  ana,
  ben,
  fields,
  lateDinner,
  picture,
  shared,
  startQueue as start,
  taxi,
  taxiInDollars,
  trip,
} from '@/testing/startQueue';
import { watchCrashReports } from '@/testing/watchCrashReports';
import { getExchangeRateThunk } from '../exchangeRates';
import { createListQueueTransaction, sendQueuesThunk } from '../queueThunks';
import { deleteListQueueItemsForListItems } from './processListQueueItems';

describe('a failed request', () => {
  const REQUESTS = [
    'POST /api/lists/trip/incomes',
    'GET /api/exchange_rates',
    'POST /api/lists/trip/expenses',
    'POST /api/lists/trip/list_payments',
    'GET /api/expenses/dinner',
    'PUT /api/expenses/dinner',
    'PATCH /api/incomes/deposit/image',
    'PATCH /api/expenses/hotel/image',
    'PATCH /api/list_payments/cash/image',
    'PATCH /api/expenses/dinner/image',
  ];
  const dollars = { fractional: 2000, currency: 'USD' };

  async function queueOfEachKind() {
    const app = await start();
    await app.create({ ...shared('hotel', 'Hotel', dollars), type: 'expense' }, picture);
    await app.create({ ...shared('deposit', 'Deposit'), type: 'income' }, picture);
    const people = { payer_id: 'ana-in-trip', beneficiary_id: 'ben' };
    await app.create({ ...fields('cash', 'Cash'), ...people, type: 'list_payment' }, picture);
    await app.change(lateDinner, picture);
    return app;
  }

  test('is tested below for every request that a replay makes', async () => {
    const { replay, asked } = await queueOfEachKind();
    await replay();
    expect(asked()).toEqual(REQUESTS);
  });

  const faults: [string, Fault][] = [
    ['(request lost)', { drop: 'request' }],
    ['(response lost)', { drop: 'answer' }],
    ['(a captive portal’s page)', { status: 200, body: '<h1>Hotel Wi-Fi</h1>' }],
    ['(server error)', { status: 500, body: { message: 'The server has failed.' } }],
  ];
  test.each(
    REQUESTS.flatMap((request) => faults.map(([when, fault]) => [request, when, fault] as const)),
  )('%s %s loses nothing and duplicates nothing', async (request, _, fault) => {
    const { server, replay, queue, items } = await queueOfEachKind();
    const reported = watchCrashReports();
    const shown = jest.fn();
    apiClient.onError = shown;
    const [method, path] = request.split(' ');
    server.faults.push({ method, path, ...fault });
    await replay();
    expect(server.faults).toEqual([]);
    expect(shown).not.toHaveBeenCalled();

    await replay();
    expect(queue()).toEqual([]);
    expect(items().sort()).toEqual(['Cash', 'Deposit', 'Hotel', 'Late dinner']);
    expect(server.pictures.size).toBe(4);
    expect(reported()).toEqual([]);
  });
});

describe('a transaction edited', () => {
  test('while it is being sent is saved with the edit', async () => {
    const { server, create, change, replay, queue, items } = await start();
    await create(taxi());
    server.faults.push({ method: 'POST', delayMs: 50 });
    const running = replay();
    await until(() => server.requests.length > 0);
    await change(taxi('Night taxi'));
    await running;
    expect(items()).toEqual(['Dinner', 'Night taxi']);
    expect(queue()).toEqual([]);
  });

  test('after the response to its first version was lost is saved with the edit', async () => {
    const { server, create, change, replay, queue, items } = await start();
    await create(taxi());
    server.faults.push({ method: 'POST', drop: 'answer' });
    await replay();
    await change(taxi('Night taxi'));
    await replay();
    expect(items()).toEqual(['Dinner', 'Night taxi']);
    expect(queue()).toEqual([]);
  });

  test('after that gets the new amount, whatever the rate and whoever has split the old one', async () => {
    const { server, create, change, replay } = await start();
    await create({ ...taxiInDollars, exchange_rate: 0.9 });
    server.faults.push({ method: 'POST', drop: 'answer' });
    await replay();
    const corrected = { fractional: 2500, currency: 'USD' };
    const shares = splitEqually(taxiInDollars.source_amount, ['ana-in-trip']);
    server.expenses.change('taxi', { shares });
    await change({ ...taxiInDollars, ...shared('taxi', 'Taxi', corrected), exchange_rate: 0.9 });
    await replay();
    expect(server.expenses.get('taxi').source_amount).toEqual(corrected);
  });

  test('between a lost request and a lost answer keeps what others have corrected since', async () => {
    const { server, create, change, replay } = await start();
    await create(taxi());
    server.faults.push({ method: 'POST', drop: 'request' }, { method: 'POST', drop: 'answer' });
    await replay();
    await change(taxi('Night taxi'));
    await replay();
    server.expenses.change('taxi', { name: 'Taxi to the hotel' });
    await replay();
    expect(server.expenses.get('taxi').name).toBe('Taxi to the hotel');
  });

  test('twice, with the first request lost, is saved with both edits', async () => {
    const { server, fetchItems, change, replay } = await start();
    await fetchItems();
    const corrected = { ...lateDinner, ...shared('dinner', 'Dinner', euros(1500)) };
    await change(corrected);
    server.faults.push({ method: 'PUT', drop: 'request' });
    await replay();
    await change({ ...corrected, name: 'Supper' });
    await replay();
    expect(server.expenses.get('dinner')).toMatchObject({ name: 'Supper', amount: euros(1500) });
  });

  test('in an editor that was opened before it was sent is queued as an edit', async () => {
    const { create, change, replay, queue, items } = await start();
    await create(taxi());
    const queue_id = queue()[0]?.queue_id;
    await replay();
    await change({ ...taxi('Night taxi'), queue_id });
    await replay();
    expect(items()).toEqual(['Dinner', 'Night taxi']);
  });

  test('offline to another category is saved with that category', async () => {
    const { server, change, replay } = await start();
    await change({ ...lateDinner, category_id: 7, category_source: 'user_defined' });
    await replay();
    expect(server.expenses.get('dinner').category).toEqual({
      id: 7,
      category_source: 'user_defined',
    });
  });
});

test('a transaction whose first response was lost is shown until the next fetch', async () => {
  const { server, create, replay, shown, queue } = await start();
  await create(taxi());
  server.faults.push({ method: 'POST', drop: 'answer' });
  await replay();
  server.faults.push({ path: '/api/expenses/taxi', drop: 'request', times: 9 });
  await replay();
  expect(queue()).toHaveLength(1);

  server.faults.length = 0;
  await replay();
  expect(queue()).toEqual([]);
  expect(shown('taxi')).toMatchObject({ expense: { name: 'Taxi' } });
});

test('an edit of a money transfer stays queued when a captive portal answers', async () => {
  const { server, create, change, replay, items } = await start();
  const cash = { ...fields('cash', 'Cash'), payer_id: 'ana-in-trip', beneficiary_id: 'ben' };
  await create({ ...cash, type: 'list_payment' });
  await replay();
  await change({ ...cash, name: 'Coins', type: 'list_payment' });
  server.faults.push({ method: 'PATCH', status: 200, body: '<h1>Hotel Wi-Fi</h1>' });
  await replay();
  await replay();
  expect(items()).toEqual(['Dinner', 'Coins']);
});

test('an entry is not sent as the user who signs in while the rates are fetched', async () => {
  const { server, store, create, replay, asked, queue } = await start();
  await create(taxiInDollars);
  // Rates that are stale, but good enough when the request for new ones fails.
  await store.dispatch(getExchangeRateThunk('USD', 'EUR'));
  const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 61 * 60 * 1000);
  const rates = jest.spyOn(apiClient, 'get').mockImplementationOnce(async () => {
    store.dispatch(resetStoreThunk());
    await storeTokenOf(server, ben);
    store.dispatch(updateUser(ben));
    throw new NetworkError(undefined, '/exchange_rates', {}, 'timeout');
  });
  await replay();
  now.mockRestore();
  expect(rates).toHaveBeenCalled();
  expect(asked()).toEqual(['GET /api/exchange_rates']);
  expect(queue()).toMatchObject([{ status: 'pending' }]);
});

test('two concurrent replays send each entry once', async () => {
  const { change, replay, asked } = await start();
  await change(lateDinner);
  await Promise.all([replay(), replay()]);
  expect(asked()).toEqual(['GET /api/expenses/dinner', 'PUT /api/expenses/dinner']);
});

test('an entry that the server rejects is not retried until the user edits it', async () => {
  const { create, change, replay, queue, asked, items } = await start();
  const empty = shared('taxi', 'Taxi', euros(0));
  await create({ ...empty, type: 'expense' });
  await replay();
  await replay();
  expect(queue()).toMatchObject([{ status: 'error' }]);
  expect(asked().filter((request) => request.startsWith('POST'))).toHaveLength(1);

  await change(taxi());
  await replay();
  expect(items()).toEqual(['Dinner', 'Taxi']);
});

test.each([403, 404] as const)('an entry refused with a %i waits for the user', async (status) => {
  const { server, create, change, replay, queue } = await start();
  await create(taxi());
  await change(lateDinner);
  server.faults.push({ method: 'POST', status }, { method: 'PUT', status });
  await replay();
  expect(queue()).toMatchObject([{ status: 'error' }, { status: 'error' }]);
});

test('a transaction stays queued until an exchange rate for its currency is known', async () => {
  const { server, create, replay, queue } = await start();
  server.faults.push({ path: '/api/exchange_rates', status: 503, body: '<h1>Down</h1>' });
  await create(taxiInDollars);
  await replay();
  expect(queue()).toMatchObject([
    { status: 'pending', payload: { expense: { exchange_rate: 1 } } },
  ]);

  await replay();
  // 20.00 USD at 1.09 USD per euro.
  expect(server.expenses.get('taxi').amount).toEqual(euros(1835));
});

test('a transaction is sent in the currency that its list has meanwhile been given', async () => {
  const { server, create, replay, queue } = await start();
  await create(taxi());
  server.expenses.change('dinner', { settle_id: 'settle' });
  server.lists.change(trip.id, { currency: 'USD' });
  await replay();
  expect(queue()).toEqual([]);
  const { expense } = JSON.parse(server.requests.at(-1)?.body ?? '');
  expect(expense).toMatchObject({
    source_amount: euros(1000),
    amount: { fractional: 1090, currency: 'USD' },
    exchange_rate: 1.09,
    shares_attributes: [500, 500].map((entered) => ({
      source_amount: euros(entered),
      amount: { fractional: 545, currency: 'USD' },
    })),
  });
});

test("another account's queued transactions are not sent", async () => {
  const { store, replay, queue, asked } = await start();
  await store.dispatch(createListQueueTransaction(trip.id, 'somebody-else', taxi()));
  await replay();
  expect(asked()).toEqual([]);
  expect(queue()).toHaveLength(1);
});

test('what an interrupted replay left in the queue is sent after a restart', async () => {
  const { server, create, replay, open, items } = await start();
  await create(taxi(), picture);
  server.faults.push({ method: 'PATCH', drop: 'request' });
  await replay();

  await (await open()).replay();
  expect(items()).toEqual(['Dinner', 'Taxi']);
  expect(server.pictures.size).toBe(1);
});

test('an entry that fails just before the connection returns is sent after the fetch', async () => {
  const { server, create, fetchItems, items } = await start();
  await create(taxi());
  server.faults.push({ method: 'POST', drop: 'request' });
  await fetchItems();
  expect(items()).toEqual(['Dinner', 'Taxi']);
});

test('a failed connection ends the replay, and the next one keeps the order', async () => {
  const { server, store, create, change, replay, asked, queue } = await start();
  await create(taxi());
  await create({ ...shared('deposit', 'Deposit'), type: 'income' });
  await change(lateDinner);
  await store.dispatch(createListQueueTransaction('another list', ana.id, taxi('Bus')));
  server.faults.push({ drop: 'request', times: 9 });
  await store.dispatch(sendQueuesThunk());
  expect(asked()).toEqual(['POST /api/lists/trip/incomes']);
  expect(queue()).toHaveLength(4);

  server.faults.length = 0;
  await replay();
  expect(asked().slice(1)).toEqual([
    'GET /api/incomes/deposit',
    'POST /api/lists/trip/incomes',
    'POST /api/lists/trip/expenses',
    'GET /api/expenses/dinner',
    'PUT /api/expenses/dinner',
  ]);
});

test('a connection that returns while a request fails is used at once', async () => {
  const { server, store, create, replay, items } = await start();
  await create(taxi());
  server.faults.push({ drop: 'request', delayMs: 50 });
  const failing = replay();
  await until(() => server.requests.length > 0);
  await store.dispatch(sendQueuesThunk());
  expect(items()).toEqual(['Dinner', 'Taxi']);
  await failing;
});

test('a picture may take longer than other requests', async () => {
  const { server, create, replay } = await start();
  await create(taxi(), picture);
  server.faults.push({ method: 'PATCH', drop: 'request' }, { method: 'PATCH', delayMs: 100 });
  await replay();
  const timeout = jest.replaceProperty(apiClient.defaultInit, 'timeoutInMs', 20);
  await replay();
  timeout.restore();
  expect(server.pictures.size).toBe(1);
});

test('a picture that can’t be uploaded does not make the list be fetched again', async () => {
  const { server, create, replay, fetchItems } = await start();
  await create(taxi(), picture);
  server.faults.push({ method: 'PATCH', status: 500, times: 9 });
  await replay();
  server.requests.length = 0;
  server.faults.push({ path: '/api/lists/trip/list_items', delayMs: 100 });
  await fetchItems();
  const asked = server.requests.map(({ method, path }) => `${method} ${path.split('?')[0]}`);
  expect(asked).toContain('PATCH /api/expenses/taxi/image');
  expect(asked.filter((request) => request.endsWith('/list_items'))).toHaveLength(1);
  // The upload still runs, and the next test's would join it.
  await replay();
});

describe('after a fetch', () => {
  const fetched = (fields: Partial<Expense> = {}) => [
    {
      expense: makeExpense({ id: 'taxi', list_id: trip.id, ...fields }),
      permissions: { update: true },
    },
  ];
  test.each([
    ['a new transaction that the server has is removed from the queue', fetched(), undefined, []],
    [
      'a new transaction whose image is not uploaded yet becomes an edit',
      fetched(),
      picture,
      ['edits'],
    ],
    [
      'a new transaction that was deleted on the server is removed from the queue',
      fetched({ status: 'deleted' }),
      picture,
      [],
    ],
    [
      'a new transaction that was not in the response stays queued',
      fetched({ id: 'hotel' }),
      undefined,
      ['expenses'],
    ],
  ])('%s', async (_, containers, image, left) => {
    const { store, create } = await start();
    await create(taxi(), image);
    await store.dispatch(deleteListQueueItemsForListItems(trip.id, ana.id, containers));
    const queue = Object.entries(store.getState().listQueue);
    expect(queue.flatMap(([list, entries]) => entries.map(() => list))).toEqual(left);
  });

  test.each([
    ['stays', fetched(), ['pending']],
    ['is discarded when its transaction was deleted', fetched({ status: 'deleted' }), []],
  ])('a queued edit %s', async (_, containers, left) => {
    const { store, change, queue } = await start();
    await change(taxi());
    await store.dispatch(deleteListQueueItemsForListItems(trip.id, ana.id, containers));
    expect(queue().map(({ status }) => status)).toEqual(left);
  });
});

test('two transactions queued in the same millisecond get different queue ids', async () => {
  const { create, queue } = await start();
  const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now());
  await create(taxi());
  await create({ ...shared('hotel', 'Hotel'), type: 'expense' });
  now.mockRestore();
  const [first, second] = queue();
  expect(first?.queue_id).not.toBe(second?.queue_id);
});

test('a TypeError during the replay is reported, and the other entries are still sent', async () => {
  const { create, replay, queue, items } = await start();
  const reported = watchCrashReports();
  const bug = new TypeError('expense is undefined');
  jest.spyOn(apiClient, 'post').mockRejectedValueOnce(bug);
  await create(taxi());
  await create({ ...shared('hotel', 'Hotel'), type: 'expense' });
  await replay();
  expect(reported()).toEqual([bug]);
  expect(queue()).toMatchObject([{ payload: { expense: { name: 'Taxi' } } }]);
  expect(items().sort()).toEqual(['Dinner', 'Hotel']);
});
