import { zodResolver } from '@hookform/resolvers/zod';
import { useForm } from 'react-hook-form';
import { useTranslation } from '@/localisation/useTranslation';
import { EmailInput } from '@/money/forms/EmailInput';
import { FormPage } from '@/money/forms/FormPage';
import { FormText } from '@/money/forms/FormText';
import { onTouched } from '@/money/forms/onTouched';
import { useFormProxy } from '@/money/forms/useFormProxy';
import { analytics } from '@/platform/services/analytics';
import { useSaveButton } from '@/shell/headers/useSaveButton';
import type { ScreenProps } from '@/shell/routing/screenParams';
import { useFormFailureToast } from '@/shell/toasts/useFormFailureToast';
import { useAppSelector } from '@/state/hooks';
import { useAlert } from '@/ui/dialogs/useAlert';
import { PasswordInput } from '../password/PasswordInput';
import { useUser } from '../useUser';
import { changeEmailSchema } from './changeEmailSchema';

export function ChangeEmailScreen({ navigation }: ScreenProps<'ChangeEmail'>) {
  const { t } = useTranslation();
  const { showAlert } = useAlert();
  const user = useAppSelector((state) => state.user);
  const { updateEmail } = useUser();
  const { control, formState, handleSubmit } = useFormProxy({
    form: useForm({
      defaultValues: { email: '', password: '' },
      resolver: zodResolver(changeEmailSchema),
      ...onTouched,
    }),
    mapper: { old_password: 'password' },
    onError: useFormFailureToast(),
  });

  const save = handleSubmit(async ({ email, password }) => {
    await updateEmail(user.id, password, email);
    analytics.logEvent('account_email_change_request', { account_creation_date: user.created_at });
    showAlert('dialog.change_email_send', undefined, { email }, false, false).then(() => {
      if (navigation.isFocused()) navigation.goBack();
    });
  });
  useSaveButton(formState, save);

  return (
    <FormPage>
      <EmailInput
        control={control}
        name="email"
        placeholder={t('signed_in.change_email.input_placeholders.new_email')}
        returnKeyType="next"
      />
      <PasswordInput
        control={control}
        name="password"
        eye="action"
        placeholder={t('signed_in.change_password.input_placeholders.current_password')}
        autoComplete="off"
        removeAllWhiteSpace
        onSubmitEditing={save}
      />
      <FormText>{t('signed_in.change_email.body')}</FormText>
    </FormPage>
  );
}
