import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { reportUnexpected } from '@/api/reportUnexpected';
import type { PlainKey } from '@/localisation/keys';
import { useTranslation } from '@/localisation/useTranslation';
import { useFormat } from '@/money/format/useFormat';
import { usePaymentDialog } from '@/payments/usePaymentDialog';
import { usePaymentMethodSheet } from '@/payments/usePaymentMethodSheet';
import { onceInFront } from '@/shell/routing/onceInFront';
import type { PaymentMethodRoute } from '@/shell/routing/routes';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useAppSelector } from '@/state/hooks';
import { Button } from '@/ui/Button';
import { useAlert } from '@/ui/dialogs/useAlert';
import { Loader } from '@/ui/Loader';
import { getPayableInfo } from '../model';
import { useMarkCommitment } from '../useMarkCommitment';
import { type ButtonType, getButtonInfo, type RequestablePayable } from './buttons';
import { useShareRequest } from './useShareRequest';

const TITLES: Record<ButtonType, PlainKey> = {
  MarkAsPaidPayer: 'signed_in.settlements.mark_paid',
  MarkAsPaidBeneficiary: 'signed_in.settlements.mark_paid',
  MarkAsUnpaidPayer: 'signed_in.settlements.mark_unpaid',
  MarkAsUnpaidBeneficiary: 'signed_in.settlements.mark_unpaid',
  Pay: 'signed_in.settlements.pay',
  SendRequest: 'signed_in.settlements.share_request',
  Decline: 'dialog.decline_payment_request.title',
  Cancel: 'dialog.cancel_payment_request.title',
};

export type CommitmentButtonsProps = {
  payableItem: RequestablePayable;
  /** Refetches the payable, after it was marked or got a request. */
  refetch: () => Promise<unknown>;
  /** Called once the chosen method has passed its checks. */
  onPay: (route: PaymentMethodRoute) => void;
  onConnectPayPal: () => void;
  /** Neither may reject. */
  onDecline?: () => Promise<unknown>;
  onCancel?: () => Promise<unknown>;
  disabled?: boolean;
};

/** What the viewer can do with a commitment or a payment request. */
export function CommitmentButtons({
  payableItem,
  refetch,
  onPay,
  onConnectPayPal,
  onDecline,
  onCancel,
  disabled,
}: CommitmentButtonsProps) {
  const { t } = useTranslation();
  const { formatAmount } = useFormat();
  const { showAlert } = useAlert();
  const navigation = useAppNavigation();
  const userId = useAppSelector(({ user }) => user.id);
  const { paymentMethodSheet, choosePaymentMethod } = usePaymentMethodSheet();
  const { checkPaymentMethod, isLoading: isChecking } = usePaymentDialog();
  const markCommitment = useMarkCommitment();
  const refresh = () => refetch().catch(reportUnexpected);
  const { shareSheet, shareRequest, isPreparing } = useShareRequest(payableItem, refresh);
  const [isChanging, setIsChanging] = useState(false);

  const { amount, sourceAmount, payerName, beneficiary, beneficiaryName } =
    getPayableInfo(payableItem);
  const { commitment } =
    'commitment' in payableItem ? payableItem : payableItem.payment_request.payable;

  async function pay() {
    const route = await choosePaymentMethod();
    const payee = {
      userId: beneficiary?.user?.id ?? '',
      name: beneficiaryName,
      amount: sourceAmount,
    };
    if (!route || !(await checkPaymentMethod(route, payee, onConnectPayPal))) return;
    onceInFront(navigation, () => onPay(route));
  }

  const changing = (change?: () => Promise<unknown>) => async () => {
    setIsChanging(true);
    await change?.();
    setIsChanging(false);
  };

  const marking = (state: 'paid' | 'unpaid') =>
    changing(async () => {
      const marked = commitment && (await markCommitment(commitment.id, state));
      // After a failure the payable may have been paid meanwhile, or only the response was lost.
      if (!marked) refresh();
      // The response holds the commitment, not its request.
      else if ('payment_request' in payableItem) await refresh();
    });

  const values = { payer: payerName, beneficiary: beneficiaryName, amount: formatAmount(amount) };
  const actions: Record<ButtonType, () => unknown> = {
    MarkAsPaidPayer: () => showAlert('dialog.payer_mark_paid', marking('paid'), values),
    MarkAsPaidBeneficiary: () => showAlert('dialog.beneficiary_mark_paid', marking('paid'), values),
    MarkAsUnpaidPayer: () => showAlert('dialog.payer_mark_unpaid', marking('unpaid'), values),
    MarkAsUnpaidBeneficiary: () =>
      showAlert('dialog.beneficiary_mark_unpaid', marking('unpaid'), values),
    Pay: pay,
    SendRequest: shareRequest,
    Decline: () => showAlert('dialog.decline_payment_request', changing(onDecline), {}, true),
    Cancel: () => showAlert('dialog.cancel_payment_request', changing(onCancel), {}, true),
  };

  return (
    <View style={styles.buttons}>
      {isChanging ? (
        <View style={styles.waiting}>
          <Loader />
        </View>
      ) : (
        getButtonInfo(payableItem, userId).map(({ type, variant }) => (
          <Button
            key={type}
            variant={variant}
            disabled={disabled}
            loading={(type === 'Pay' && isChecking) || (type === 'SendRequest' && isPreparing)}
            onPress={actions[type]}
          >
            {t(TITLES[type])}
          </Button>
        ))
      )}
      {paymentMethodSheet}
      {shareSheet}
    </View>
  );
}

const styles = StyleSheet.create({
  buttons: { flexGrow: 1, justifyContent: 'flex-end', gap: 12, paddingTop: 24 },
  waiting: { height: 150 },
});
