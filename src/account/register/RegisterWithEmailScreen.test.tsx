/*
 * Registers through the real form against a test server and checks which screen comes next.
 * `fillIn` starts signed out, stores an invitation token and fills in the fields. A test then adds
 * the fault that it needs, which has to happen before `register` presses the button and so sends
 * the request. A confirmed address leads to the list, or to the login screen if signing in fails,
 * and an unconfirmed one to the inbox screen.
 */
import { makeList } from '@server/store/records';
import type { Invitation } from '@server/store/rows';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { showPlatformAlert } from '@/platform/views/alert';
import { navigationRef } from '@/shell/routing/navigationRef';
import { addOrUpdateInviteToken, keepPath } from '@/state/slices/listInvite';
import { lastAlert } from '@/testing/alerts';
import { openApp } from '@/testing/openApp';

const household = makeList();
/**
 * Tied to one address by `email`. A copy with null there serves as the public link.
 */
const invitation: Invitation = {
  id: 'token',
  list_id: household.id,
  member_id: null,
  email: 'bo@example.com',
  expires_at: null,
};

/** Opens the registration form with a stored invitation token, and fills it in. */
async function fillIn(email: string, invitations: Invitation[] = []) {
  const app = await openApp({ user: null, lists: [household], invitations });
  act(() => {
    // Stored even if `invitations` is empty, which gives the case of an invitation that no longer
    // exists.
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

/**
 * Waits for an enabled button, as it stays disabled until all four text fields are filled in.
 */
const register = async () =>
  fireEvent.press(await screen.findByRole('button', { name: 'Create account', disabled: false }));

// Only an exact match with the invited address skips the inbox. A capital B is enough to make it
// an ordinary registration.
test.each([
  ['the invited address', 'bo@example.com', [invitation], 'List'],
  ['the invited address in different case', 'Bo@example.com', [invitation], 'RegisterCheckEmail'],
  [
    'a public invitation link',
    'bo@example.com',
    [{ ...invitation, email: null }],
    'RegisterCheckEmail',
  ],
  ['an invitation that no longer exists', 'bo@example.com', [], 'RegisterCheckEmail'],
])('the next screen after registering with %s', async (_, email, invitations, nextScreen) => {
  const { store } = await fillIn(email, invitations);
  await register();
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe(nextScreen));
  // Kept as typed, capitals included, although the sign-in uses lower case.
  expect(store.getState().appSettings.lastLoginEmail).toBe(email);
});

test('an invited registration signs in although its answer lacks the user', async () => {
  const { server } = await fillIn('bo@example.com', [invitation]);
  // Without the user in the answer, the matching token alone has to show that the address is
  // confirmed.
  server.faults.push({ path: '/api/invited_users', omit: ['current_user'] });
  await register();
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('List'));
});

test('if only the sign-in after an invited registration fails, it is left to the login screen', async () => {
  const { server } = await fillIn('bo@example.com', [invitation]);
  // The account has been created by then, and only the sign-in after it fails.
  server.faults.push({ path: '/oauth/token', status: 503 });
  await register();
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('Login'));
  expect(await screen.findByDisplayValue('bo@example.com')).toBeTruthy();
  // The registration did succeed, so the user must not be told of an error.
  expect(showPlatformAlert).not.toHaveBeenCalled();
  expect(server.users.where()).toMatchObject([{ state: 'confirmed' }]);

  fireEvent.changeText(screen.getByLabelText('Password'), 'a-password');
  fireEvent.press(await screen.findByRole('button', { name: 'Log in', disabled: false }));
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('List'));
});

test('a failed registration keeps the form values and stores lastLoginEmail', async () => {
  const { server, store } = await fillIn('bo@example.com');
  server.faults.push({ method: 'POST', path: '/api/users', status: 503 });
  await register();
  await waitFor(() => expect(lastAlert().message).toBe("Can't establish connection."));
  expect(screen.getByDisplayValue('Smit')).toBeTruthy();
  // The address is stored before the request is sent, so the failure can't prevent it.
  expect(store.getState().appSettings.lastLoginEmail).toBe('bo@example.com');
});

test('an account that was created without being returned leads to the inbox', async () => {
  const { server } = await fillIn('bo@example.com');
  // A success without `current_user` and without a matching invitation leaves the state unknown,
  // which is treated as unconfirmed.
  server.faults.push({ method: 'POST', path: '/api/users', status: 201, body: {} });
  await register();
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('RegisterCheckEmail'));
});

test('the server keeps the link that led to the registration, and the device forgets it', async () => {
  const { server, store } = await fillIn('bo@example.com');
  act(() => {
    store.dispatch(keepPath('/payment_requests/1'));
  });
  await register();
  // The whole slice is compared: the token from `fillIn` goes together with the path.
  await waitFor(() => expect(store.getState().listInvite).toEqual({ token: null }));
  expect(server.users.where()).toMatchObject([{ intent_url: '/payment_requests/1' }]);
});

test('going back while the registration is sent leaves a way back from the next screen', async () => {
  const { server } = await fillIn('bo@example.com');
  // Keeps the request open long enough to go back in the meantime.
  server.faults.push({ method: 'POST', path: '/api/users', delayMs: 300 });
  await register();
  // Going back any earlier could happen before the form has sent anything.
  await waitFor(() => expect(server.requests.at(-1)?.path).toBe('/api/users'));
  act(() => navigationRef.goBack());
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('RegisterCheckEmail'));
  act(() => navigationRef.goBack());
  // Only Home is left below the inbox screen, although the form was already gone when the stack
  // was rebuilt.
  expect(navigationRef.getCurrentRoute()?.name).toBe('Home');
});

test('product news that was unticked on the first page stays unticked', async () => {
  await openApp({ user: null });
  act(() => navigationRef.navigate('SignedOut', { screen: 'Register' }));
  fireEvent.press(await screen.findByRole('checkbox'));
  fireEvent.press(screen.getByRole('button', { name: 'Sign up with email' }));
  await screen.findByLabelText('First name');
  // The form has a checkbox of its own, so the test asks for a ticked one and not for any.
  expect(screen.queryByRole('checkbox', { checked: true })).toBeNull();
});
