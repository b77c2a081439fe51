import { differenceBy } from 'es-toolkit/array';
import { orDone } from '../orDone';
import { path } from '../paths';
import { collectionOf } from '../records/paged';
import type { OAuthAccount, OAuthAssertion } from '../records/users';
import { oauthAccountShape } from '../records/users';
import { ignored } from '../shape';
import { handledByCaller, handleGet, handlePatch, handlePost, lookUp } from './requests';

const idOf = ({ oauth_account }: OAuthAccount) => oauth_account.id;

export const oauthAccounts = () =>
  handleGet(collectionOf(oauthAccountShape), '/oauth_accounts', lookUp);

export async function connectOauthAccount(oauth_account: OAuthAssertion) {
  // Another account of the same provider doesn't show that this one was connected.
  const { data: before } = await oauthAccounts();
  return orDone(
    handlePost(oauthAccountShape, '/oauth_accounts', { oauth_account }, handledByCaller),
    async () => differenceBy((await oauthAccounts()).data, before, idOf)[0],
  );
}

export const disconnectOauthAccount = (id: string, password: string) =>
  orDone(
    handlePatch(ignored, path`/oauth_accounts/${id}`, { password }).then(() => true),
    async () => !(await oauthAccounts()).data.some((account) => idOf(account) === id),
  );
