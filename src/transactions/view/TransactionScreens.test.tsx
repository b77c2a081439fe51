import {
  euros,
  makeExpense,
  makeIncome,
  makeList,
  makeListPayment,
  makeMember,
  makeMemberOf,
  makeUser,
  splitEqually,
} from '@server/store/records';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import type { Expense } from '@/api/records/listItems';
import { getListInfoThunk } from '@/lists/thunks';
import { loadLaterScreens } from '@/shell/navigation/laterScreen';
import { navigationRef } from '@/shell/routing/navigationRef';
import { dropList } from '@/state/sync/listViews';
import { upsertListItem } from '@/state/transactions/listItems';
import { replaceListQueue, updateListQueueItemStatus } from '@/state/transactions/listQueue';
import type { ListTransactionRequest } from '@/state/transactions/queueEntries';
import { lastAlert } from '@/testing/alerts';
import { openApp } from '@/testing/openApp';
import { createListQueueTransaction, queueEditTransaction } from '../queueThunks';
import { getListPaymentListItemContainerThunk } from '../thunks';

const user = makeUser();
const list = makeList();
const me = makeMemberOf(list, user, { nickname: 'Zoe' });
const ben = makeMember({ list_id: list.id, nickname: 'Ben' });
const gone = makeMember({ list_id: list.id, nickname: 'Gone', deleted_at: 1 });
const records = { user, lists: [list], members: [me, ben, gone] };

const makeDinner = (fields?: Partial<Expense>) =>
  makeExpense({
    list_id: list.id,
    name: 'Dinner',
    payed_by_id: ben.id,
    shares: splitEqually(euros(1000), [ben.id, me.id]),
    ...fields,
  });

const showExpense = ({ id }: { id: string }, updateOnLoad = false) =>
  act(() =>
    navigationRef.navigate('Transaction', {
      listId: list.id,
      screen: 'ExpenseTransaction',
      params: { expenseId: id, updateOnLoad },
    }),
  );

async function openExpense(fields?: Partial<Expense>) {
  const expense = makeDinner(fields);
  await openApp({ ...records, expenses: [expense] });
  showExpense(expense);
  await screen.findByText('Dinner');
}

// With a cold cache, compiling the screens takes longer than a test waits.
beforeAll(() => loadLaterScreens(), 120_000);

const editButton = () => screen.queryByRole('button', { name: 'Edit' });

test('an expense that the store lacks is fetched with its members', async () => {
  await openExpense({ category: { id: 20000200, category_source: 'suggested' } });

  expect(await screen.findByText('Paid by Ben on 3 May 2024')).toBeTruthy();
  expect(await screen.findByText('Food and drinks - Restaurant')).toBeTruthy();
  expect(screen.getByText('2 participants')).toBeTruthy();
  expect(screen.getAllByText('€5.00')).toHaveLength(2);
  expect(screen.queryByText(/=/)).toBeNull();
  await waitFor(() => expect(editButton()).toBeTruthy());
});

test('an expense in another currency shows both amounts and the rate', async () => {
  await openExpense({
    source_amount: { fractional: 1500, currency: 'USD' },
    amount: euros(1369),
    exchange_rate: '0.912345',
  });

  expect(screen.getByText('$15.00 (€13.69)')).toBeTruthy();
  expect(screen.getByText('USD 1.00 = EUR 0.912345')).toBeTruthy();
  fireEvent.press(screen.getByRole('button', { name: 'More info' }));
  expect(screen.getByRole('button', { name: 'More info' })).toBeExpanded();
});

