import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { OAuthCancelledError, signInWithGoogle } from '@/platform/services/identityProviders';
import { showPlatformAlert } from '@/platform/views/alert';
import { navigationRef } from '@/shell/routing/navigationRef';
import { keepPath } from '@/state/slices/listInvite';
import { lastAlert } from '@/testing/alerts';
import { openApp } from '@/testing/openApp';

jest.mock('@/platform/services/identityProviders');

test('a provider that fails shows an alert, but a cancelled one does not', async () => {
  await openApp({ user: null });
  navigationRef.navigate('SignedOut', { screen: 'Login' });
  const button = await screen.findByRole('button', { name: 'Sign in with Google' });

  for (const failure of [new OAuthCancelledError(), new Error('The pop-up was blocked.')]) {
    jest.mocked(signInWithGoogle).mockRejectedValueOnce(failure);
    fireEvent.press(button);
  }
  await waitFor(() => expect(lastAlert().title).toBe('Oops...'));
  expect(showPlatformAlert).toHaveBeenCalledTimes(1);
});

test.each(['Home', 'Login'] as const)(
  '%s says why it is shown while a link waits',
  async (name) => {
    const { store } = await openApp({ user: null });
    navigationRef.navigate('SignedOut', { screen: name });
    await screen.findByRole('button', { name: 'Log in' });
    const note = 'To open the link, log in or create an account.';
    const open = (path: string) =>
      act(() => {
        store.dispatch(keepPath(path));
      });
    expect(screen.queryByText(note)).toBeNull();
    open('/single_payment_requests/1');
    expect(screen.getByText(note)).toBeOnTheScreen();
    // It opens without a sign-in.
    open('/payment_requests/1');
    expect(screen.queryByText(note)).toBeNull();
  },
);
