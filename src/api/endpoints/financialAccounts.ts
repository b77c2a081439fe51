import type { FinancialAccountState } from '../entities/enumerations';
import { path } from '../paths';
import { pageOf } from '../records/paged';
import { financialAccountContainerShape, verificationPaymentInfoShape } from '../records/payables';
import { ignored, record } from '../shape';
import { appendQueryParams, filterCollectionArgs, pageArgs } from './query';
import { handleDelete, handleGet, handlePatch } from './requests';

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
