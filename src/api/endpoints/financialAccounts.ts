import type { FinancialAccountState } from '../entities/enumerations';
import { path } from '../paths';
import type { PagedAnswer } from '../records/paged';
import type { FinancialAccountContainer, VerificationPaymentInfo } from '../records/payables';
import { appendQueryParams, filterCollectionArgs, pageArgs } from './query';
import { handleDelete, handleGet, handlePatch } from './requests';

export const getFinancialAccountsApi = (page: number, perPage: number, cacheKey: string) =>
  handleGet<PagedAnswer<FinancialAccountContainer>>(
    appendQueryParams('/financial_accounts', [
      filterCollectionArgs('state', ['inactive', 'active', 'pending']),
      pageArgs(page, perPage),
    ]),
    { cacheKey },
  );

export const getFinancialAccountApi = (id: string) =>
  handleGet<FinancialAccountContainer>(path`/financial_accounts/${id}`);

export const patchFinancialAccountApi = (id: string, state: FinancialAccountState) =>
  handlePatch<FinancialAccountContainer>(path`/financial_accounts/${id}`, {
    financial_account: { state },
  });

/** Any 2xx response, even an empty one, means that the account was deleted. */
export const deleteFinancialAccountApi = (id: string) =>
  handleDelete(path`/financial_accounts/${id}`);

export const getVerificationPaymentInfoApi = (cacheKey: string) =>
  handleGet<{ verification_payment_info: VerificationPaymentInfo }>(
    '/financial_accounts/verification_payment_info',
    { cacheKey },
  );
