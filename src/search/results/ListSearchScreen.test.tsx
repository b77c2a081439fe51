/*
 * Runs the search screen inside the whole app against a test server. Each test opens it through
 * `openSearch`, acts through the visible controls and then checks the screen, the requests that
 * the server recorded, or both. Several tests change the server or the store behind the screen's
 * back, to pin down which copy of a record is shown and when a search is sent again.
 */
import { CommonActions, StackActions } from '@react-navigation/native';
import { settleList } from '@server/settlement/settleList';
import {
  euros,
  makeExpense,
  makeList,
  makeMember,
  makeMemberOf,
  makeUser,
} from '@server/store/records';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { dispatchToRootStack } from '@/shell/routing/navigationRef';
import { getListMemberThunk } from '@/state/sync/recordThunks';
import { openApp } from '@/testing/openApp';
import { queueEditTransaction } from '@/transactions/queueThunks';
import { getExpenseThunk } from '@/transactions/thunks';

const user = makeUser();
const list = makeList();
const own = makeMemberOf(list, user, { nickname: 'Noor' });
const zoe = makeMember({ list_id: list.id, nickname: 'Zoe' });
const abe = makeMember({ list_id: list.id, nickname: 'Abe' });
const expenses = [
  makeExpense({ list_id: list.id, name: 'Taxi', payed_by_id: zoe.id }),
  makeExpense({ list_id: list.id, name: 'Sushi', payed_by_id: abe.id }),
];
/**
 * A second list of the same user, which is opened above the search to see what survives.
 */
const trip = makeList();
/**
 * Used both to select the recorded requests and to tell the server which request to disturb.
 */
const path = '/api/list_items/search';

/**
 * Waits for the element first. A string must match the whole name, so 'Payers' does not find
 * 'Payers (1)'.
 */
const press = async (name: string | RegExp, role = 'button') =>
  fireEvent.press(await screen.findByRole(role, { name }));
/**
 * Looked up anew at each call, because some tests push a second search screen that has a field of
 * its own.
 */
const field = () => screen.getByPlaceholderText('Search in transactions');

/**
 * Submits only once the text is displayed, since the screen sends the query from its state and
 * ignores the text of the event.
 */
function search(query: string) {
  fireEvent.changeText(field(), query);
  return waitFor(() => expect(field()).toHaveDisplayValue(query)).then(() =>
    fireEvent(field(), 'submitEditing'),
  );
}

/** Opens the search with a store that lacks Abe. */
async function openSearch() {
  const { server, store } = await openApp({
    user,
    lists: [list, trip],
    members: [own, zoe, abe, makeMemberOf(trip, user)],
    expenses: [...expenses, makeExpense({ list_id: trip.id, name: 'Hotel' })],
  });
  // Only these two members are fetched, which leaves Abe known to the server but not to the store.
  for (const { id } of [own, zoe]) await store.dispatch(getListMemberThunk(list.id, id));
  dispatchToRootStack(CommonActions.navigate('ListSearch', { listId: list.id }));
  await screen.findByPlaceholderText('Search in transactions');
  // A function, so that each call counts the requests made up to then.
  const searches = () => server.requests.filter((request) => request.path.startsWith(path));
  return { server, store, searches };
}

test('a failed first search can be repeated, and does not say that nothing was found', async () => {
  const { server } = await openSearch();
  // Meant for the first request: the retry gets a normal answer, and as no expense matches
  // 'ferry', the empty text is right by then.
  server.faults.push({ path, status: 500 });
  await search('ferry');
  await screen.findByRole('button', { name: 'Tap to retry' });
  expect(screen.queryByText('No transactions found')).toBeNull();

  await press('Tap to retry');
  expect(await screen.findByText('No transactions found')).toBeVisible();
});

test('a tick stays with its member when another one is fetched, and a reset searches again', async () => {
  const { store, searches } = await openSearch();
  await press('Payers');
  await press('Zoe', 'checkbox');
  // Abe's arrival adds a row while the sheet is open. The tick must stay with Zoe and not with her
  // position.
  await store.dispatch(getListMemberThunk(list.id, abe.id));
  expect(await screen.findByRole('checkbox', { name: 'Abe' })).not.toBeChecked();
  expect(screen.getByRole('checkbox', { name: 'Zoe' })).toBeChecked();
  await press('Search');
  expect(await screen.findByText('1 transaction')).toBeVisible();

  // Closing a sheet without a change sends nothing.
  await press('Type');
  await press('Search');

  await press('Payers (1)');
  await screen.findByText('Filter by payer');
  // More than one button can have this name, and the first match is pressed. The check below is
  // there because an array element may be undefined.
  const [sheetsReset] = screen.getAllByRole('button', { name: 'Reset' });
  if (sheetsReset) fireEvent.press(sheetsReset);
  await screen.findByRole('button', { name: 'Payers' });
  await press('Search');
  expect(await screen.findByText('2 transactions')).toBeVisible();
  // One request for Zoe's expenses and one after the reset; the visit to the type sheet added
  // none.
  expect(searches()).toHaveLength(2);
});

test('a result names its payer once that member has been fetched', async () => {
  await openSearch();
  // Abe paid for the sushi but is not in the store yet, so his name can appear only after he was
  // loaded.
  await search('sushi');
  expect(await screen.findByText('Paid by Abe')).toBeVisible();
});

