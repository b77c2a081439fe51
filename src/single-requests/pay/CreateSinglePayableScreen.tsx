import { zodResolver } from '@hookform/resolvers/zod';
import { useState } from 'react';
import { useForm } from 'react-hook-form';
import { useTranslation } from '@/localisation/useTranslation';
import { AmountFormPage } from '@/money/forms/AmountFormPage';
import { FormFractional } from '@/money/forms/FormFractional';
import { FormMessage } from '@/money/forms/FormMessage';
import { createSinglePayableSchema } from '@/money/forms/schemas';
import { useFormProxy } from '@/money/forms/useFormProxy';
import { PayablePage } from '@/payables/parts/PayablePage';
import { usePaymentMethodSheet } from '@/payments/usePaymentMethodSheet';
import { usePaymentOpening } from '@/payments/usePaymentOpening';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useAppSelector } from '@/state/hooks';
import { useNow } from '@/state/useNow';
import { Button, ButtonVariant } from '@/ui/Button';
import { PayableDetailBlock } from '../parts/PayableDetailBlock';
import { type SinglePaymentRequestProperties, singlePaymentRequestProperties } from '../rules';
import type { SingleScreenProps } from '../screenProps';
import { useSinglePaymentRequestItemContainerSync } from '../useSingleRecords';
import { PayerAvatars } from './PayerAvatars';

/** Starts a payment on an open request. The payment stack creates its payable. */
export function CreateSinglePayableScreen({
  route,
  navigation,
}: SingleScreenProps<'CreateSinglePayable'>) {
  const { singlePaymentRequestId } = route.params;
  const { request, page } = useSinglePaymentRequestItemContainerSync(singlePaymentRequestId);
  const userId = useAppSelector(({ user }) => user.id);
  const now = useNow();

  if (!request) return <PayablePage {...page} />;
  return (
    <CreateSinglePayableOverview
      request={singlePaymentRequestProperties(request, userId, now)}
      onLeave={navigation.goBack}
    />
  );
}

type OverviewProps = { request: SinglePaymentRequestProperties; onLeave: () => void };

function CreateSinglePayableOverview({ request, onLeave }: OverviewProps) {
  const { singlePaymentRequestId, beneficiaryName, currency } = request;
  const { t } = useTranslation();
  const rootNavigation = useAppNavigation();
  const { paymentMethodSheet, choosePaymentMethod } = usePaymentMethodSheet();
  const [fractional, setFractional] = useState(request.amount?.fractional);
  const amount = { fractional, currency };
  const opening = usePaymentOpening();
  const { control, formState, handleSubmit } = useFormProxy({
    form: useForm({
      defaultValues: { amount, message: '' },
      resolver: zodResolver(createSinglePayableSchema),
    }),
  });

  const pay = handleSubmit(async (values) => {
    const screen = await choosePaymentMethod();
    if (!screen) return;
    onLeave();
    const params = { singlePaymentRequestId, ...values, ...opening };
    rootNavigation.navigate('Payment', { screen, params });
  });

  return (
    <AmountFormPage
      isBusy={formState.isSubmitting}
      buttons={
        <Button
          variant={ButtonVariant.Secondary}
          disabled={!fractional}
          loading={formState.isSubmitting}
          onPress={pay}
        >
          {t('signed_in.payments.choose_method')}
        </Button>
      }
    >
      <PayableDetailBlock
        avatars={<PayerAvatars beneficiary={request.beneficiaryParticipant} />}
        title={t('signed_in.single_payment_request.pay_beneficiary', { beneficiaryName })}
        amount={request.amount}
        description={request.description}
      />
      {request.isOpen && request.isVariableAmount && (
        <FormFractional control={control} amount={amount} onChangeFractional={setFractional} />
      )}
      <FormMessage
        control={control}
        placeholder={t('signed_in.single_payment_request.add_message')}
      />
      {paymentMethodSheet}
    </AmountFormPage>
  );
}