test('an expense of a removed member names them and says why it cannot be edited', async () => {
  await openExpense({ payed_by_id: gone.id });

  expect(await screen.findByText(/^Paid by Gone/)).toBeTruthy();
  expect(screen.getByText(/^This expense can't be edited/)).toBeTruthy();
  expect(editButton()).toBeNull();
});

test('a settled expense has neither an Edit button nor a note', async () => {
  const expense = makeDinner({ settle_id: 'settlement' });
  const { server, store } = await openApp(records);
  server.faults.push({ path: '/api/expenses', status: 503, times: 9 });
  const permissions = { read: true, update: false, delete: false };
  store.dispatch(upsertListItem({ expense, permissions }));
  showExpense(expense);

  await screen.findByText(/^Paid by Ben/);
  expect(editButton()).toBeNull();
  expect(screen.queryByText(/can't be edited/)).toBeNull();
});

test('an income says who received it', async () => {
  const income = makeIncome({ list_id: list.id, received_by_id: me.id });
  await openApp({ ...records, incomes: [income] });
  act(() =>
    navigationRef.navigate('Transaction', {
      listId: list.id,
      screen: 'IncomeTransaction',
      params: { incomeId: income.id },
    }),
  );
  expect(await screen.findByText('Received by you on 3 May 2024')).toBeTruthy();
});

test.each([
  ['corrected', { source_amount: euros(1800) }, '€18.00', true],
  ['deleted', { status: 'deleted' }, 'Deleted', false],
] as const)('an expense that somebody has %s changes while it is open', async (...row) => {
  const [, change, text, isEditable] = row;
  const expense = makeDinner();
  const { server, store } = await openApp({ ...records, expenses: [expense] });
  const permissions = { read: true, update: true, delete: true };
  store.dispatch(upsertListItem({ expense, permissions }));
  server.expenses.change(expense.id, change);

  showExpense(expense);
  await screen.findByText('€10.00');
  expect(editButton()).toBeTruthy();
  await screen.findByText(text);
  expect(editButton() !== null).toBe(isEditable);
  expect(screen.queryByText(/can't be edited/)).toBeNull();
});

test('a refused request closes an expense only if it was opened with `updateOnLoad`', async () => {
  const expense = makeDinner();
  const { server, store } = await openApp({ ...records, expenses: [expense] });
  const permissions = { read: true, update: true, delete: false };
  store.dispatch(upsertListItem({ expense, permissions }));
  server.faults.push({ path: '/api/expenses', status: 403, times: 9 });

  showExpense(expense);
  await screen.findByText(/^Paid by Ben/);
  const refused = { path: `/api/expenses/${expense.id}`, status: 403 };
  await waitFor(() => expect(server.requests).toContainEqual(expect.objectContaining(refused)));
  expect(screen.getByText(/^Paid by Ben/)).toBeTruthy();
  act(() => navigationRef.goBack());

  showExpense(expense, true);
  expect(await screen.findByText(/^You no longer have access/)).toBeTruthy();
  expect(navigationRef.getCurrentRoute()?.name).toBe('List');
});

test("an expense that can't be fetched without a connection can be fetched again", async () => {
  const expense = makeDinner();
  const { server } = await openApp({ ...records, expenses: [expense] });
  server.faults.push({ path: '/api/expenses', drop: 'request', times: 2 });
  showExpense(expense);
  fireEvent.press(await screen.findByRole('button', { name: 'Tap to retry' }));
  await screen.findByText('Dinner');
});

test('an open expense closes when its list is dropped because somebody has removed the user', async () => {
  const expense = makeDinner();
  const { server, store } = await openApp({ ...records, expenses: [expense] });
  showExpense(expense);
  await screen.findByText('Dinner');
  server.members.change(me.id, { deleted_at: 1 });
  act(() => store.dispatch(dropList(list.id)));
  expect(await screen.findByText(/^You no longer have access/)).toBeTruthy();
  expect(navigationRef.getCurrentRoute()?.name).not.toBe('ExpenseTransaction');
});

const queued: ListTransactionRequest = {
  type: 'expense',
  id: 'queued',
  list_id: list.id,
  name: 'Dinner',
  member_id: me.id,
  date: '2024-05-03',
  source_amount: euros(1000),
  amount: euros(1000),
  exchange_rate: 1,
  shares_attributes: [],
};

test('an open expense that another browser tab has sent from the queue is fetched', async () => {
  const { server, store } = await openApp(records);
  await store.dispatch(createListQueueTransaction(list.id, user.id, queued));
  showExpense(queued);
  await screen.findByText(/^Paid by you/);
  server.expenses.put(makeDinner({ id: queued.id }));
  act(() => store.dispatch(replaceListQueue([])));
  expect(await screen.findByText(/^Paid by Ben/)).toBeTruthy();
});

test('a queued expense that the server refused opens with an alert and can be edited', async () => {
  const { store } = await openApp(records);
  await store.dispatch(createListQueueTransaction(list.id, user.id, queued));
  const queue_id = store.getState().listQueue.expenses[0]?.queue_id ?? '';
  store.dispatch(updateListQueueItemStatus({ queue_id, status: 'error' }));

  showExpense(queued);
  await waitFor(() => expect(editButton()).toBeTruthy());
  expect(lastAlert().message).toMatch(/^Something went wrong while trying to sync/);
  expect(screen.queryByText(/can't be edited/)).toBeNull();
  // The server would answer that it doesn't exist.
  const closing = screen.findByText(/does not exist/, undefined, { timeout: 500 });
  await expect(closing).rejects.toThrow();
});

test('a transfer whose direction was changed offline names its new payer', async () => {
  const transfer = makeListPayment({
    list_id: list.id,
    payer_id: ben.id,
    beneficiary_id: me.id,
    amount: euros(1000),
  });
  const { server, store } = await openApp({ ...records, listPayments: [transfer] });
  await store.dispatch(getListPaymentListItemContainerThunk(transfer.id));
  await store.dispatch(getListInfoThunk(list.id, user.id));
  server.faults.push({ method: 'PATCH', drop: 'request', times: 9 });
  const request: ListTransactionRequest = {
    type: 'list_payment',
    id: transfer.id,
    list_id: list.id,
    name: '',
    payer_id: me.id,
    beneficiary_id: ben.id,
    date: '2024-05-03',
    source_amount: euros(1000),
    amount: euros(1000),
    exchange_rate: 1,
  };
  await store.dispatch(queueEditTransaction(list.id, user.id, request));
  act(() =>
    navigationRef.navigate('Transaction', {
      listId: list.id,
      screen: 'ListPaymentTransaction',
      params: { listPaymentId: transfer.id },
    }),
  );
  expect(await screen.findByText('You paid Ben')).toBeTruthy();
});
