/** The tokens of failures that concern no field of a form. */
export const GenericErrorKeys = { Base: 'base', Unknown: 'unknown', Api: 'api' } as const;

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

export const ErrorTypes = {
  NotFound: 'not_found',
  Unauthorized: 'unauthorized',
  ZelvantoUnavailable: 'unavailable',
  Fallback: 'fallback_error',
  Network: 'network_error',
} as const;
export type ErrorTypes = (typeof ErrorTypes)[keyof typeof ErrorTypes];

export const ErrorPresentationStyle = {
  Alert: 'alert',
  Notification: 'notification',
  Ignore: 'ignore',
} as const;
export type ErrorPresentationStyle =
  (typeof ErrorPresentationStyle)[keyof typeof ErrorPresentationStyle];
