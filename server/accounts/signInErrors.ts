import { Refusal } from '../http/refusal';

const MESSAGES = {
  sign_in_error_email_not_found: 'We couldn’t find an account with that email address.',
  sign_in_error_invalid_password: 'This password is not correct.',
  sign_in_error_account_blocked: 'This account is blocked.',
  sign_in_error_account_unconfirmed: 'Please confirm your email address first.',
  sign_in_error_login_no_account: 'There is no account that belongs to this sign-in.',
  sign_in_error_register_name_missing: 'The name is missing.',
  sign_in_error_register_email_missing: 'The email address is missing.',
  account_already_connected: 'This account is already connected to another account.',
};

/** The app identifies sign-in errors by their code, so the field error is the code, not a text. */
export function refuseSignIn(name: keyof typeof MESSAGES): never {
  throw new Refusal(422, MESSAGES[name], { sign_in_error: [name] });
}
