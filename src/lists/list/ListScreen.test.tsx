import { CommonActions } from '@react-navigation/native';
import { settleList } from '@server/settlement/settleList';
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
import { fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';
import type { ListPayment } from '@/api/records/listItems';
import { translate } from '@/localisation/i18n';
import { analytics } from '@/platform/services/analytics';
import { dispatchToRootStack, navigationRef } from '@/shell/routing/navigationRef';
import type { AppParams } from '@/shell/routing/screenParams';
import { markStale } from '@/state/slices/localSync';
import { syncKeyForList, syncKeyForListBalance, syncKeyForListItems } from '@/state/sync/syncKeys';
import { addListQueueExpense } from '@/state/transactions/listQueue';
import { openApp } from '@/testing/openApp';

const ana = makeUser({ created_at: 1_614_834_367 });
const list = makeList({ name: 'Trip' });
const own = makeMemberOf(list, ana, { nickname: 'Ana' });
const ben = makeMember({ list_id: list.id, nickname: 'Ben' });
const records = { user: ana, lists: [list], members: [own, ben] };
const shared = (fractional: number) => ({
  list_id: list.id,
  amount: euros(fractional),
  shares: splitEqually(euros(fractional), [own.id, ben.id]),
});

const openList = (params?: Partial<AppParams['List']>) =>
  dispatchToRootStack(CommonActions.navigate('List', { id: list.id, ...params }));
const stack = () => navigationRef.getRootState()?.routes.map(({ name }) => name);
const toasts = () => jest.mocked(AccessibilityInfo.announceForAccessibility).mock.calls.flat();

test('a row shows the amount as it was entered, and the share in the list currency', async () => {
  const source_amount = { fractional: 5000, currency: 'JPY' };
  const sushi = makeExpense({ ...shared(3000), name: 'Sushi', payed_by_id: ben.id, source_amount });
  await openApp({ ...records, expenses: [sushi] });
  openList();

  const row = await screen.findByRole('button', { name: /Sushi/ });
  expect(row).toHaveTextContent(/Paid by Ben¥5,000-€15.00$/);
  expect(screen.queryByText('Show settled transactions')).toBeNull();
  // Screen readers and the Tab key reach the add button before the rows.
  const addButton = screen.getByRole('button', { name: 'Add transaction' });
  const buttons = screen.getAllByRole('button');
  expect(buttons.indexOf(addButton)).toBeLessThan(buttons.indexOf(row));
  expect(analytics.userProperties.registration_date).toBe('2021-03-04T05:06:07.000Z');

  fireEvent.press(row);
  expect(navigationRef.getCurrentRoute()).toMatchObject({
    name: 'ExpenseTransaction',
    params: { expenseId: sushi.id, updateOnLoad: false },
  });
});

test('only a paid transfer has a share, and one that nobody asked for is hidden', async () => {
  const transfer = (state: ListPayment['state'], name: string, fields?: Partial<ListPayment>) =>
    makeListPayment({
      list_id: list.id,
      payer_id: own.id,
      beneficiary_id: ben.id,
      state,
      name,
      ...fields,
    });
  const asked = { effective_payment_request: { payment_request: { id: 'request' } } };
  await openApp({
    ...records,
    listPayments: [
      transfer('paid', 'Taxi'),
      transfer('marked', 'Ferry', { status: 'deleted' }),
      transfer('unpaid', 'Tram', asked),
      transfer('deleted', 'Bike', asked),
      transfer('unpaid', 'Bus'),
      transfer('deleted', 'Train'),
    ],
  });
  openList();
  const textOf = (name: RegExp) => screen.findByRole('button', { name });
  expect(await textOf(/Taxi/)).toHaveTextContent(/You paid Ben€10.00\+€10.00$/);
  expect(await textOf(/Ferry/)).toHaveTextContent(/You paid Ben€10.00\+€10.00$/);
  expect(await textOf(/Tram/)).toHaveTextContent(/You owe to Ben€10.00$/);
  expect(await textOf(/Bike/)).toHaveTextContent(/Cancelled€10.00$/);
  const struck = { textDecorationLine: 'line-through' } as const;
  const texts = (name: RegExp) => within(screen.getByRole('button', { name })).getAllByText(/./);
  for (const text of texts(/Ferry/)) expect(text).toHaveStyle(struck);
  expect(screen.getByText('Cancelled')).not.toHaveStyle(struck);
  expect(screen.queryByText(/Bus|Train/)).toBeNull();
});

test.each([
  [0, /There are no expenses yet/, false],
  [1, /All transactions have been settled/, true],
])('a list without items and with %i settlements', async (settlements, text, canSearch) => {
  const { server } = await openApp(records);
  if (settlements > 0) settleList(server, list.id);
  openList();
  expect(await screen.findByText(text)).toBeVisible();
  expect(screen.queryByText('Search in transactions') !== null).toBe(canSearch);
  expect(screen.queryByText('Show settled transactions') !== null).toBe(canSearch);
});

test('a first opening shows the list as the lists tab knows it, even without a connection', async () => {
  const { server } = await openApp(records);
  await screen.findByText('Trip');
  server.faults.push({ path: `/api/lists/${list.id}`, drop: 'request', times: 99 });
  openList();

  expect(await screen.findByRole('tab', { name: 'Balance' })).toBeVisible();
  expect(await screen.findByText('We can’t connect.')).toBeVisible();
  expect(toasts()).toEqual([]);
});

test('items that were never loaded give the retry panel, below what is queued', async () => {
  const { server, store } = await openApp(records);
  server.faults.push({ path: `/api/lists/${list.id}/`, method: 'POST', status: 503, times: 9 });
  server.faults.push({ path: `/api/lists/${list.id}/list_items`, drop: 'request', times: 2 });
  const taxi = {
    id: 'taxi',
    name: 'Taxi',
    payed_by_id: own.id,
    payed_on: '2024-05-02',
    source_amount: euros(1000),
    amount: euros(1000),
    exchange_rate: 1,
    shares_attributes: [],
  };
  const entry = { queue_id: '1', user_id: ana.id, list_id: list.id, created: 1 };
  store.dispatch(addListQueueExpense({ ...entry, status: 'pending', payload: { expense: taxi } }));
  openList();

  expect(await screen.findByText('We can’t connect.')).toBeVisible();
  const row = within(screen.getByRole('button', { name: /Taxi/ }));
  expect(row.getByLabelText('You are offline')).toBeVisible();
  expect(toasts()).toEqual([]);
});

test('the param `screen` switches an open list to that tab', async () => {
  await openApp({
    ...records,
    expenses: [makeExpense({ ...shared(1250), name: 'Lunch', payed_by_id: own.id })],
    incomes: [makeIncome({ ...shared(250), received_by_id: own.id })],
  });
  openList();
  await screen.findByText('Lunch');
  openList({ screen: 'balance' });

  expect(await screen.findByRole('button', { name: /Ben/ })).toHaveTextContent(/-€5.00$/);
  // Ana has spent her expense less her income, and so has the whole list.
  expect(screen.getAllByText('€10.00')).toHaveLength(2);
  expect(stack()).toEqual(['SignedIn', 'List']);
});

test('lost access gives one toast and one step back, however many requests fail', async () => {
  const { server, store } = await openApp(records);
  navigationRef.navigate('ArchivedLists');
  openList({ screen: 'balance' });
  await screen.findByText('Total spent');

  // The balance's refusal comes first, while the list's is still on its way.
  const path = `/api/lists/${list.id}`;
  server.faults.push({ path: `${path}/balance`, status: 403, delayMs: 300 });
  server.faults.push({ path, status: 403, delayMs: 600, times: 9 });
  const keys = [syncKeyForList, syncKeyForListItems, syncKeyForListBalance];
  store.dispatch(markStale(...keys.map((keyOf) => keyOf(list.id))));

  await waitFor(() =>
    expect(store.getState().localSync[syncKeyForList(list.id)]?.isInitialized).toBe(false),
  );
  await screen.findByText(translate('toasts.lists.403'));
  expect(toasts()).toEqual([translate('toasts.lists.403')]);
  expect(stack()).toEqual(['SignedIn', 'ArchivedLists']);
});

test('a list that the server does not know closes with a toast', async () => {
  await openApp(records);
  openList({ id: 'gone' });
  await screen.findByText(translate('toasts.lists.404'));
  expect(stack()).toEqual(['SignedIn']);
});
