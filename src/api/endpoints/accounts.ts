import { Api, type CallOptions } from '../client';
import { orDone } from '../orDone';
import { path } from '../paths';
import { collectionOf } from '../records/paged';
import { accountStatusContainerShape, changedUserShape } from '../records/users';
import { ignored } from '../shape';
import { appendQueryParams, filterArg } from './query';
import { handledByCaller, handleGet, handlePatch } from './requests';

/** A new email address takes effect once the user opens the confirmation link sent to it. */
export const updateAccount = (
  userId: string,
  user: { old_password: string; password: string; email?: string },
  options?: CallOptions,
) => handlePatch(changedUserShape, path`/accounts/${userId}`, { user }, options);

export function changePasswordApi(userId: string, old_password: string, password: string) {
  const changeFrom = (current: string) =>
    updateAccount(userId, { old_password: current, password }, handledByCaller);
  // The server accepts the new password as the current one only if it has been changed already.
  return orDone(changeFrom(old_password), () => changeFrom(password));
}

/** Returns an empty list when no account has this email address. */
export const getAccountStatusesApi = (email: string, cacheKey: string) =>
  handleGet(
    collectionOf(accountStatusContainerShape),
    appendQueryParams('/account_statuses', [filterArg('email', email)]),
    { cacheKey },
  );

// These endpoints report success only through their status code.

export const forgotPasswordApi = async (email: string) =>
  (await Api.instance().post('/passwords', { user: { email } })).status === 201;

export async function resetPasswordApi(password: string, token: string) {
  const answer = await Api.instance().patch(path`/passwords/${token}`, { password: { password } });
  // The body is read because a captive portal's page has status 200 too.
  answer.read(ignored);
  return answer.status === 200;
}

export const postConfirmationByTokenApi = async (token: string) =>
  (await Api.instance().post('/confirmations', { confirmation: { token } })).status === 201;