test('a result opens as it was found, although the store has an older copy', async () => {
  const { server, store } = await openSearch();
  const { id } = server.expenses.put(
    makeExpense({ list_id: list.id, name: 'Hostel', payed_by_id: zoe.id, updated_at: 1 }),
  );
  await store.dispatch(getExpenseThunk(id));
  // The store keeps 'Hostel' from time 1 while the server moves on to 'Hotel' at time 2. The
  // opened transaction must show the newer name.
  server.expenses.change(id, { name: 'Hotel', updated_at: 2 });

  await search('hotel');
  await press(/Hotel/);
  expect(await screen.findByRole('heading', { name: 'Hotel' })).toBeOnTheScreen();
});

test('a pasted amount with grouped thousands is searched for in full', async () => {
  const { searches } = await openSearch();
  await press('Amount');
  const minimum = await screen.findByLabelText('Min');
  fireEvent.changeText(minimum, '1,500');
  // The comma is already gone in the field, before anything is sent. Reading '1,500' as 1 or 1.5
  // would search for the wrong amount.
  expect(minimum).toHaveDisplayValue('1500');

  await press('Search');
  await waitFor(() => expect(searches()).toHaveLength(1));
  // The path is decoded first, as the brackets of the parameter may be escaped in it.
  expect(decodeURIComponent(searches()[0]?.path ?? '')).toContain('[amount][min]=1500');
});

test('a result follows an edit made since the search', async () => {
  const { server, store } = await openSearch();
  await search('taxi');
  expect(await screen.findByRole('button', { name: /Taxi/ })).toHaveTextContent(/€10.00/);
  const taxi = server.expenses.where(({ name }) => name === 'Taxi')[0]?.id ?? '';
  // The new time is in seconds and later than the old one, so the fetched copy counts as newer. No
  // second search is made: the row has to follow the store.
  server.expenses.change(taxi, { source_amount: euros(1200), updated_at: Date.now() / 1000 });
  await store.dispatch(getExpenseThunk(taxi));
  await waitFor(() =>
    expect(screen.getByRole('button', { name: /Taxi/ })).toHaveTextContent(/€12.00/),
  );
});

test('a result shows an edit that waits in the queue', async () => {
  const { server, store } = await openSearch();
  await search('taxi');
  expect(await screen.findByRole('button', { name: /Taxi/ })).toHaveTextContent(/€10.00/);
  const { id = '', shares = [] } = server.expenses.where(({ name }) => name === 'Taxi')[0] ?? {};
  const edit = {
    type: 'expense' as const,
    id,
    list_id: list.id,
    name: 'Night taxi',
    date: '2024-05-03',
    member_id: zoe.id,
    source_amount: euros(1200),
    amount: euros(1200),
    exchange_rate: 1,
    shares_attributes: shares,
  };
  // The server's expense is not touched here, so the new name and amount can only come from the
  // queued edit.
  await store.dispatch(queueEditTransaction(list.id, user.id, edit));
  expect(await screen.findByRole('button', { name: /Night taxi/ })).toHaveTextContent(/€12.00/);
});

test('the results are still there after another list was opened above them', async () => {
  const { searches } = await openSearch();
  await search('taxi');
  await screen.findByRole('button', { name: /Taxi/ });
  dispatchToRootStack(StackActions.push('List', { id: trip.id }));
  await screen.findByRole('tab', { name: 'Balance' });
  dispatchToRootStack(StackActions.pop());
  expect(await screen.findByRole('button', { name: /Taxi/ })).toBeVisible();
  // Coming back from a list, unlike from another search, must not send the search again.
  expect(searches()).toHaveLength(1);
});

test.each([
  ['had ended', 0],
  ['was running', 1000],
])('a search that %s when another one was opened above it is repeated', async (_, delayMs) => {
  const { server, searches } = await openSearch();
  server.faults.push({ path, delayMs });
  await search('taxi');
  // Without a delay the first search ends before the second screen opens; with 1000 ms it is still
  // running then.
  if (!delayMs) await screen.findByRole('button', { name: /Taxi/ });
  dispatchToRootStack(StackActions.push('ListSearch', { listId: trip.id }));
  await waitFor(() => expect(field()).toHaveDisplayValue(''));
  await search('hotel');
  // Waits for both answers, so the late one for 'taxi' is in before the check that 'Hotel' is
  // still shown.
  await waitFor(() => expect(searches().map(({ status }) => status)).toEqual([200, 200]));
  expect(await screen.findByRole('button', { name: /Hotel/ })).toBeVisible();

  dispatchToRootStack(StackActions.pop());
  // Back on the first screen, its own query and results must return, with nothing left of the
  // other list.
  expect(await screen.findByRole('button', { name: /Taxi/ })).toBeVisible();
  expect(field()).toHaveDisplayValue('taxi');
  expect(screen.queryByRole('button', { name: /Hotel/ })).toBeNull();
});

test('a result that was settled meanwhile can no longer be edited', async () => {
  const { server, store } = await openSearch();
  // The store gets its copies before the list is settled, so they still say that editing is
  // allowed. The search has to bring the settled state.
  for (const { id } of server.expenses.where()) await store.dispatch(getExpenseThunk(id));
  settleList(server, list.id);
  await search('taxi');
  await press(/Taxi/);
  await screen.findByRole('heading', { name: 'Taxi' });
  expect(screen.queryByRole('button', { name: 'Edit' })).toBeNull();
});
