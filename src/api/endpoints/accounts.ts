import { Api } from '../client';
import { path } from '../paths';
import { collectionOf } from '../records/paged';
import { accountStatusContainerShape, currentUserShape } from '../records/users';
import { ignored } from '../shape';
import { appendQueryParams, filterArg } from './query';
import { handleGet, handlePatch } from './requests';

/** A new email address takes effect once the user opens the confirmation link sent to it. */
export const updateAccount = (
  userId: string,
  user: { old_password: string; password: string; email?: string },
) => handlePatch(currentUserShape, path`/accounts/${userId}`, { user });

export const changePasswordApi = (userId: string, old_password: string, password: string) =>
  updateAccount(userId, { old_password, password });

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
