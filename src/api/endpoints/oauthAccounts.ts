import { path } from '../paths';
import { collectionOf } from '../records/paged';
import type { OAuthAssertion } from '../records/users';
import { oauthAccountShape } from '../records/users';
import { ignored } from '../shape';
import { handledByCaller, handleGet, handlePatch, handlePost, unconditional } from './requests';

export const oauthAccounts = () =>
  handleGet(collectionOf(oauthAccountShape), '/oauth_accounts', {
    ...handledByCaller,
    ...unconditional,
  });

export const connectOauthAccount = (oauth_account: OAuthAssertion) =>
  handlePost(oauthAccountShape, '/oauth_accounts', { oauth_account }, handledByCaller);

export const disconnectOauthAccount = (id: string, password: string) =>
  handlePatch(ignored, path`/oauth_accounts/${id}`, { password });
