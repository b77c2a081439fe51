import { baseUrl } from '@/api/configuration';
import type { OAuthAssertion, OAuthProvider } from '@/api/records/users';
import { reportUnexpected } from '@/api/reportUnexpected';
import { uuid } from '@/platform/device/random';
import {
  type Identity,
  OAuthCancelledError,
  signInWithApple,
  signInWithGoogle,
} from '@/platform/services/identityProviders';
import { ErrorPresentationStyle } from '@/shell/errors/errorTypes';
import { useDirectErrorHandler } from '@/shell/errors/useDirectErrorHandler';
import { useAppDispatch } from '@/state/hooks';
import { outsideAnswerThunk } from '@/state/outsideAnswerThunk';

const APPLE_SITE = {
  // Apple's client id for the web site is its host name in reverse-domain notation.
  clientId: baseUrl
    .replace(/^https?:\/\//, '')
    .split('.')
    .reverse()
    .join('.'),
  redirectUri: `${baseUrl}/oauth/apple`,
};

/**
 * The press handlers of the provider buttons: each runs the provider's sign-in and passes the result
 * to `send`, which shows its own failures. They never reject.
 */
export function useOAuth(send: (assertion: OAuthAssertion) => Promise<unknown>) {
  const dispatch = useAppDispatch();
  const { handleError } = useDirectErrorHandler({ style: ErrorPresentationStyle.Alert });

  const perform = (provider: OAuthProvider, signIn: () => Promise<Identity>) =>
    dispatch(outsideAnswerThunk(signIn)).then(
      (identity) => send({ provider, ...identity }).catch(reportUnexpected),
      (error) => (error instanceof OAuthCancelledError ? undefined : handleError(error)),
    );

  return {
    performGoogleAuth: () => perform('google', () => signInWithGoogle(uuid())),
    performAppleAuth: () => perform('apple', () => signInWithApple(uuid(), APPLE_SITE)),
  };
}
