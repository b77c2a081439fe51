import { defaultOauthIntent, ios } from '@/api/configuration';
import { FinancialAccountPaymentMethod, FinancialAccountState } from '@/api/entities/enumerations';
import type { FinancialAccountContainer } from '@/api/records/payables';
import type { AppThunk } from '@/state/types';
import { getFinancialAccountsThunk } from '../financialAccounts';

/** Resolves to an account with the address of PayPal's sign-in. Reuses an unfinished one. */
export const preparePaypalAccountForVerification =
  (): AppThunk<Promise<FinancialAccountContainer>> =>
  async (dispatch, _getState, { createPaypalAccountApi, renewPaypalOauthUrlApi }) => {
    const pending = (await dispatch(getFinancialAccountsThunk())).find(
      ({ financial_account: { payment_method, state } }) =>
        payment_method === FinancialAccountPaymentMethod.Paypal &&
        state === FinancialAccountState.Pending,
    );
    const oauth = { oauth_intent: defaultOauthIntent, oauth_platform: ios ? 'ios' : 'android' };
    return pending
      ? renewPaypalOauthUrlApi(pending.financial_account.id, oauth)
      : createPaypalAccountApi(oauth);
  };
