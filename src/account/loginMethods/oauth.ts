import { baseUrl } from '@/api/configuration';
import type { OAuthAssertion } from '@/api/records/users';
import { uuid } from '@/platform/device/random';
import { signInWithApple, signInWithGoogle } from '@/platform/services/identityProviders';

// Apple knows the web site by its host name backwards.
const appleClientId = baseUrl
  .replace(/^https?:\/\//, '')
  .split('.')
  .reverse()
  .join('.');

/** Has Google say who somebody is. Fails with `OAuthCancelledError` when they change their mind. */
export const performGoogleAuth = async (): Promise<OAuthAssertion> => ({
  provider: 'google',
  ...(await signInWithGoogle(uuid())),
});

export const performAppleAuth = async (): Promise<OAuthAssertion> => ({
  provider: 'apple',
  ...(await signInWithApple(uuid(), {
    clientId: appleClientId,
    redirectUri: `${baseUrl}/oauth/apple`,
  })),
});
