import { addSingleRequest } from '@server/payables/singleRequests';
import {
  makeDirectPayable,
  makeSinglePayable,
  makeSinglePaymentRequest,
  makeUser,
} from '@server/store/records';
import { now } from '@server/store/time';
import { makeDebts } from '@server/testing/debts';
import { range } from 'es-toolkit/math';
import { apiClient } from '@/api/apiClient';
import type { PayableItemContainer } from '@/api/records/payables';
import { getSettleItemThunk } from '@/settlement/thunks';
import { upsertPaginationMetadataPage } from '@/state/slices/metadata';
import { deletePayableItems, getPayableItem } from '@/state/slices/payableItems';
import { resetUser, updateUser } from '@/state/slices/user';
import { makeStore } from '@/state/store';
import { storePage } from '@/state/sync/pages';
import { resetListItems } from '@/state/transactions/listItems';
import { startApp } from '@/testing/startApp';
import { storedListItemSelector } from '@/transactions/selectors';
import { getListPaymentListItemContainerThunk } from '@/transactions/thunks';
import {
  commitmentSelector,
  getPayableItemContainersSelector,
  getPayableSectionsSelector,
  getSinglePaymentRequestItemContainerSelector,
  selectPaymentRequestItemById,
} from './selectors';
import {
  declinePaymentRequestThunk,
  getPayableItemsThunk,
  getPaymentRequestThunk,
  markCommitmentThunk,
  markPayablesAsSeenThunk,
  payablePages,
} from './thunks';

async function start() {
  const ben = makeUser({ first_name: 'Ben' });
  const { records, ...ids } = makeDebts(ben, makeUser());
  const app = await startApp({ ...records, user: records.users?.[0] });
  const shown = (filter: string) =>
    getPayableItemContainersSelector(app.store.getState(), `payments-${filter}`).map(
      (container) => getPayableItem(container).id,
    );
  return { ...app, ...ids, shown };
}

test('a payable that leaves "Open" stays stored only while "All" lists it', async () => {
  const { store, shown, paymentRequestId, commitment } = await start();
  await store.dispatch(getPayableItemsThunk('open', 1, false));
  await store.dispatch(markCommitmentThunk(commitment.commitmentId, 'paid'));
  await store.dispatch(getPayableItemsThunk('open', 1, false));
  expect(store.getState().payableItems.ids).toEqual([paymentRequestId]);

  await store.dispatch(getPayableItemsThunk('all', 1, false));
  await store.dispatch(declinePaymentRequestThunk(paymentRequestId));
  await store.dispatch(getPayableItemsThunk('open', 1, false));
  expect(shown('open')).toEqual([]);
  expect(shown('all')).toEqual([commitment.commitmentId, paymentRequestId]);
});

test('what has been paid leaves "Open" before it is refetched', async () => {
  const { store, commitment, paymentRequestId } = await start();
  await store.dispatch(getPayableItemsThunk('open', 1, false));
  await store.dispatch(markCommitmentThunk(commitment.commitmentId, 'paid'));
  const rows = getPayableSectionsSelector(store.getState(), 'payments-open');
  const listed = rows.flatMap((row) =>
    'container' in row ? getPayableItem(row.container).id : [],
  );
  expect(listed).toEqual([paymentRequestId]);
});

test('a direct payment is listed once it is under way', async () => {
  const [ben, noor] = [makeUser(), makeUser()];
  const directPayables = (['unpaid', 'processing', 'paid'] as const).map((state) =>
    makeDirectPayable(ben, noor, { description: state, state }),
  );
  const { store } = await startApp({ user: ben, users: [noor], directPayables });
  await store.dispatch(getPayableItemsThunk('all', 1, false));
  const listed = getPayableSectionsSelector(store.getState(), 'payments-all').flatMap((row) =>
    'container' in row && 'direct_payable' in row.container
      ? row.container.direct_payable.state
      : [],
  );
  expect(listed.sort()).toEqual(['paid', 'processing']);
});

describe('a new payable above the stored pages', () => {
  async function scrollThrough(pages: number) {
    const { store, server, shown } = await start();
    const user = server.users.get(store.getState().user.id);
    const add = (time: number) =>
      addSingleRequest(server, user, { created_at: time, updated_at: time }).id;
    for (const index of range(pages * 30 - 10)) add(1000 + index);
    const fetch = (page: number) => store.dispatch(getPayableItemsThunk('all', page, false));
    for (const page of range(1, pages + 1)) await fetch(page);
    const expected = [add(now() + 1), ...shown('all')];
    return { server, fetch, shown: () => shown('all'), expected };
  }

  test('leaves no gap between them, and then they answer 304', async () => {
    const { server, fetch, shown, expected } = await scrollThrough(3);
    await fetch(1);
    expect(shown()).toEqual(expected);
    const before = server.requests.length;
    await fetch(1);
    const statuses = server.requests.slice(before).map(({ status }) => status);
    expect(new Set(statuses)).toEqual(new Set([304]));
  });

  test('leaves no gap after changes that have overtaken the refetch of page 2', async () => {
    const { fetch, shown, expected } = await scrollThrough(3);
    const send = globalThis.fetch;
    const busy = jest.spyOn(globalThis, 'fetch').mockImplementation(async (...request) => {
      const response = await send(...request);
      if (String(request[0]).includes('?page=2')) apiClient.overtakeReads();
      return response;
    });
    await fetch(1);
    busy.mockRestore();
    await fetch(1);
    expect(shown()).toEqual(expected);
  });
});

