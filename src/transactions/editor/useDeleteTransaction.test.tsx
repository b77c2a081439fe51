import { StackActions } from '@react-navigation/native';
import { makeExpense, makeList, makeMemberOf, makeUser } from '@server/store/records';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { dispatchToRootStack, navigationRef } from '@/shell/routing/navigationRef';
import { pressAlertButton } from '@/testing/alerts';
import { openApp } from '@/testing/openApp';

const user = makeUser();
const list = makeList({ name: 'Trip' });
const me = makeMemberOf(list, user);
const taxi = makeExpense({ list_id: list.id, name: 'Taxi', payed_by_id: me.id });
const listId = list.id;

const push = (name: string, params: object) =>
  act(() => dispatchToRootStack(StackActions.push(name, params)));

/** Deletes the taxi above the screens that are open, and returns the names of those that are left. */
async function deleteTaxi() {
  push('Transaction', { listId, screen: 'EditTransaction', params: { expenseId: taxi.id } });
  await screen.findByDisplayValue('Taxi');
  fireEvent.press(screen.getByRole('button', { name: 'Delete' }));
  act(() => pressAlertButton('Yes'));
  await screen.findByText('Expense deleted');
  return navigationRef.getRootState()?.routes.map(({ name }) => name);
}

beforeEach(() => openApp({ user, lists: [list], members: [me], expenses: [taxi] }));

test.each([
  ['that is open beneath', ['List', 'MemberProfile']],
  ['that is not open', []],
])('a deletion leads to the list %s', async (_, names) => {
  for (const name of names) push(name, { id: listId, listId, memberId: me.id });
  expect(await deleteTaxi()).toEqual(['SignedIn', 'List']);
  expect(navigationRef.getCurrentRoute()?.name).toBe('transactions');
});

test.each([
  ['a new expense', 'Transaction', { listId, screen: 'CreateTransaction' }, 'Description'],
  ['a search', 'ListSearch', { listId }, 'Search in transactions'],
])('a deletion above %s keeps what was typed there', async (_, name, params, placeholder) => {
  push('List', { id: listId });
  push(name, params);
  fireEvent.changeText(await screen.findByPlaceholderText(placeholder), 'Ferry');
  expect(await deleteTaxi()).toEqual(['SignedIn', 'List', name]);
  expect(await screen.findByDisplayValue('Ferry')).toBeVisible();
});
