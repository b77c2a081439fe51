import { BankType } from '@/api/entities/banks';
import { FundingOptionStatus } from '@/api/entities/enumerations';
import { useTranslation } from '@/localisation/useTranslation';
import { hasMovedMoney } from '@/payables/effectivePayment';
import { leaveApp } from '@/platform/links/leaveApp';
import type { PaymentMethodRoute } from '@/shell/routing/routes';
import type {
  InnerScreenProps,
  PaymentParams,
  PaymentStackParams,
} from '@/shell/routing/screenParams';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useFailureToast } from '@/shell/toasts/useFailureToast';
import { useAppDispatch } from '@/state/hooks';
import { Button, ButtonVariant } from '@/ui/Button';
import { usePaymentDialog } from '../usePaymentDialog';
import { PaymentPage, UnpreparedPaymentPage } from './PaymentPage';
import { PaymentAmountInfoView, PaymentBeneficiaryView, PaymentFeesView } from './PaymentViews';
import { showPaidPayableThunk } from './showPaidPayable';
import { useCheckout } from './useCheckout';
import { type PreparedPayment, usePayment } from './usePayment';

type BankRoute = Exclude<PaymentMethodRoute, 'PayPal'>;
type Props = Pick<InnerScreenProps<PaymentStackParams, BankRoute>, 'route'>;

const METHODS: Record<BankRoute, BankType> = {
  Ideal: BankType.IDEAL,
  Bancontact: BankType.BANCONTACT,
};

/** Pays by bank. The result comes back later, by a link from the bank's page. */
export function BankPaymentScreen({ route: { name, params } }: Props) {
  const method = METHODS[name];
  const root = useAppNavigation();
  const { showBeneficiaryNoPaymentMethodsDialog } = usePaymentDialog();

  function close() {
    // Going back from a screen that is closed already would close the one under it.
    if (root.isFocused() && root.canGoBack()) root.goBack();
  }

  const { info, ...preparation } = usePayment({
    params,
    method,
    onRefusal: async (status, payee) => {
      if (status !== FundingOptionStatus.BeneficiaryNoAccount) return;
      await showBeneficiaryNoPaymentMethodsDialog(payee, 'bank');
      close();
    },
    onClose: close,
  });

  if (!info) return <UnpreparedPaymentPage {...preparation} />;
  return <BankPayment params={params} method={method} info={info} onClose={close} />;
}

type BankPaymentProps = {
  params: PaymentParams;
  method: BankType;
  info: PreparedPayment;
  onClose: () => void;
};

function BankPayment({ params, method, info, onClose }: BankPaymentProps) {
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  const root = useAppNavigation();
  const showError = useFailureToast();
  const { payee, beneficiaryAccount, options } = info;
  const option = options[0].funding_option;

  const { isPaying, pay } = useCheckout({
    params,
    method,
    fundingOptionId: option.id,
    onCaptured: async (captured) => {
      const { payment } = captured;
      // An earlier payment turned out to be under way.
      if (hasMovedMoney(payment)) return dispatch(showPaidPayableThunk(root, params, captured));
      await leaveApp(payment.payment_url ?? '').catch(showError);
      onClose();
    },
  });

  return (
    <PaymentPage
      button={
        <Button variant={ButtonVariant.Primary} loading={isPaying} onPress={pay}>
          {t('signed_in.payments.your_bank')}
        </Button>
      }
    >
      <PaymentAmountInfoView amount={payee.amount} option={option} />
      <PaymentBeneficiaryView payee={payee} account={beneficiaryAccount} />
      <PaymentFeesView payee={payee} option={option} />
    </PaymentPage>
  );
}
