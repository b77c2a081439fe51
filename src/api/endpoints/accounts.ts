import { Api } from '../client';
import { path } from '../paths';
import type { AccountStatusContainer, CurrentUserAnswer } from '../records/users';
import { appendQueryParams, filterArg } from './query';
import { handleGet, handlePatch } from './requests';

/** A new address counts once the user has opened the link that is mailed to it. */
export const updateAccount = (
  userId: string,
  user: { old_password: string; password: string; email?: string },
) => handlePatch<CurrentUserAnswer>(path`/accounts/${userId}`, { user });

export const changePasswordApi = (userId: string, old_password: string, password: string) =>
  updateAccount(userId, { old_password, password });

/** An empty list means that nobody has an account with this address. */
export const getAccountStatusesApi = (email: string, cacheKey: string) =>
  handleGet<{ data: AccountStatusContainer[] }>(
    appendQueryParams('/account_statuses', [filterArg('email', email)]),
    { cacheKey },
  );

// These answer by their status alone.

export const forgotPasswordApi = async (email: string) =>
  (await Api.instance().post('/passwords', { user: { email } })).status === 201;

export const resetPasswordApi = async (password: string, token: string) =>
  (await Api.instance().patch(path`/passwords/${token}`, { password: { password } })).status ===
  200;

export const postConfirmationByTokenApi = async (token: string) =>
  (await Api.instance().post('/confirmations', { confirmation: { token } })).status === 201;
