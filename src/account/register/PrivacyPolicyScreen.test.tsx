/*
 * Opens the app as a user who has not accepted the terms, and checks both ways off the screen:
 * accepting, which signs out if it fails, and signing out directly.
 */
import { makeUser } from '@server/store/records';
import { fireEvent, screen } from '@testing-library/react-native';
import { openApp } from '@/testing/openApp';

const openTerms = () => openApp({ user: makeUser({ terms_accepted: false }) });
const button = (name: string) => screen.findByRole('button', { name });

test('accepting the terms without a connection signs out, and says why', async () => {
  const { server } = await openTerms();
  server.faults.push({ method: 'PATCH', path: '/api/users/', drop: 'request', times: 9 });
  fireEvent.press(await button('OK, got it'));
  // The request is still under way here, so signing out has to wait for it.
  expect(await button('Log out')).toBeDisabled();
  await button('Log in');
  expect(screen.getByText(/establish connection/)).toBeOnTheScreen();
});

test.each(['current_user', 'terms_accepted'])(
  'accepting the terms opens the app although the answer lacks %s',
  async (field) => {
    const { server } = await openTerms();
    // The request itself succeeds, so a gap in its answer must not keep the user out.
    server.faults.push({ method: 'PATCH', path: '/api/users/', omit: [field] });
    fireEvent.press(await button('OK, got it'));
    await button('Add your first list');
  },
);

test('a user who does not accept the terms can sign out', async () => {
  const { server, store } = await openTerms();
  const { id } = store.getState().user;
  fireEvent.press(await button('Log out'));
  await button('Log in');
  expect(store.getState().user.id).toBe('');
  // Leaving must not be recorded as consent.
  expect(server.users.get(id).terms_accepted).toBe(false);
});
