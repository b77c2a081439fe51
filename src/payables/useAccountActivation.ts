import { useEffect, useEffectEvent, useRef, useState } from 'react';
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
  const [paid, setPaid] = useState<Payment>();
  const [isResultShown, setIsResultShown] = useState(false);
  const wasOffered = useRef(false);

  const offer = useEffectEvent(async ({ payment_type, payer }: Payment) => {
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
  });
  useEffect(() => {
    if (paid && !isResultShown) offer(paid).catch(reportUnexpected);
  }, [paid, isResultShown]);

  return {
    /** Asks about this payment's account as soon as no sheet shows the payment's result. */
    offerActivation: setPaid,
    setIsResultShown,
    isActivating: loading,
  };
}
