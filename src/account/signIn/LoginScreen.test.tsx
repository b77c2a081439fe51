import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { OAuthCancelledError, signInWithGoogle } from '@/platform/services/identityProviders';
import { showPlatformAlert } from '@/platform/views/alert';
import { navigationRef } from '@/shell/routing/navigationRef';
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
