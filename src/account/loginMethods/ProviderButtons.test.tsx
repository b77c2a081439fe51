import { act, screen } from '@testing-library/react-native';
import * as identityProviders from '@/platform/services/identityProviders';
import { navigationRef } from '@/shell/routing/navigationRef';
import { openApp } from '@/testing/openApp';

jest.mock('@/platform/device/buildConfiguration', () => {
  const { buildConfiguration } = jest.requireActual(
    '@/platform/device/__mocks__/buildConfiguration',
  );
  const settings = { CRASH_REPORT_ENVIRONMENT: 'production', GOOGLE_CLIENT_ID: '' };
  return { buildConfiguration: { ...buildConfiguration, ...settings } };
});

describe('in a release without a Google client', () => {
  test.each([
    ['Login', 'Sign in'],
    ['Register', 'Sign up'],
  ] as const)('%s offers only Apple', async (name, label) => {
    await openApp({ user: null });
    act(() => navigationRef.navigate('SignedOut', { screen: name }));
    expect(await screen.findByRole('button', { name: `${label} with Apple` })).toBeEnabled();
    expect(screen.getByRole('button', { name: `${label} with Google` })).toBeDisabled();
  });

  test('only an Apple account can be connected', async () => {
    await openApp();
    act(() => navigationRef.navigate('LoginMethods'));
    expect(await screen.findByRole('button', { name: 'Connect with Apple' })).toBeEnabled();
    expect(screen.queryByText('Connect with Google')).toBeNull();
  });
});

test('without any provider, only the email address is left', async () => {
  const replaced = jest.replaceProperty(identityProviders, 'HAS_SOCIAL_LOGIN', false);
  await openApp({ user: null });
  act(() => navigationRef.navigate('SignedOut', { screen: 'Login' }));
  await screen.findByLabelText('Password');
  expect(screen.queryByText('or')).toBeNull();
  act(() => navigationRef.navigate('SignedOut', { screen: 'Register' }));
  await screen.findByLabelText('First name');
  expect(screen.queryByText(/^Sign (in|up) with (Apple|Google)$/)).toBeNull();
  replaced.restore();
});
