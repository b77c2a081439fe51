import { zodResolver } from '@hookform/resolvers/zod';
import { useForm } from 'react-hook-form';
import { useTranslation } from '@/localisation/useTranslation';
import { AmountFormPage } from '@/money/forms/AmountFormPage';
import { FormMessage } from '@/money/forms/FormMessage';
import { declineSinglePayableSchema } from '@/money/forms/schemas';
import { useFormProxy } from '@/money/forms/useFormProxy';
import { PayablePage } from '@/payables/parts/PayablePage';
import { useAppDispatch } from '@/state/hooks';
import { Button, ButtonVariant } from '@/ui/Button';
import { useAlert } from '@/ui/dialogs/useAlert';
import { useRequestFailureAlert } from '@/ui/dialogs/useRequestFailureAlert';
import { PayableDetailBlock } from '../parts/PayableDetailBlock';
import type { SingleScreenProps } from '../screenProps';
import { cancelSinglePayableThunk } from '../thunks';
import { useSinglePayableSync } from '../useSingleRecords';
import { PayerAvatars } from './PayerAvatars';

export function DeclineSinglePayableScreen({
  route: { params },
  navigation,
}: SingleScreenProps<'DeclineSinglePayable'>) {
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  const { showAlert } = useAlert();
  const showRequestFailure = useRequestFailureAlert();
  const { properties, page } = useSinglePayableSync(params);
  const { control, formState, handleSubmit } = useFormProxy({
    form: useForm({
      defaultValues: { message: '' },
      resolver: zodResolver(declineSinglePayableSchema),
    }),
  });

  const decline = (message?: string) =>
    dispatch(cancelSinglePayableThunk(params.singlePayableId, message)).then(
      () => navigation.replace('SinglePayableDetail', params),
      showRequestFailure,
    );
  const confirm = handleSubmit(({ message }) =>
    showAlert('dialog.decline_single_payable', () => decline(message), undefined, true),
  );

  if (!properties) return <PayablePage {...page} />;
  const { spr, sp, canPay, isOriginalPayer } = properties;
  return (
    <AmountFormPage
      isBusy={formState.isSubmitting}
      buttons={
        canPay &&
        isOriginalPayer && (
          <Button
            variant={ButtonVariant.Destructive}
            loading={formState.isSubmitting}
            onPress={confirm}
          >
            {t('signed_in.single_payment_request.decline_request')}
          </Button>
        )
      }
    >
      <PayableDetailBlock
        avatars={<PayerAvatars beneficiary={spr.beneficiaryParticipant} />}
        title={t('signed_in.single_payment_request.decline_beneficiary')}
        amount={sp.amount}
        isStruckThrough
        description={spr.description}
      />
      <FormMessage
        control={control}
        placeholder={t('signed_in.single_payment_request.add_message')}
      />
    </AmountFormPage>
  );
}
