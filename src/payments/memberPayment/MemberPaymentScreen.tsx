import { useEffect } from 'react';
import { Keyboard } from 'react-native';
import { DEFAULT_CURRENCY } from '@/api/limits';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useTranslation } from '@/localisation/useTranslation';
import { findByIsoOrDefault } from '@/money/currencies/currency';
import { AmountFormPage } from '@/money/forms/AmountFormPage';
import { getSettleSuggestionsForMember } from '@/settlement/selectors';
import { useCancelButton } from '@/shell/headers/useCancelButton';
import {
  type InnerScreenProps,
  type MemberProfileParams,
  MemberSet,
} from '@/shell/routing/screenParams';
import { useFailureToast } from '@/shell/toasts/useFailureToast';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { exchangeRateSelector, getExchangeRateThunk } from '@/transactions/exchangeRates';
import { Button, ButtonVariant } from '@/ui/Button';
import { Loader } from '@/ui/Loader';
import { Page, PageVariant } from '@/ui/Page';
import { PaymentFields } from '../form/PaymentFields';
import { type PaymentForm, usePaymentForm } from '../form/usePaymentForm';
import { balanceChangeOf, toFormCurrency } from './amounts';
import { BalanceBox } from './BalanceBox';
import { MemberField } from './MemberField';
import { type MemberPayment, useMemberPayment } from './useMemberPayment';
import { useMemberPaymentActions } from './useMemberPaymentActions';

type Props = InnerScreenProps<MemberProfileParams, 'CreatePayment' | 'CreatePaymentRequest'>;

/** Pays a member or, as the route "CreatePaymentRequest", asks one for money. */
export function MemberPaymentScreen({ navigation, route }: Props) {
  const { listId, memberId } = route.params;
  const showError = useFailureToast();
  const payment = useMemberPayment(listId, memberId, (error) => {
    showError(error);
    navigation.goBack();
  });
  // The form lives here, so that it keeps what was typed while a picked member is fetched.
  const { currency: chosen } = route.params;
  const form = usePaymentForm(chosen ?? payment?.list.currency ?? DEFAULT_CURRENCY, !chosen);

  if (!payment) {
    return (
      <Page variant={PageVariant.Secondary}>
        <Loader />
      </Page>
    );
  }
  return <MemberPaymentForm navigation={navigation} route={route} payment={payment} form={form} />;
}

function MemberPaymentForm({
  navigation,
  route,
  payment,
  form,
}: Props & { payment: MemberPayment; form: PaymentForm }) {
  const { list, other } = payment;
  const { enableMemberPicker = false } = route.params;
  const isRequest = route.name === 'CreatePaymentRequest';
  const { t } = useTranslation();
  const conversion = useConversion(form.currency, list.currency);
  const suggested = useAppSelector(
    (state) => getSettleSuggestionsForMember(state, list.id, state.user.id, other.id)[0]?.amount,
  );
  const actions = useMemberPaymentActions(form, payment, isRequest);
  useCancelButton(!actions.isSending);

  const change = balanceChangeOf(form.fractional, conversion);
  const isBusy = form.formState.isSubmitting || actions.isChecking;
  const buttonState = { disabled: !form.isValid, loading: isBusy };

  function pickMember() {
    Keyboard.dismiss();
    navigation.navigate('ChooseActiveListMember', {
      listId: list.id,
      backRoute: route.name,
      memberSet: isRequest ? MemberSet.PaymentRequest : MemberSet.Payment,
      selectedMemberId: other.id,
    });
  }

  const pickCurrency = () =>
    navigation.navigate('ChooseCreatePaymentCurrency', {
      currency: form.currency,
      backRoute: route.name,
    });

  const buttons = (
    <>
      {isRequest ? (
        <Button variant={ButtonVariant.Secondary} onPress={actions.request} {...buttonState}>
          {t(`signed_in.payment_request.${other.user_id ? 'send_request' : 'request_button'}`)}
        </Button>
      ) : (
        <Button variant={ButtonVariant.Primary} onPress={actions.pay} {...buttonState}>
          {t('signed_in.payment.pay_button')}
        </Button>
      )}
      <Button variant={ButtonVariant.Tertiary} onPress={actions.markAsPaid} {...buttonState}>
        {t('signed_in.payment.register_payment_button')}
      </Button>
    </>
  );

  return (
    <>
      <AmountFormPage isBusy={isBusy} buttons={buttons}>
        <MemberField
          label={
            isRequest
              ? t('signed_in.payment_request.request_from_label')
              : t('signed_in.payment.pay_to_label')
          }
          member={other}
          disabled={!enableMemberPicker}
          onPress={pickMember}
        />
        <PaymentFields
          // Another member's suggested amount replaces a typed one.
          key={other.id}
          form={form}
          prefill={
            enableMemberPicker && suggested?.currency === list.currency
              ? toFormCurrency(suggested.fractional, conversion)
              : undefined
          }
          onPressCurrency={pickCurrency}
        >
          <BalanceBox listId={list.id} memberId={other.id} paid={isRequest ? -change : change} />
        </PaymentFields>
      </AmountFormPage>
      {actions.paymentMethodSheet}
    </>
  );
}

/** With the stored rate, which is refreshed in the background. */
function useConversion(source: string, target: string) {
  const dispatch = useAppDispatch();
  useEffect(() => {
    dispatch(getExchangeRateThunk(source, target)).catch(reportUnexpected);
  }, [dispatch, source, target]);
  return {
    source: findByIsoOrDefault(source),
    target: findByIsoOrDefault(target),
    rate: useAppSelector((state) => exchangeRateSelector(state, source, target)),
  };
}
