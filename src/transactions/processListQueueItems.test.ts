import type { ListQueueEntry, ListTransactionRequest } from '@/state/queue/queueEntries';
import {
  euros,
  makeExpense,
  makeList,
  makeMember,
  makeMemberOf,
  makeUser,
  splitEqually,
} from '@/testing/records';
import { startApp } from '@/testing/startApp';
import type { Fault } from '../../server/controls';
import { processListQueueItems } from './processListQueueItems';
import { queueChange, queueNewTransaction } from './useListQueue';

const ana = makeUser({ id: 'ana' });
const trip = makeList({ id: 'trip' });
const members = [
  makeMemberOf(trip, ana, { id: 'ana-in-trip' }),
  makeMember({ id: 'ben', list_id: trip.id, nickname: 'Ben' }),
];
const dinner = makeExpense({ id: 'dinner', list_id: trip.id, payed_by_id: 'ben', name: 'Dinner' });

const picture = { mime: 'image/png', path: __filename };

const fields = (id: string, name: string, amount = euros(1000)) => ({
  id,
  list_id: trip.id,
  name,
  date: '2024-05-03',
  source_amount: amount,
  amount: euros(amount.fractional),
  exchange_rate: 1,
});
const shared = (...[id, name, amount = euros(1000)]: Parameters<typeof fields>) => ({
  ...fields(id, name, amount),
  member_id: 'ben',
  shares_attributes: splitEqually(amount, ['ana-in-trip', 'ben']),
});

const taxi = (name = 'Taxi') => ({ ...shared('taxi', name), type: 'expense' as const });
const lateDinner = { ...shared('dinner', 'Late dinner'), type: 'expense' as const };

async function start() {
  const { server, store } = await startApp({
    user: ana,
    lists: [trip],
    members,
    expenses: [dinner],
  });
  type Queue = (request: ListTransactionRequest, image?: typeof picture) => void;
  const create: Queue = (...transaction) =>
    store.dispatch(queueNewTransaction(trip.id, ana.id, ...transaction));
  const change: Queue = (...transaction) =>
    store.dispatch(queueChange(trip.id, ana.id, ...transaction));
  return {
    server,
    store,
    create,
    change,
    replay: () => store.dispatch(processListQueueItems(trip.id, ana.id)),
    queue: () => Object.values(store.getState().listQueue).flat() as ListQueueEntry[],
    /** What the server has, by name. */
    items: () =>
      [server.expenses, server.incomes, server.listPayments].flatMap((table) =>
        table.where(() => true).map(({ name }) => name),
      ),
    asked: () => server.requests.map(({ method, path }) => `${method} ${path}`),
  };
}

describe('a connection that breaks', () => {
  const REQUESTS = [
    'POST /api/lists/trip/incomes',
    'PATCH /api/incomes/deposit/image',
    'GET /api/exchange_rates',
    'POST /api/lists/trip/expenses',
    'PATCH /api/expenses/hotel/image',
    'POST /api/lists/trip/list_payments',
    'PATCH /api/list_payments/cash/image',
    'PUT /api/expenses/dinner',
    'PATCH /api/expenses/dinner/image',
  ];
  const dollars = { fractional: 2000, currency: 'USD' };

  async function queueOfEachKind() {
    const app = await start();
    app.create({ ...shared('hotel', 'Hotel', dollars), type: 'expense' }, picture);
    app.create({ ...shared('deposit', 'Deposit'), type: 'income' }, picture);
    const people = { payer_id: 'ana-in-trip', beneficiary_id: 'ben' };
    app.create({ ...fields('cash', 'Cash'), ...people, type: 'list_payment' }, picture);
    app.change(lateDinner, picture);
    return app;
  }

  test('is tried at every request that a replay makes', async () => {
    const { replay, asked } = await queueOfEachKind();
    await replay();
    expect(asked()).toEqual(REQUESTS);
  });

  const faults: [string, Fault][] = [
    ['before the server reads it', { drop: 'request' }],
    ['before its answer arrives', { drop: 'answer' }],
    ['in the server', { status: 500, body: { message: 'The server has failed.' } }],
  ];
  test.each(
    REQUESTS.flatMap((request) => faults.map(([when, fault]) => [request, when, fault] as const)),
  )('at %s %s loses nothing and sends nothing twice', async (request, _, fault) => {
    const { server, replay, queue, items } = await queueOfEachKind();
    const [method, path] = request.split(' ');
    server.faults.push({ method, path, ...fault });
    await replay();
    expect(server.faults).toEqual([]);

    await replay();
    expect(queue()).toEqual([]);
    expect(items().sort()).toEqual(['Cash', 'Deposit', 'Hotel', 'Late dinner']);
    expect(server.pictures.size).toBe(4);
  });
});
