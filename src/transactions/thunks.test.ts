import {
  euros,
  makeList,
  makeMember,
  makeMemberOf,
  makeUser,
  splitEqually,
} from '@server/store/records';
import { apiClient } from '@/api/apiClient';
import { ApiError } from '@/api/errors';
import { localSyncByKeySelector } from '@/state/slices/localSync';
import { syncKeyForListBalance } from '@/state/sync/syncKeys';
import { getListItem } from '@/state/transactions/listItemRecords';
import type { ListTransactionRequest } from '@/state/transactions/queueEntries';
import { startApp } from '@/testing/startApp';
import { createListQueueTransaction, queueEditTransaction } from './queueThunks';
import { listItemByIdSelector } from './selectors';
import {
  createListTransactionThunk,
  deleteListTransactionThunk,
  getListPaymentListItemContainerThunk,
  updateListTransactionThunk,
} from './thunks';

const ana = makeUser({ id: 'ana' });
const trip = makeList({ id: 'trip' });
const members = [
  makeMemberOf(trip, ana, { id: 'own' }),
  makeMember({ id: 'ben', list_id: trip.id }),
];

const fields = {
  id: 'item',
  list_id: trip.id,
  name: 'Taxi',
  date: '2024-05-03',
  source_amount: euros(1000),
  amount: euros(1000),
  exchange_rate: 1,
};
const shared = {
  ...fields,
  member_id: 'own',
  shares_attributes: splitEqually(euros(1000), ['own', 'ben']),
};
const expense: ListTransactionRequest = { ...shared, type: 'expense' };
const income: ListTransactionRequest = { ...shared, type: 'income' };
const transfer: ListTransactionRequest = {
  ...fields,
  type: 'list_payment',
  payer_id: 'own',
  beneficiary_id: 'ben',
};

async function start() {
  const { server, store } = await startApp({ user: ana, lists: [trip], members });
  const shown = (userId = ana.id) =>
    listItemByIdSelector(store.getState(), trip.id, 'item', userId);
  return { server, store, shown };
}

describe.each([expense, income, transfer])('$type', (request) => {
  test('the store follows a create, an update and a delete', async () => {
    const { store, shown } = await start();
    await store.dispatch(createListTransactionThunk(request));
    expect(shown()).toMatchObject({ [request.type]: { name: 'Taxi', status: 'active' } });

    await store.dispatch(updateListTransactionThunk({ ...request, name: 'Bus' }));
    expect(getListItem(shown())?.name).toBe('Bus');

    await store.dispatch(deleteListTransactionThunk(request.type, request.id));
    expect(getListItem(shown())?.status).toBe('deleted');
    expect(store.getState().payableItems.entities.item).toEqual(
      request === transfer ? shown() : undefined,
    );
  });

  test('a failed create skips the app-wide error handler, since it goes to the queue', async () => {
    const { server, store } = await start();
    const onError = jest.fn();
    apiClient.onError = onError;
    server.faults.push({ status: 503 });
    await expect(store.dispatch(createListTransactionThunk(request))).rejects.toThrow(ApiError);
    expect(onError).not.toHaveBeenCalled();
  });
});

test('a refetched money transfer makes the balances stale; a 304 gives the stored one', async () => {
  const { server, store } = await start();
  await store.dispatch(createListTransactionThunk(transfer));
  const fetched = await store.dispatch(getListPaymentListItemContainerThunk('item'));
  expect(fetched.list_payment.state).toBe('marked');
  expect(localSyncByKeySelector(store.getState(), syncKeyForListBalance(trip.id)).needsSync).toBe(
    true,
  );

  expect(await store.dispatch(getListPaymentListItemContainerThunk('item'))).toEqual(fetched);
  expect(server.requests.at(-1)?.status).toBe(304);
});

describe('an item looked up by id', () => {
  test('comes from the queue until it is stored', async () => {
    const { store, shown } = await start();
    await store.dispatch(createListQueueTransaction(trip.id, ana.id, expense));
    expect(shown()).toMatchObject({ expense: { name: 'Taxi' }, isEdited: false });
    expect(shown()).toBe(shown());
    expect(shown('somebody else')).toBeUndefined();

    await store.dispatch(createListTransactionThunk(expense));
    expect(shown()).not.toHaveProperty('queue_info');
  });

  test('shows a queued edit to its author only', async () => {
    const { store, shown } = await start();
    await store.dispatch(createListTransactionThunk(expense));
    await store.dispatch(queueEditTransaction(trip.id, ana.id, { ...expense, name: 'Bus' }));
    expect(shown()).toMatchObject({ expense: { name: 'Bus' }, isEdited: true });
    expect(shown()).toBe(shown());
    expect(getListItem(shown('somebody else'))?.name).toBe('Taxi');
  });
});
