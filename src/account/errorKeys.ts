/** What the server calls the reasons why a sign-in fails. */
export const UserSignInErrorKeys = {
  EmailNotFound: 'sign_in_error_email_not_found',
  InvalidPassword: 'sign_in_error_invalid_password',
  AccountBlocked: 'sign_in_error_account_blocked',
  AccountUnconfirmed: 'sign_in_error_account_unconfirmed',
  Unknown: 'unknown',
  Api: 'api',
} as const;

/** What the server calls the reasons why a password can't be reset. */
export const ChangePasswordErrorKeys = {
  EmailNotFound: 'reset_password_error_email_not_found',
  AccountDeleted: 'reset_password_error_account_deleted',
  AccountBlocked: 'reset_password_error_account_blocked',
  AccountUnconfirmed: 'reset_password_error_account_unconfirmed',
  AccountConfirmed: 'reset_password_error_account_confirmed',
} as const;
