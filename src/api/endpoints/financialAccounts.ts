import type { BankType } from '../entities/banks';
import type { FinancialAccountState } from '../entities/enumerations';
import { path } from '../paths';
import { pageOf } from '../records/paged';
import { financialAccountContainerShape, verificationPaymentInfoShape } from '../records/payables';
import { ignored, record, text } from '../shape';
import { appendQueryParams, filterCollectionArgs, pageArgs } from './query';
import {
  handleDelete,
  handledByCaller,
  handleGet,
  handlePatch,
  handlePost,
  handlePut,
} from './requests';

export const getFinancialAccountsApi = (page: number, perPage: number, cacheKey: string) =>
  handleGet(
    pageOf(financialAccountContainerShape, page),
    appendQueryParams('/financial_accounts', [
      filterCollectionArgs('state', ['inactive', 'active', 'pending']),
      pageArgs(page, perPage),
    ]),
    { cacheKey },
  );

export const getFinancialAccountApi = (id: string) =>
  handleGet(financialAccountContainerShape, path`/financial_accounts/${id}`);

export const patchFinancialAccountApi = (id: string, state: FinancialAccountState) =>
  handlePatch(financialAccountContainerShape, path`/financial_accounts/${id}`, {
    financial_account: { state },
  });

/** Any 2xx response, even an empty one, means that the account was deleted. */
export const deleteFinancialAccountApi = (id: string) =>
  handleDelete(ignored, path`/financial_accounts/${id}`);

export const getVerificationPaymentInfoApi = (cacheKey: string) =>
  handleGet(
    record({ verification_payment_info: verificationPaymentInfoShape }),
    '/financial_accounts/verification_payment_info',
    { cacheKey },
  );

const pageShape = record({ payment_url: text });

/** Resolves to the address of the bank's page, which redirects to `finish_url` afterwards. */
export async function startBankVerificationApi(scheme: BankType, finish_url: string) {
  const name = `${scheme}_verification` as const;
  const answer = await handlePost(
    record({ [name]: pageShape } as Record<typeof name, typeof pageShape>),
    `/financial_accounts/${scheme}_verifications`,
    { [name]: { finish_url } },
    handledByCaller,
  );
  return answer[name].payment_url;
}

type PaypalOauth = { oauth_intent: string; oauth_platform: string };

const paypalBody = (oauth: PaypalOauth) => ({
  financial_account: { payment_method: 'paypal', ...oauth },
});

/** Creates a pending account, which signing in at its `oauth_url` makes active. */
export const createPaypalAccountApi = (oauth: PaypalOauth) =>
  handlePost(financialAccountContainerShape, '/financial_accounts', paypalBody(oauth));

export const renewPaypalOauthUrlApi = (id: string, oauth: PaypalOauth) =>
  handlePut(
    financialAccountContainerShape,
    path`/paypal/financial_accounts/${id}/oauth_url`,
    paypalBody(oauth),
  );
