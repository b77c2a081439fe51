import { apiCalls } from '@/api/apiCalls';
import { ZelvantoError } from '@/api/errors';
import type { OAuthAssertion } from '@/api/records/users';
import type { PlainKey } from '@/localisation/keys';
import { ErrorPresentationStyle } from '@/shell/errors/errorTypes';
import {
  type DirectErrorHandlerOptions,
  useDirectErrorHandler,
} from '@/shell/errors/useDirectErrorHandler';
import { useUser } from '../useUser';

/** Text keys by the server's error key. */
const REFUSALS: Record<string, PlainKey> = {
  account_already_connected: 'errors.account_already_connected',
  sign_in_error_login_no_account: 'errors.account_not_found',
  sign_in_error_register_name_missing: 'errors.register_name_missing',
  sign_in_error_register_email_missing: 'errors.register_email_missing',
};

function messageOf({ errors, message }: ZelvantoError) {
  const reason = errors.sign_in_error?.[0] ?? '';
  return Object.entries(REFUSALS).find(([name]) => reason.includes(name))?.[1] ?? message;
}

/** The texts for missing details name Apple. For a Google account the server's message is shown. */
const fromGoogle = (error: unknown) =>
  error instanceof ZelvantoError ? new ZelvantoError(error.status, error.message) : error;

/**
 * Signs in, registers and connects accounts with a Google or Apple ID token. On failure each
 * operation shows an alert, unless `options` override that, and then rethrows.
 */
export function useOAuthAccounts(options: DirectErrorHandlerOptions = {}) {
  const { loginWithAssertion, registerWithAssertion } = useUser();
  const { handleError } = useDirectErrorHandler({
    style: ErrorPresentationStyle.Alert,
    zelvantoErrorFunc: (error, { presentErrorFunc }) => presentErrorFunc(messageOf(error)),
    ...options,
  });

  const showFailure = async (error: unknown) => {
    await handleError(error);
    throw error;
  };

  return {
    login: (assertion: OAuthAssertion) => loginWithAssertion(assertion).catch(showFailure),
    register: (assertion: OAuthAssertion, subscribed_for_updates: 'true' | 'false') =>
      registerWithAssertion({ ...assertion, subscribed_for_updates }).catch((error) =>
        showFailure(assertion.provider === 'google' ? fromGoogle(error) : error),
      ),
    connect: (assertion: OAuthAssertion) =>
      apiCalls.connectOauthAccount(assertion).catch(showFailure),
    /** `password` is the user's Zelvanto password, not their Google or Apple password. */
    disconnect: (id: string, password: string) =>
      apiCalls.disconnectOauthAccount(id, password).catch(showFailure),
  };
}
