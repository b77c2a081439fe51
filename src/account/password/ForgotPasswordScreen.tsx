import { zodResolver } from '@hookform/resolvers/zod';
import { useForm } from 'react-hook-form';
import { Keyboard, StyleSheet } from 'react-native';
import { tId } from '@/api/configuration';
import { forgotPasswordApi } from '@/api/endpoints/accounts';
import { EmailStatus } from '@/api/entities/enumerations';
import { useTranslation } from '@/localisation/useTranslation';
import { EmailInput } from '@/money/forms/EmailInput';
import { FormPage } from '@/money/forms/FormPage';
import { FormText } from '@/money/forms/FormText';
import { forgotPasswordSchema } from '@/money/forms/schemas';
import { useFormProxy } from '@/money/forms/useFormProxy';
import { hasNumberPad } from '@/platform/input/numberPad';
import type { InnerScreenProps, SignedOutParams } from '@/shell/routing/screenParams';
import { useFormFailureToast } from '@/shell/toasts/useFormFailureToast';
import { useAppDispatch } from '@/state/hooks';
import { updateAppSettings } from '@/state/slices/appSettings';
import { Button, ButtonVariant } from '@/ui/Button';
import { useAlert } from '@/ui/dialogs/useAlert';
import { emailStatusThunk } from '../thunks';

const REFUSALS = {
  [EmailStatus.AccountBlocked]: 'errors.account_blocked',
  [EmailStatus.AccountUnknown]: 'errors.email_not_found',
} as const;

export function ForgotPasswordScreen({
  navigation,
}: InnerScreenProps<SignedOutParams, 'ForgotPassword'>) {
  const { t } = useTranslation();
  const { showAlert } = useAlert();
  const dispatch = useAppDispatch();
  const form = useForm({
    defaultValues: { email: '' },
    resolver: zodResolver(forgotPasswordSchema),
  });
  const { control, formState, handleSubmit } = useFormProxy({
    form,
    onError: useFormFailureToast(),
  });

  const send = handleSubmit(async ({ email }) => {
    const status = await dispatch(emailStatusThunk(email));
    if (status === EmailStatus.AccountBlocked || status === EmailStatus.AccountUnknown) {
      return form.setError('email', { message: REFUSALS[status] }, { shouldFocus: true });
    }
    if (hasNumberPad()) Keyboard.dismiss();
    if (await forgotPasswordApi(email)) {
      // The mailed link ends on the login form, which offers this address.
      dispatch(updateAppSettings({ lastLoginEmail: email }));
      // After going back during the request, this would replace the login screen.
      if (navigation.isFocused()) navigation.replace('ForgotPasswordCheckEmail', { email });
    } else {
      showAlert('dialog.network_error');
    }
  });

  return (
    <FormPage>
      <FormText>{t('signed_out.forgot_password.description')}</FormText>
      <EmailInput
        control={control}
        name="email"
        testID={tId('email')}
        returnKeyType="done"
        onSubmitEditing={send}
      />
      <Button
        variant={ButtonVariant.Primary}
        testID={tId('send-button')}
        loading={formState.isSubmitting}
        onPress={send}
        style={styles.submit}
      >
        {t('general.send')}
      </Button>
    </FormPage>
  );
}

const styles = StyleSheet.create({ submit: { marginTop: 12 } });
