import { path } from '../paths';
import type { OAuthAccount, OAuthAssertion } from '../records/users';
import { handledByCaller, handleGet, handlePatch, handlePost, unconditional } from './requests';

export const oauthAccounts = () =>
  handleGet<{ data: OAuthAccount[] }>('/oauth_accounts', { ...handledByCaller, ...unconditional });

export const connectOauthAccount = (oauth_account: OAuthAssertion) =>
  handlePost<OAuthAccount>('/oauth_accounts', { oauth_account }, handledByCaller);

export const disconnectOauthAccount = (id: string, password: string) =>
  handlePatch(path`/oauth_accounts/${id}`, { password });
