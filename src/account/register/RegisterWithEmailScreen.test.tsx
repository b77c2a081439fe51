import { makeList } from '@server/store/records';
import type { Invitation } from '@server/store/rows';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { navigationRef } from '@/shell/routing/navigationRef';
import { addOrUpdateInviteToken } from '@/state/slices/listInvite';
import { lastAlert } from '@/testing/alerts';
import { openApp } from '@/testing/openApp';

const household = makeList();
const invitation: Invitation = {
  id: 'token',
  list_id: household.id,
  member_id: null,
  email: 'bo@example.com',
  expires_at: null,
};

/** Opens the form for somebody who has followed an invitation, and fills it in. */
async function fillIn(email: string, invitations: Invitation[] = []) {
  const app = await openApp({ user: null, lists: [household], invitations });
  act(() => {
    app.store.dispatch(addOrUpdateInviteToken({ token: invitation.id }));
    navigationRef.navigate('SignedOut', { screen: 'RegisterWithEmail' });
  });
  await screen.findByLabelText('First name');
  const values = {
    'First name': 'Bo',
    'Last name': 'Smit',
    'Email address': email,
    Password: 'a-password',
  };
  for (const [name, text] of Object.entries(values)) {
    fireEvent.changeText(screen.getByLabelText(name), text);
  }
  return app;
}

const register = async () =>
  fireEvent.press(await screen.findByRole('button', { name: 'Create account', disabled: false }));

test.each([
  ['the address that was invited', 'bo@example.com', [invitation], 'List'],
  ['that address in other letters', 'Bo@example.com', [invitation], 'RegisterCheckEmail'],
  [
    'a link for everybody',
    'bo@example.com',
    [{ ...invitation, email: null }],
    'RegisterCheckEmail',
  ],
  ['an invitation that is gone', 'bo@example.com', [], 'RegisterCheckEmail'],
])('who registers with %s', async (_, email, invitations, nextScreen) => {
  const { store } = await fillIn(email, invitations);
  await register();
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe(nextScreen));
  expect(store.getState().appSettings.lastLoginEmail).toBe(email);
});

test('a registration that fails keeps what was typed, and the address for the next start', async () => {
  const { server, store } = await fillIn('bo@example.com');
  server.faults.push({ method: 'POST', path: '/api/users', status: 503 });
  await register();
  await waitFor(() => expect(lastAlert().message).toBe("Can't establish connection."));
  expect(screen.getByDisplayValue('Smit')).toBeTruthy();
  expect(store.getState().appSettings.lastLoginEmail).toBe('bo@example.com');
});
