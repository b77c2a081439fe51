import type { Database } from '@server/store/database';
import { makeList, makeMemberOf, makeUser } from '@server/store/records';
import type { Fault } from '@server/testing/controls';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { apiCalls } from '@/api/apiCalls';
import { navigationRef } from '@/shell/routing/navigationRef';
import { openApp } from '@/testing/openApp';

const button = (name: string | RegExp) => screen.findByRole('button', { name });
const press = async (name: string | RegExp) => fireEvent.press(await button(name));
const typeName = (name: string) => fireEvent.changeText(screen.getByLabelText('List name'), name);
const routeNames = () => navigationRef.getRootState()?.routes.map(({ name }) => name);

async function openForm() {
  const app = await openApp({ lists: [makeList({ name: 'Trip' })] });
  await screen.findByText('Trip');
  navigationRef.navigate('CreateList');
  await screen.findByLabelText('List name');
  return app;
}

test('the server refuses an empty name; with a name, "Done" opens the new list', async () => {
  await openForm();
  await press('Next');
  await screen.findByRole('alert', { name: 'Please fill in the name.' });

  typeName('Lisbon');
  await press('Next');
  await screen.findByText('1 member');
  await press('Done');
  await waitFor(() => expect(routeNames()).toEqual(['SignedIn']));
  await waitFor(() => expect(routeNames()).toEqual(['SignedIn', 'List']));
});

test('a look at "Import list" keeps the typed name', async () => {
  await openForm();
  typeName('Lisbon');
  fireEvent.press(screen.getByRole('radio', { name: 'Import list' }));
  await button('Choose file');
  expect(screen.queryByLabelText('List name')).toBeNull();
  fireEvent.press(screen.getByRole('radio', { name: 'Create list' }));
  expect(screen.getByLabelText('List name')).toHaveDisplayValue('Lisbon');
});

test.each([
  ['"Cancel"', () => press('Cancel')],
  [
    'the back button',
    async () => {
      // A younger toast could belong to the press that goes back.
      await new Promise((resolve) => setTimeout(resolve, 1100));
      navigationRef.goBack();
    },
  ],
])('%s takes the failure away too', async (_, leave) => {
  await openForm();
  await press('Next');
  await screen.findByRole('alert', { name: 'Please fill in the name.' });
  await leave();
  const failure = () => screen.queryByText('Please fill in the name.');
  // By itself it would go after five seconds.
  await waitFor(() => expect(failure()).toBeNull(), { timeout: 2000 });
});

const create = { method: 'POST', path: '/api/lists' };

/** Submits this name while the server can't be reached or the members can't be loaded. */
async function failWith(fault: Fault, name: string) {
  const { server } = await openForm();
  server.faults.push(fault);
  typeName(name);
  await press('Next');
  await screen.findByText("Can't establish connection.");
  await waitFor(async () => expect(await button('Next')).toBeEnabled());
  return server;
}
const namesOf = ({ lists }: Database) => lists.where().map(({ name }) => name);

test.each<[string, Fault]>([
  ['the request got lost', { ...create, drop: 'request' }],
  // The first of these only looks whether the list was created twice.
  ['the members could not be loaded', { path: '/api/lists/', status: 503, times: 2 }],
])('a retry after %s ends with one new list, under the latest name', async (_, fault) => {
  const server = await failWith(fault, 'Trip');
  typeName('Lisbon');
  await press('Next');
  await screen.findByText('1 member');
  expect(namesOf(server)).toEqual(['Trip', 'Lisbon']);
});

test('a list whose response got lost opens', async () => {
  const { server } = await openForm();
  server.faults.push({ ...create, drop: 'answer' });
  typeName('Lisbon');
  await press('Next');
  await screen.findByText('1 member');
  await press('Done');
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('List'));
  expect(namesOf(server)).toEqual(['Trip', 'Lisbon']);
});

test.each([
  ['a friend has created the same list', [makeUser()], 'Paris'],
  ['it was created on another device', [], 'Museums'],
])('after a lost request, when %s, a retry leaves that list alone', async (_, friends, name) => {
  const server = await failWith({ ...create, drop: 'request' }, 'Paris');
  const other = server.lists.put(makeList({ name: 'Paris' }));
  for (const user of [...server.users.where(), ...friends]) {
    server.members.put(makeMemberOf(other, user));
  }
  typeName(name);
  await press('Next');
  await screen.findByText('1 member');
  expect(namesOf(server)).toEqual(['Trip', 'Paris', name]);
});

test('the empty second list of a repeated request is left', async () => {
  const { server } = await openForm();
  server.faults.push({ ...create, delayMs: 500 });
  typeName('Lisbon');
  await press('Next');
  await waitFor(() => expect(server.requests.at(-1)?.method).toBe('POST'));
  await apiCalls.createListApi('Lisbon', 'EUR');

  await screen.findByText('1 member');
  const left = server.members.where(({ deleted_at }) => deleted_at !== null);
  expect(left.map(({ list_id }) => server.lists.get(list_id).name)).toEqual(['Lisbon']);
});

test('going back during the request closes the flow for good', async () => {
  const { server, store } = await openForm();
  server.faults.push({ method: 'POST', path: '/api/lists', delayMs: 300 });
  typeName('Lisbon');
  await press('Next');
  await press('Back');
  await waitFor(() => expect(Object.keys(store.getState().listMembers)).toHaveLength(1));
  expect(routeNames()).toEqual(['SignedIn']);
});
