import { baseUrl } from '@/api/configuration';
import type { OAuthAssertion, OAuthProvider } from '@/api/records/users';
import { uuid } from '@/platform/device/random';
import { signInWithApple, signInWithGoogle } from '@/platform/services/identityProviders';

// Apple's client id for the web site is its host name in reverse-domain notation.
const appleClientId = baseUrl
  .replace(/^https?:\/\//, '')
  .split('.')
  .reverse()
  .join('.');

/** Runs the Google sign-in. Rejects with `OAuthCancelledError` when the user cancels. */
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

export const providerName = (provider: OAuthProvider) =>
  provider === 'google' ? 'Google' : 'Apple';
