/*
 * Drives the avatar picker and the name form through the whole app against a test server, whose
 * `faults` make chosen requests fail. The avatar tests open the picker from the account screen,
 * press a choice and then look at the picture on screen, the stored user or the logged events. The
 * form tests save twice, the first time with a lost request or a lost answer, and compare the
 * server's record with what was typed.
 */
import { makeUser } from '@server/store/records';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { analytics } from '@/platform/services/analytics';
import { navigationRef } from '@/shell/routing/navigationRef';
import { openApp } from '@/testing/openApp';

const press = async (name: string) => fireEvent.press(await screen.findByRole('button', { name }));
const eventsNamed = (name: string) => analytics.events.filter((event) => event.name === name);

describe('the avatar', () => {
  const image = { original: 'o', large: 'l', medium: 'm', small: 's' };
  const user = makeUser({ avatar: { image, initials: 'AV', user_id: null } });
  const path = `/api/users/${user.id}/avatar`;

  async function openPicker() {
    const app = await openApp({ user });
    navigationRef.navigate('SignedIn', { screen: 'Account' });
    await press('Edit Picture');
    return { ...app, stored: () => app.store.getState().user.avatar.image };
  }

  // Lists the picture addresses inside the button, so `['m']` means that the medium size of the
  // old avatar is the one picture shown.
  const shownPictures = () =>
    screen
      .getByRole('button', { name: 'Edit Picture' })
      .findAll(({ props }) => props.source?.uri)
      .map(({ props }) => props.source.uri);

  test('returns after a failed upload, with a toast that says why', async () => {
    const { server } = await openPicker();
    const body = { message: 'This picture is too large.' };
    server.faults.push({ method: 'PATCH', path, status: 422, body });
    await press('Choose from library');
    await press('Done');
    await screen.findByText('This picture is too large.');
    await waitFor(() => expect(shownPictures()).toEqual(['m']));
    expect(eventsNamed('avatar_upload')).toEqual([]);
  });

  test('is replaced even if the user cannot be fetched afterwards', async () => {
    const { server, stored } = await openPicker();
    // With the refresh failing, the store has to take the new picture from the upload itself.
    server.faults.push({ path: '/api/users/current', status: 503, times: 9 });
    await press('Choose from library');
    await press('Done');
    await waitFor(() => expect(eventsNamed('avatar_upload')).toHaveLength(1));
    expect(stored()?.medium).toContain(server.users.get(user.id).avatar.image?.medium);
  });

  test('stays when its removal fails', async () => {
    const { server, stored } = await openPicker();
    server.faults.push({ method: 'DELETE', path, status: 500 });
    await press('Delete photo');
    await screen.findByText("Can't establish connection.");
    expect(stored()).toEqual(image);
  });

  test('counts as removed when the server has none', async () => {
    const { server, stored } = await openPicker();
    // A 404 means that the avatar is already gone, which is what the user wanted. As the refresh
    // fails too, the removal itself has to clear the store.
    server.faults.push(
      { method: 'DELETE', path, status: 404 },
      { path: '/api/users/current', status: 503, times: 9 },
    );
    await press('Delete photo');
    await waitFor(() => expect(stored()).toBeNull());
    expect(screen.queryByText('The requested resource was not found')).toBeNull();
  });
});

test('a failed save of the profile keeps the form, and the next one sends only what was changed', async () => {
  const user = makeUser({ first_name: 'Ada', last_name: 'Vos', city: '' });
  const { server } = await openApp({ user });
  navigationRef.navigate('ChangeNameCity');
  fireEvent.changeText(await screen.findByLabelText('First name'), 'Ada ');
  fireEvent.changeText(screen.getByLabelText('City of residence'), ' Delft');
  // Changes the last name while the form still holds 'Vos'. Sending that unchanged field along
  // would undo 'Bell' on the server.
  server.users.change(user.id, { last_name: 'Bell' });

  server.faults.push({ method: 'PATCH', path: `/api/users/${user.id}`, drop: 'request' });
  await press('Save');
  await screen.findByText("Can't establish connection.");

  await press('Save');
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).not.toBe('ChangeNameCity'));
  expect(server.users.get(user.id)).toMatchObject({
    first_name: 'Ada',
    last_name: 'Bell',
    city: 'Delft',
  });
  // One event for two saves, as the failed one logs nothing. 'Ada ' counts as a changed first name
  // although the saved value is 'Ada'.
  expect(eventsNamed('profile_change').map(({ parameters }) => parameters)).toEqual([
    { first_name_changed: true, last_name_changed: false, city_changed: true },
  ]);
});

test('a name that is put back after a lost answer is put back on the server too', async () => {
  const user = makeUser({ first_name: 'Ada' });
  const { server } = await openApp({ user });
  navigationRef.navigate('ChangeNameCity');
  fireEvent.changeText(await screen.findByLabelText('First name'), 'Adda');
  // Loses the answer and not the request, so the server has 'Adda' while the app has seen only a
  // failure.
  server.faults.push({ method: 'PATCH', path: `/api/users/${user.id}`, drop: 'answer' });
  await press('Save');
  await screen.findByText("Can't establish connection.");
  expect(server.users.get(user.id).first_name).toBe('Adda');

  // This is the name that the form was opened with. A comparison with that alone would find
  // nothing to send and leave 'Adda' on the server.
  fireEvent.changeText(screen.getByLabelText('First name'), 'Ada');
  await press('Save');
  await waitFor(() => expect(server.users.get(user.id).first_name).toBe('Ada'));
});
