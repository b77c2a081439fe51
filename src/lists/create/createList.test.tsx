import { makeList } from '@server/store/records';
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

test.each<[string, Fault]>([
  ['the request got lost', { method: 'POST', path: '/api/lists', drop: 'request' }],
  ['the response got lost', { method: 'POST', path: '/api/lists', drop: 'answer' }],
  ['the members could not be loaded', { method: 'GET', path: '/api/lists/', status: 503 }],
])('a retry after %s ends with one new list, under the latest name', async (_, fault) => {
  const { server } = await openForm();
  server.faults.push(fault);
  typeName('Trip');
  await press('Next');
  await screen.findByText("Can't establish connection.");
  await waitFor(async () => expect(await button('Next')).toBeEnabled());

  typeName('Lisbon');
  await press('Next');
  await screen.findByText('1 member');
  expect(server.lists.where().map(({ name }) => name)).toEqual(['Trip', 'Lisbon']);
});

test('the empty second list of a repeated request is left', async () => {
  const { server } = await openForm();
  server.faults.push({ method: 'POST', path: '/api/lists', delayMs: 500 });
  typeName('Lisbon');
  await press('Next');
  await waitFor(() => expect(server.requests.at(-1)?.method).toBe('POST'));
  const twin = await apiCalls.createListApi('Lisbon', 'EUR');

  await screen.findByText('1 member');
  const left = () => server.members.where(({ deleted_at }) => deleted_at !== null);
  await waitFor(() => expect(left()).toMatchObject([{ list_id: twin.list.id }]));
});

test('"Cancel" during the request closes the flow for good', async () => {
  const { server, store } = await openForm();
  server.faults.push({ method: 'POST', path: '/api/lists', delayMs: 300 });
  typeName('Lisbon');
  await press('Next');
  await press('Cancel');
  await waitFor(() => expect(Object.keys(store.getState().listMembers)).toHaveLength(1));
  expect(routeNames()).toEqual(['SignedIn']);
});
