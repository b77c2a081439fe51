import {
  euros,
  makeExpense,
  makeList,
  makeMemberOf,
  makeUser,
  splitEqually,
} from '@server/store/records';
import type { ListItemContainer } from '@/api/records/listItems';
import type { PickedImage } from '@/platform/pictures/imagePicker';
import { updateUser } from '@/state/slices/user';
import { type AppStore, makeStore } from '@/state/store';
import { listQueueEntries } from '@/state/transactions/listQueue';
import type { ListTransactionRequest } from '@/state/transactions/queueEntries';
import { getListItemsThunk } from '@/transactions/listItemPages';
import {
  processListQueueItems,
  processListQueuePictures,
} from '@/transactions/queue/processListQueueItems';
import {
  createListQueueTransaction,
  deleteTransactionThunk,
  queueEditTransaction,
} from '@/transactions/queueThunks';
import { listItemByIdSelector } from '@/transactions/selectors';
import { emptyDisk } from './disk';
import { startApp } from './startApp';

export const ana = makeUser({ id: 'ana' });
export const ben = makeUser({ id: 'ben' });
export const trip = makeList({ id: 'trip' });
export const members = [
  makeMemberOf(trip, ana, { id: 'ana-in-trip' }),
  makeMemberOf(trip, ben, { id: 'ben' }),
];
const dinner = makeExpense({
  id: 'dinner',
  list_id: trip.id,
  payed_by_id: 'ben',
  name: 'Dinner',
  updated_at: 1_700_000_000,
});

export const picture = { mime: 'image/png', path: __filename };

export const fields = (id: string, name: string, amount = euros(1000)) => ({
  id,
  list_id: trip.id,
  name,
  date: '2024-05-03',
  source_amount: amount,
  amount: euros(amount.fractional),
  exchange_rate: 1,
});
export const shared = (...[id, name, amount = euros(1000)]: Parameters<typeof fields>) => ({
  ...fields(id, name, amount),
  member_id: 'ben',
  shares_attributes: splitEqually(amount, ['ana-in-trip', 'ben']),
});
const expense = (...transaction: Parameters<typeof fields>) => ({
  ...shared(...transaction),
  type: 'expense' as const,
});

export const taxi = (name = 'Taxi') => expense('taxi', name);
export const taxiInDollars = expense('taxi', 'Taxi', { fractional: 2000, currency: 'USD' });
export const lateDinner = expense('dinner', 'Late dinner');

const opened: AppStore[] = [];

// A write that is still waiting would land on the disk of the next test.
afterEach(() => Promise.all(opened.splice(0).map(({ persistor }) => persistor?.flush())));

/** What Ana does in her list. */
function actionsIn(store: AppStore) {
  opened.push(store);
  const { dispatch, getState } = store;
  const shown = (id: string) => listItemByIdSelector(getState(), trip.id, id, ana.id);
  return {
    store,
    shown,
    create: (request: ListTransactionRequest, image?: PickedImage) =>
      dispatch(createListQueueTransaction(trip.id, ana.id, request, image)),
    change: (request: ListTransactionRequest, image?: PickedImage | null) =>
      dispatch(queueEditTransaction(trip.id, ana.id, request, image)),
    remove: (id: string) => dispatch(deleteTransactionThunk(shown(id) as ListItemContainer)),
    fetchItems: () =>
      dispatch(getListItemsThunk(1, 15, true, trip.id, ana.id, ['payed_on'], 'desc', false)),
    /** Also waits for the pictures. */
    replay: async () => {
      await dispatch(processListQueueItems(trip.id, ana.id));
      await dispatch(processListQueuePictures(trip.id, ana.id));
    },
    queue: () => listQueueEntries(getState().listQueue),
  };
}

/** Starts the app on an empty disk. Ana is signed in, and her list has one expense: "Dinner". */
export async function startQueue() {
  await emptyDisk();
  const { server, store } = await startApp({
    persist: true,
    user: ana,
    users: [ben],
    lists: [trip],
    members,
    expenses: [dinner],
  });
  return {
    ...actionsIn(store),
    server,
    /** Opens the app again on the same disk: after a restart, or in a second browser tab. */
    open: async () => {
      const other = makeStore();
      await other.persistor?.restored;
      other.dispatch(updateUser(ana));
      return actionsIn(other);
    },
    /** The names of the items on the server that are not deleted. */
    items: () =>
      [server.expenses, server.incomes, server.listPayments].flatMap((table) =>
        table.where(({ status }) => status === 'active').map(({ name }) => name),
      ),
    asked: () => server.requests.map(({ method, path }) => `${method} ${path}`),
  };
}
