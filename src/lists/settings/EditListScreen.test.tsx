import { CommonActions } from '@react-navigation/native';
import { makeList } from '@server/store/records';
import type { Fault } from '@server/testing/controls';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { dispatchToRootStack, navigationRef } from '@/shell/routing/navigationRef';
import { selectList, upsertList } from '@/state/slices/lists';
import { lastAlert } from '@/testing/alerts';
import { openApp } from '@/testing/openApp';

const image = { image: { original: 'o', large: 'l', medium: 'm', small: 's' } };
const list = makeList({ name: 'Trip', image });
const path = `/api/lists/${list.id}`;

const press = async (name: string) => fireEvent.press(await screen.findByRole('button', { name }));
const nameField = () => screen.getByLabelText('List name');

async function openEditor() {
  const app = await openApp({ lists: [list] });
  await screen.findByText('Trip');
  navigationRef.navigate('EditList', { listId: list.id });
  await screen.findByLabelText('List name');
  const stored = () => selectList(app.store.getState(), list.id)?.list;
  return { ...app, stored };
}

test('a refresh sets the name only while nobody has changed it', async () => {
  const { server, store } = await openEditor();
  // The screen's own first fetch would bring the old name back.
  await waitFor(() => expect(store.getState().localSync[`list-${list.id}`]).toBeDefined());
  function refresh(name: string) {
    server.lists.change(list.id, { name });
    store.dispatch(upsertList({ container: { list: { ...list, name }, permissions: {} } }));
  }

  refresh('Holiday');
  await screen.findByDisplayValue('Holiday');
  expect(screen.getByRole('button', { name: 'Save' })).toBeDisabled();

  fireEvent.changeText(nameField(), 'Lisb');
  refresh('Journey');
  await screen.findByText('Journey', { includeHiddenElements: true });
  expect(nameField()).toHaveDisplayValue('Lisb');
});

test('a name that is too long is not sent, and a failed save keeps what was typed', async () => {
  const { server, stored } = await openEditor();
  fireEvent.changeText(nameField(), 'x'.repeat(31));
  await waitFor(() => expect(screen.getByRole('button', { name: 'Save' })).toBeEnabled());
  await press('Save');
  await screen.findByText('List name should not contain more than 30 characters.');

  server.faults.push({ method: 'PATCH', path, status: 503 });
  fireEvent.changeText(nameField(), 'Lisbon');
  await press('Save');
  await waitFor(() => expect(lastAlert()?.message).toBe("Can't establish connection."));

  await press('Save');
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).not.toBe('EditList'));
  expect(stored()?.name).toBe('Lisbon');
});

test('after a failed upload the stored picture stays, with a toast', async () => {
  const { server, stored } = await openEditor();
  server.faults.push({ method: 'PATCH', path, status: 500 });
  await press('Edit Picture');
  await press('Choose from library');
  await press('Done');
  await screen.findByText("Can't establish connection.");
  expect(server.faults).toEqual([]);
  expect(stored()?.image).toEqual(image);
  expect(screen.getByRole('button', { name: 'Save' })).toBeDisabled();
});

test.each<[string, Fault[], RegExp]>([
  ['a new picture is shown', [], /^http/],
  // Also the screen's own refresh fails.
  ['the old picture stays', [{ method: 'GET', path, status: 503, times: 9 }], /^s$/],
])('when the answer to an upload lacks the picture, %s', async (_, faults, small) => {
  const { server, stored } = await openEditor();
  server.faults.push({ method: 'PATCH', path, omit: ['image'] }, ...faults);
  await press('Edit Picture');
  await press('Choose from library');
  await press('Done');
  await waitFor(() => expect(screen.getByRole('button', { name: 'Save' })).toBeEnabled());
  expect(stored()?.image.image?.small).toMatch(small);
});

test('a removal that the server refuses keeps the picture', async () => {
  const { server, stored } = await openEditor();
  server.faults.push({ method: 'DELETE', path, status: 500 });
  await press('Edit Picture');
  await press('Delete photo');
  await screen.findByText("Can't establish connection.");
  expect(stored()?.image).toEqual(image);
});

test('a 404 counts as a removal', async () => {
  const { server, stored } = await openEditor();
  server.faults.push({ method: 'DELETE', path, status: 404 });
  // Keeps the screen's own refresh from bringing the picture back, which this server still has.
  server.faults.push({ method: 'GET', path, status: 503, times: 9 });
  await press('Edit Picture');
  await press('Delete photo');
  await waitFor(() => expect(screen.getByRole('button', { name: 'Save' })).toBeEnabled());
  expect(stored()?.image.image?.small).toBeNull();
  expect(navigationRef.getCurrentRoute()?.name).toBe('EditList');
});

test('the currency that was chosen last is saved', async () => {
  const { server } = await openApp({ lists: [list] });
  navigationRef.navigate('ListInfo', { id: list.id });
  navigationRef.navigate('EditListCurrency', { id: list.id, currentCurrency: 'EUR' });
  expect(await screen.findByRole('button', { name: 'Save' })).toBeDisabled();
  fireEvent.press(await screen.findByText(/GBP/));
  fireEvent.press(screen.getByText(/USD/));
  await press('Save');
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('ListInfo'));
  expect(server.lists.get(list.id)?.currency).toBe('USD');
});

test('a new currency shows wherever the list has a balance', async () => {
  await openApp({ lists: [list] });
  await screen.findByText('€0.00');
  dispatchToRootStack(CommonActions.navigate('List', { id: list.id }));
  fireEvent.press(await screen.findByRole('tab', { name: 'Balance' }));
  await screen.findAllByText('€0.00');

  navigationRef.navigate('ListInfo', { id: list.id });
  navigationRef.navigate('EditListCurrency', { id: list.id, currentCurrency: 'EUR' });
  fireEvent.press(await screen.findByText(/USD/));
  await press('Save');
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('ListInfo'));
  navigationRef.goBack();

  // Sooner than the periodic refetch. Covered screens count too.
  // Compared by number: a failing comparison of elements prints every warning of their getters.
  const countEverywhere = (text: string) =>
    screen.queryAllByText(text, { includeHiddenElements: true }).length;
  await waitFor(() => expect(countEverywhere('€0.00')).toBe(0));
  expect(screen.getAllByText('$0.00').length).toBeGreaterThan(0);
});

test('a save that ends after its screen was closed closes no other', async () => {
  const { server, store } = await openApp({ lists: [list] });
  await screen.findByText('Trip');
  navigationRef.navigate('ListInfo', { id: list.id });
  navigationRef.navigate('EditList', { listId: list.id });
  fireEvent.changeText(await screen.findByLabelText('List name'), 'Lisbon');
  await waitFor(() => expect(screen.getByRole('button', { name: 'Save' })).toBeEnabled());
  server.faults.push({ method: 'PATCH', path, delayMs: 500 });
  fireEvent.press(screen.getByRole('button', { name: 'Save' }));
  await waitFor(() => expect(server.faults).toEqual([]));
  navigationRef.goBack();

  // The saved list is stale, so the settings refetch it, if they are still open.
  const sync = () => store.getState().localSync[`list-${list.id}`];
  await waitFor(() => expect(selectList(store.getState(), list.id)?.list.name).toBe('Lisbon'));
  await waitFor(() => expect(sync()?.needsSync).toBe(false));
  expect(navigationRef.getCurrentRoute()?.name).toBe('ListInfo');
});
