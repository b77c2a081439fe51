import type {
  FinancialAccountPaymentMethod,
  FinancialAccountState,
} from '@/api/entities/enumerations';
import { NotFoundError } from '@/api/errors';
import type { FinancialAccountContainer } from '@/api/records/payables';
import { updateAppSettings, verificationPaymentInfoSelector } from '@/state/slices/appSettings';
import {
  removeFinancialAccountById,
  replaceFinancialAccounts,
  selectFinancialAccounts,
  updateFinancialAccountById,
} from '@/state/slices/financialAccounts';
import { markStale } from '@/state/slices/localSync';
import { fetchAndStore } from '@/state/sync/fetchAndStore';
import { syncKeyForFinancialAccounts, syncKeyForPaymentInfo } from '@/state/sync/syncKeys';
import type { AppThunk } from '@/state/types';
import { refetchOwnProfileThunk } from './publicProfiles';
import {
  getActiveFinancialAccountsSelector,
  hasActiveFinancialAccountsSelector,
} from './selectors';

const KEY = syncKeyForFinancialAccounts();

/** The user's own bank and PayPal accounts. There is no paging: one page holds 100. */
export const getFinancialAccountsThunk = () =>
  fetchAndStore({
    key: KEY,
    request: async ({ getFinancialAccountsApi }) =>
      (await getFinancialAccountsApi(1, 100, KEY)).data,
    select: selectFinancialAccounts,
    store: (accounts) => replaceFinancialAccounts(accounts),
  });

/** Stores nothing. */
export const getFinancialAccountByIdThunk =
  (id: string): AppThunk<Promise<FinancialAccountContainer>> =>
  (_dispatch, _getState, { getFinancialAccountApi }) =>
    getFinancialAccountApi(id);

/** Answers from the store, and fetches the accounts only if it has no active one. */
export const getActiveFinancialAccountsThunk =
  (): AppThunk<Promise<FinancialAccountContainer[]>> => async (dispatch, getState) => {
    const active = () => getActiveFinancialAccountsSelector(getState());
    if (active().length === 0) await dispatch(getFinancialAccountsThunk());
    return active();
  };

/** Answers from the store, and fetches the accounts only if it has no such account. */
export const hasActiveFinancialAccountsThunk =
  (paymentMethod: FinancialAccountPaymentMethod): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const hasOne = () => hasActiveFinancialAccountsSelector(getState(), paymentMethod);
    if (!hasOne()) await dispatch(getFinancialAccountsThunk());
    return hasOne();
  };

/** An active bank account is the preferred one, which receives the user's money. */
export const patchFinancialAccountByIdThunk =
  (
    id: string,
    state: FinancialAccountState,
  ): AppThunk<Promise<FinancialAccountContainer | undefined>> =>
  async (dispatch, _getState, { api, patchFinancialAccountApi }) => {
    const changes = await patchFinancialAccountApi(id, state);
    if (!changes) return undefined;
    // The reducer guesses the other accounts' states, which a 304 would leave uncorrected.
    api.clearCache(KEY);
    dispatch(markStale(KEY));
    dispatch(updateFinancialAccountById({ id, changes }));
    dispatch(refetchOwnProfileThunk());
    return changes;
  };

export const revokeFinancialAccountByIdThunk =
  (id: string): AppThunk =>
  async (dispatch, _getState, { api, deleteFinancialAccountApi }) => {
    await deleteFinancialAccountApi(id).catch((error) => {
      // Deleted already: the response to an earlier attempt was lost.
      if (!(error instanceof NotFoundError)) throw error;
    });
    dispatch(removeFinancialAccountById(id));
    api.clearCache(KEY);
    dispatch(refetchOwnProfileThunk());
  };

export const getVerificationPaymentInfoThunk = () =>
  fetchAndStore({
    request: async ({ getVerificationPaymentInfoApi }) =>
      (await getVerificationPaymentInfoApi(syncKeyForPaymentInfo())).verification_payment_info,
    select: (state) => verificationPaymentInfoSelector(state) ?? undefined,
    store: (verificationPaymentInfo) => updateAppSettings({ verificationPaymentInfo }),
  });
