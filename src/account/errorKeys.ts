/** The server's error keys for a failed sign-in. */
export const UserSignInErrorKeys = {
  EmailNotFound: 'sign_in_error_email_not_found',
  InvalidPassword: 'sign_in_error_invalid_password',
  AccountBlocked: 'sign_in_error_account_blocked',
  AccountUnconfirmed: 'sign_in_error_account_unconfirmed',
  Unknown: 'unknown',
  Api: 'api',
} as const;

/** Unused. Before a password reset, the screen asks for the account's `EmailStatus`. */
export const ChangePasswordErrorKeys = {
  EmailNotFound: 'reset_password_error_email_not_found',
  AccountDeleted: 'reset_password_error_account_deleted',
  AccountBlocked: 'reset_password_error_account_blocked',
  AccountUnconfirmed: 'reset_password_error_account_unconfirmed',
  AccountConfirmed: 'reset_password_error_account_confirmed',
} as const;
