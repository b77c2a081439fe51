import { useRef } from 'react';
import {
  FinancialAccountPaymentMethod,
  FinancialAccountState,
  PaymentType,
} from '@/api/entities/enumerations';
import type { Payment } from '@/api/records/payables';
import { reportUnexpected } from '@/api/reportUnexpected';
import {
  getFinancialAccountByIdThunk,
  hasActiveFinancialAccountsThunk,
  patchFinancialAccountByIdThunk,
} from '@/payments/financialAccounts';
import { useFailureToast } from '@/shell/toasts/useFailureToast';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { userSelector } from '@/state/slices/user';
import { useMutation } from '@/state/useMutation';
import { useAlert } from '@/ui/dialogs/useAlert';

/** Offers a user without a bank account, once per screen, to activate the one they paid from. */
export function useAccountActivation() {
  const dispatch = useAppDispatch();
  const { showAlert } = useAlert();
  const showError = useFailureToast();
  const { user, isLoggedIn } = useAppSelector(userSelector);
  const [patchAccount, { loading }] = useMutation(patchFinancialAccountByIdThunk);
  const wasOffered = useRef(false);

  async function offer({ payment_type, payer }: Payment) {
    const id = payer?.financial_account?.id;
    const isOwn = isLoggedIn && payer?.user?.id === user.id;
    if (!id || !isOwn || payment_type === PaymentType.PayPal || wasOffered.current) return;
    if (await dispatch(hasActiveFinancialAccountsThunk(FinancialAccountPaymentMethod.Bank))) return;

    const { financial_account } = await dispatch(getFinancialAccountByIdThunk(id));
    // Another check may have got here meanwhile.
    if (wasOffered.current) return;
    wasOffered.current = true;
    await showAlert(
      'dialog.activate_account_after_payment',
      () => patchAccount(id, FinancialAccountState.Active).catch(showError),
      { last4: financial_account.account_number?.last_4 ?? '' },
    );
  }

  return {
    /** Resolves when the user has answered, and never rejects. */
    offerActivation: (payment: Payment) => offer(payment).catch(reportUnexpected),
    isActivating: loading,
  };
}
