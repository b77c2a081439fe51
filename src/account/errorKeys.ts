/** The server's error keys for a failed sign-in. */
export const UserSignInErrorKeys = {
  EmailNotFound: 'sign_in_error_email_not_found',
  InvalidPassword: 'sign_in_error_invalid_password',
  AccountBlocked: 'sign_in_error_account_blocked',
  AccountUnconfirmed: 'sign_in_error_account_unconfirmed',
  Unknown: 'unknown',
  Api: 'api',
} as const;
