import { zodResolver } from '@hookform/resolvers/zod';
import { useForm } from 'react-hook-form';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { AmountFormPage } from '@/money/forms/AmountFormPage';
import { FormMessage } from '@/money/forms/FormMessage';
import { singlePayableSchema } from '@/money/forms/schemas';
import { useFormProxy } from '@/money/forms/useFormProxy';
import { PayablePage } from '@/payables/parts/PayablePage';
import { PayableStatus } from '@/payables/parts/PayableStatus';
import { useEffectivePayment } from '@/payables/useEffectivePayment';
import { usePaymentMethodSheet } from '@/payments/usePaymentMethodSheet';
import type { PaymentReturn } from '@/shell/routing/screenParams';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useAppDispatch } from '@/state/hooks';
import { markStale } from '@/state/slices/localSync';
import { syncKeyForSinglePayables } from '@/state/sync/syncKeys';
import { Button, ButtonVariant } from '@/ui/Button';
import { SinglePayableAvatars } from '@/ui/pictures/SinglePayableAvatars';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { PayableDetailBlock } from '../parts/PayableDetailBlock';
import type { SinglePayableProperties } from '../rules';
import type { SingleScreenProps } from '../screenProps';
import { getSinglePayableThunk } from '../thunks';
import { useShareSingleRequest } from '../useShareSingleRequest';
import { useSinglePayableSync } from '../useSingleRecords';
import { payableHeading } from './payableHeading';

/** One person's part of a request. It is paid from here, and the payment returns here. */
export function SinglePayableDetailScreen({ route }: SingleScreenProps<'SinglePayableDetail'>) {
  const { properties, page } = useSinglePayableSync(route.params);
  if (!properties) return <PayablePage {...page} />;
  return (
    <SinglePayableOverview
      key={route.params.singlePayableId}
      payable={properties}
      link={route.params}
    />
  );
}

function SinglePayableOverview({
  payable,
  link,
}: {
  payable: SinglePayableProperties;
  link: PaymentReturn;
}) {
  const { spr, sp, status, originalPayerParticipant } = payable;
  const { singlePaymentRequestId } = spr;
  const { singlePayableId } = sp;
  const { t } = useTranslation();
  const { field } = useTheme().colors;
  const dispatch = useAppDispatch();
  const rootNavigation = useAppNavigation();
  const shareRequest = useShareSingleRequest();
  const { paymentMethodSheet, choosePaymentMethod } = usePaymentMethodSheet();
  const { control, formState, handleSubmit } = useFormProxy({
    form: useForm({ defaultValues: { message: '' }, resolver: zodResolver(singlePayableSchema) }),
  });

  const effectivePayment = useEffectivePayment(
    { id: singlePayableId, state: sp.state, effective_payment: sp.effectivePayment },
    link,
    () => {
      // A payment on an open request adds a row to the overview below this screen.
      dispatch(markStale(syncKeyForSinglePayables(singlePaymentRequestId)));
      return dispatch(getSinglePayableThunk(singlePayableId));
    },
  );

  const pay = handleSubmit(async ({ message }) => {
    const screen = await choosePaymentMethod();
    const params = { singlePaymentRequestId, singlePayableId, message };
    if (screen) rootNavigation.navigate('Payment', { screen, params });
  });

  const canPay = payable.canPay && !effectivePayment.isCovered;
  const canShare = payable.canShare && !effectivePayment.isCovered;
  const isLapsed = sp.isUnpaid && !payable.isActive;
  const { title, direction } = payableHeading(t, { ...payable, canPay });

  return (
    <AmountFormPage
      isBusy={formState.isSubmitting}
      buttons={
        (canPay || canShare) && (
          <Button
            variant={ButtonVariant.Secondary}
            loading={formState.isSubmitting || effectivePayment.isActivating}
            onPress={canPay ? pay : () => shareRequest(spr, sp.amount)}
          >
            {canPay
              ? t('signed_in.payments.choose_method')
              : t('signed_in.single_payment_request.share_requests')}
          </Button>
        )
      }
    >
      <PayableDetailBlock
        avatars={
          <SinglePayableAvatars
            direction={direction}
            beneficiaryParticipant={spr.beneficiaryParticipant}
            payerParticipant={originalPayerParticipant}
            grayscale={isLapsed}
          />
        }
        title={title}
        amount={sp.amount}
        isStruckThrough={sp.isDeclined}
        description={spr.description}
      />
      {canPay && (
        <FormMessage
          control={control}
          placeholder={t('signed_in.single_payment_request.add_message')}
        />
      )}
      {sp.payerMessage ? (
        <View style={[styles.message, { backgroundColor: field.normal.background }]}>
          <Text>{sp.payerMessage}</Text>
        </View>
      ) : null}
      <PayableStatus
        effectivePayment={effectivePayment}
        status={status}
        payableState={sp.state}
        amount={sp.amount}
        beneficiaryName={spr.beneficiaryName}
        originalPayerId={originalPayerParticipant?.user?.id}
        markedAsPaidAt={sp.isMarkedAsPaid ? sp.modifiedAt : undefined}
        declinedAt={sp.isDeclined ? sp.declinedAt : undefined}
      />
      {paymentMethodSheet}
    </AmountFormPage>
  );
}

const styles = StyleSheet.create({
  message: {
    minHeight: 48,
    justifyContent: 'center',
    paddingVertical: 12,
    paddingHorizontal: 16,
    borderRadius: 10,
  },
});
