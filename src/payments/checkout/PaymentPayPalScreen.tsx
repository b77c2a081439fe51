import { StyleSheet } from 'react-native';
import { FundingOptionStatus } from '@/api/entities/enumerations';
import { useTranslation } from '@/localisation/useTranslation';
import { onceInFront } from '@/shell/routing/onceInFront';
import { PaymentRoute } from '@/shell/routing/routes';
import type { InnerScreenProps, PaymentStackParams } from '@/shell/routing/screenParams';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useAppDispatch } from '@/state/hooks';
import { Button, ButtonVariant } from '@/ui/Button';
import { useAlert } from '@/ui/dialogs/useAlert';
import { Icon } from '@/ui/Icon';
import { PressableOpacity } from '@/ui/PressableOpacity';
import { useTheme } from '@/ui/theme/useTheme';
import { resetToPayPal } from '../resetToPaymentMethods';
import { type Payee, usePaymentDialog } from '../usePaymentDialog';
import { FundingSource } from './FundingSource';
import { PaymentPage, UnpreparedPaymentPage } from './PaymentPage';
import {
  PaymentAmountInfoView,
  PaymentBeneficiaryView,
  PaymentConversionView,
  PaymentFeesView,
  PaymentSection,
} from './PaymentViews';
import { showPaidPayableThunk } from './showPaidPayable';
import { useCheckout } from './useCheckout';
import { type PreparedPayment, usePayment } from './usePayment';

type Props = InnerScreenProps<PaymentStackParams, 'PayPal'>;

/** Pays from the user's connected PayPal account, without leaving the app. */
export function PaymentPayPalScreen(props: Props) {
  const root = useAppNavigation();
  const { showAlert } = useAlert();
  const { checkPaymentMethod } = usePaymentDialog();

  const close = () => onceInFront(root, root.goBack);
  const dialogs: Partial<Record<FundingOptionStatus, (payee: Payee) => unknown>> = {
    [FundingOptionStatus.PayerNoAccount]: () =>
      showAlert(
        'dialog.paypal_payer_no_account',
        () => root.replace('PayPal'),
        undefined,
        false,
        true,
        close,
      ),
    [FundingOptionStatus.BeneficiaryNoAccount]: (payee) => {
      close();
      return checkPaymentMethod(PaymentRoute.PayPal, payee, resetToPayPal);
    },
    [FundingOptionStatus.NoFundingOptionsPresent]: () =>
      showAlert('dialog.paypal_insufficient_balance', close, undefined, true, false),
  };

  const { info, refusal, ...preparation } = usePayment({
    params: props.route.params,
    method: 'paypal',
    onRefusal: (status, payee) => dialogs[status]?.(payee),
    onClose: close,
  });

  if (info) return <PaymentPayPalView {...props} info={info} />;
  if (refusal && refusal in dialogs) return <PaymentPage />;
  return <UnpreparedPaymentPage {...preparation} />;
}

function PaymentPayPalView({
  navigation,
  route: { params },
  info,
}: Props & { info: PreparedPayment }) {
  const { t } = useTranslation();
  const { border, label } = useTheme().colors;
  const dispatch = useAppDispatch();
  const root = useAppNavigation();
  const { payee, options } = info;
  const { funding_option: option } =
    options.find(({ funding_option }) => funding_option.id === params.fundingOptionId) ??
    options[0];

  const { isPaying, pay } = useCheckout({
    params,
    method: 'paypal',
    fundingOptionId: option.id,
    onCaptured: (captured) => dispatch(showPaidPayableThunk(root, params, captured)),
  });

  const chooseSource = () =>
    navigation.navigate('PayPalFundingOptionList', {
      selectedFundingOptionId: option.id,
      availableFundingOptionContainers: options,
    });

  return (
    <PaymentPage
      button={
        <Button variant={ButtonVariant.Secondary} loading={isPaying} onPress={pay}>
          {t('signed_in.payments.send_money_now')}
        </Button>
      }
    >
      <PaymentAmountInfoView amount={payee.amount} option={option} />
      <PaymentBeneficiaryView payee={payee} />
      <PaymentSection label="signed_in.payments.sending_with">
        <PressableOpacity
          disabled={isPaying}
          onPress={chooseSource}
          style={[styles.source, { borderColor: border.primary }]}
        >
          <FundingSource source={option.source} />
          <Icon name="chevronRight" color={label.secondary.foreground} />
        </PressableOpacity>
      </PaymentSection>
      <PaymentFeesView payee={payee} option={option} />
      <PaymentConversionView
        {...option.source.currency_conversion}
        explanation="signed_in.commitment.paypal_conversion_explanation"
      />
    </PaymentPage>
  );
}

const styles = StyleSheet.create({
  source: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 52,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
});