test('a list that had no pages can load again', async () => {
  const { store, shown } = await start();
  const empty = { key: 'payments-all', page: 1, ids: [], totalPages: 0, totalEntries: 0 };
  store.dispatch(upsertPaginationMetadataPage(empty));
  await store.dispatch(getPayableItemsThunk('all', 1, false));
  expect(shown('all')).toHaveLength(2);
});

test('a request that is not modified but no longer stored is fetched in full', async () => {
  const { store, server, paymentRequestId: id } = await start();
  await store.dispatch(getPaymentRequestThunk(id));
  store.dispatch(deletePayableItems([id]));
  await store.dispatch(getPaymentRequestThunk(id));
  expect(server.requests.map(({ status }) => status)).toEqual([200, 304, 200]);
  expect(selectPaymentRequestItemById(store.getState(), id)).toBeDefined();
});

test('a transfer that is not modified is fetched in full when its list has lost it', async () => {
  const { store, commitment, listPaymentId: id } = await start();
  await store.dispatch(getListPaymentListItemContainerThunk(id));
  store.dispatch(resetListItems());
  await store.dispatch(getListPaymentListItemContainerThunk(id));
  expect(storedListItemSelector(store.getState(), commitment.listId, id)).toBeDefined();
});

test('marking changes the commitment in its settlement and makes both lists stale', async () => {
  const { store, commitment } = await start();
  const { settleId, commitmentId } = commitment;
  await store.dispatch(getSettleItemThunk(settleId));
  await Promise.all(
    (['all', 'open'] as const).map((filter) =>
      store.dispatch(getPayableItemsThunk(filter, 1, false)),
    ),
  );
  await store.dispatch(markCommitmentThunk(commitmentId, 'paid'));

  const state = store.getState();
  expect(commitmentSelector(state, settleId, commitmentId)?.commitment.state).toBe('marked');
  expect(selectPaymentRequestItemById(state, commitmentId)).toBeUndefined();
  expect(state.localSync).toMatchObject({
    'payments-all': { needsSync: true },
    'payments-open': { needsSync: true },
  });
});

test.each([
  ['is renewed with the payables', 0, 'marked'],
  ['stays as it is if it is newer than the payables', 1, 'unpaid'],
])("a settlement's debt %s", async (_, age, state) => {
  const { server, store, commitment } = await start();
  const { settleId, commitmentId } = commitment;
  await store.dispatch(getSettleItemThunk(settleId));
  const { updated_at } = server.commitments.get(commitmentId);
  server.commitments.change(commitmentId, { state: 'marked', updated_at: updated_at - age });
  await store.dispatch(getPayableItemsThunk('all', 1, false));
  const stored = commitmentSelector(store.getState(), settleId, commitmentId);
  expect(stored?.commitment.state).toBe(state);
});

test('a single payable stores its request, which stays while the payable is stored', () => {
  const store = makeStore({ persist: false });
  const request = makeSinglePaymentRequest();
  const fields = { single_payment_request_id: request.id, single_payment_request: request };
  const part = {
    single_payable: makeSinglePayable(fields),
    permissions: { single_payment_request: { permissions: { delete: true } } },
  };
  const receive = (key: string, data: PayableItemContainer[]) =>
    store.dispatch(
      storePage(payablePages(key), {
        data,
        pagination: { current_page: 1, total_pages: 1, total_entries: data.length },
      }),
    );
  receive('payments-open', [{ single_payment_request: request }]);
  receive('single-payables', [part]);
  receive('payments-open', []);
  expect(getSinglePaymentRequestItemContainerSelector(store.getState(), request.id)).toEqual({
    single_payment_request: request,
    permissions: { delete: true },
  });
});

describe('leaving the payments tab', () => {
  test('resets the count once, and keeps what changed in the user meanwhile', async () => {
    const { store, server } = await start();
    const marking = store.dispatch(markPayablesAsSeenThunk());
    store.dispatch(updateUser({ city: 'Lille' }));
    await marking;
    await store.dispatch(markPayablesAsSeenThunk());

    const { user } = store.getState();
    expect(user).toMatchObject({
      city: 'Lille',
      totals: { payables: { created_since_last_view: 0 } },
    });
    expect(server.users.get(user.id).totals.payables?.created_since_last_view).toBe(0);
    expect(server.requests).toHaveLength(1);
  });

  test("leaves the next user's count alone", async () => {
    const { store } = await start();
    const marking = store.dispatch(markPayablesAsSeenThunk());
    apiClient.endSignIn();
    store.dispatch(resetUser());
    const next = makeUser({
      totals: { payables: { created_since_last_view: 7, last_viewed_at: 0 } },
    });
    store.dispatch(updateUser(next));
    await marking;
    expect(store.getState().user.totals).toEqual(next.totals);
  });
});
