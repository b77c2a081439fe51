import { StackActions } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { postRemindersApi } from '@/api/endpoints/payables';
import { FinancialAccountPaymentMethod, ReminderType } from '@/api/entities/enumerations';
import { PAYMENT_METHOD_ALL } from '@/api/entities/paymentMethods';
import { ZelvantoError } from '@/api/errors';
import type { Amount } from '@/api/records/amount';
import { reportUnexpected } from '@/api/reportUnexpected';
import { truncateNickname } from '@/api/truncateNickname';
import { useTranslation } from '@/localisation/useTranslation';
import { dispatchToRootStack } from '@/shell/routing/navigationRef';
import type { PaymentMethodRoute } from '@/shell/routing/routes';
import { useIsInFront } from '@/shell/routing/useIsInFront';
import { useNotificationToast } from '@/shell/toasts/useNotificationToast';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { isLoggedInSelector } from '@/state/slices/user';
import { useAlert } from '@/ui/dialogs/useAlert';
import {
  getActiveFinancialAccountsThunk,
  hasActiveFinancialAccountsThunk,
} from './financialAccounts';
import { canReceive, getPublicProfileContainerThunk } from './publicProfiles';

const DIALOGS = {
  generic: { key: 'dialog.ask_to_connect_bank', reminder: ReminderType.ConnectPaymentMethod },
  bank: { key: 'dialog.ideal_beneficiary_no_account', reminder: ReminderType.ConnectBankAccount },
  paypal: {
    key: 'dialog.paypal_beneficiary_no_account',
    reminder: ReminderType.ConnectPayPalAccount,
  },
} as const;

/** The payment method that the beneficiary lacks. */
type PaymentDialogPaymentMethod = keyof typeof DIALOGS;

/**
 * Who is to be paid. `userId` is empty for somebody without an account, or who has left the list. The
 * amount is only mentioned in a reminder.
 */
export type Payee = { userId: string; name: string; amount: Amount };

/**
 * The checks before a payment or a payment request. They never reject: one that answers false has
 * told the user why, unless they have left meanwhile, and has waited for its dialog to close.
 */
export function usePaymentDialog() {
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  const isLoggedIn = useAppSelector(isLoggedInSelector);
  const { showAlert: ask } = useAlert();
  const { showSuccess, showFailure } = useNotificationToast();
  const [isLoading, setIsLoading] = useState(false);
  const isInFront = useIsInFront();
  // A refused PayPal payment closes its screen before the check, and still asks.
  const canBeLeft = useRef(false);

  const showAlert: typeof ask = async (...question) =>
    isInFront() || !canBeLeft.current ? ask(...question) : undefined;

  function fail(error: unknown) {
    reportUnexpected(error);
    showFailure(
      error instanceof ZelvantoError ? error.message : t('toasts.api_error.zelvanto_unreachable'),
    );
    return false;
  }

  function whileLoading(check: Promise<boolean>) {
    canBeLeft.current = isInFront();
    setIsLoading(true);
    return check.catch(fail).finally(() => setIsLoading(false));
  }

  const profileOf = ({ userId }: Payee) =>
    dispatch(getPublicProfileContainerThunk(userId, PAYMENT_METHOD_ALL));

  /** Offers to remind the beneficiary. Resolves when the dialog closes, not when that is sent. */
  async function showBeneficiaryNoPaymentMethodsDialog(
    { userId, name, amount }: Payee,
    method: PaymentDialogPaymentMethod = 'generic',
  ) {
    const values = { beneficiary: truncateNickname(name) };
    // Only a signed-in user can send a reminder.
    if (!isLoggedIn) {
      await showAlert(DIALOGS.generic.key, undefined, values, false, false);
      return;
    }
    const { key, reminder } = DIALOGS[method];
    const remind = () => {
      postRemindersApi(userId, reminder, amount).then(
        () => showSuccess(t('toasts.reminder.couple_bank_account', { recipient: name })),
        fail,
      );
    };
    await showAlert(key, remind, values);
  }

  async function checkBankAccountAndSendReminder(payee: Payee) {
    if (canReceive(await profileOf(payee), 'bank_account')) return true;
    await showBeneficiaryNoPaymentMethodsDialog(payee, 'bank');
    return false;
  }

  async function checkPaypalAndSendReminder(payee: Payee, onConnectPayPal: () => void) {
    if (!isLoggedIn) {
      dispatchToRootStack(StackActions.popToTop());
      return false;
    }
    if (!(await dispatch(hasActiveFinancialAccountsThunk(FinancialAccountPaymentMethod.Paypal)))) {
      await showAlert('dialog.paypal_payer_no_account', onConnectPayPal);
      return false;
    }
    if (canReceive(await profileOf(payee), 'paypal')) return true;
    await showBeneficiaryNoPaymentMethodsDialog(payee, 'paypal');
    return false;
  }

  const checks: Record<PaymentMethodRoute, typeof checkPaypalAndSendReminder> = {
    Ideal: checkBankAccountAndSendReminder,
    Bancontact: checkBankAccountAndSendReminder,
    PayPal: checkPaypalAndSendReminder,
  };

  async function checkPaymentMethod(
    route: PaymentMethodRoute,
    payee: Payee,
    onConnectPayPal: () => void,
  ) {
    if (payee.userId) return whileLoading(checks[route](payee, onConnectPayPal));
    await showAlert('dialog.pay_anonymous_payer_error');
    return false;
  }

  async function checkBeneficiary(payee: Payee) {
    const profile = await profileOf(payee);
    if (canReceive(profile)) return true;
    if (profile?.public_profile.payment_methods) await showBeneficiaryNoPaymentMethodsDialog(payee);
    else showFailure(t('toasts.api_error.zelvanto_unreachable'));
    return false;
  }

  async function checkCurrentUser(onConnect: () => void) {
    if ((await dispatch(getActiveFinancialAccountsThunk())).length > 0) return true;
    await showAlert('dialog.connect_account', onConnect);
    return false;
  }

  return {
    /** True while a check runs, also while its dialog is open. */
    isLoading,
    /** Whether a payment with this method can start. `onConnectPayPal` leads the payer there. */
    checkPaymentMethod,
    /** Whether the beneficiary can receive money in any way. */
    checkPaymentMethodsForBeneficiary: (payee: Payee) => whileLoading(checkBeneficiary(payee)),
    /** Whether the user can receive money. `onConnect` leads to the payment methods. */
    checkPaymentMethodsForCurrentUser: (onConnect: () => void) =>
      whileLoading(checkCurrentUser(onConnect)),
    showBeneficiaryNoPaymentMethodsDialog,
  };
}
