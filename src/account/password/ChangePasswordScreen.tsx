import { zodResolver } from '@hookform/resolvers/zod';
import { useForm } from 'react-hook-form';
import { tId } from '@/api/configuration';
import { useTranslation } from '@/localisation/useTranslation';
import { FormPage } from '@/money/forms/FormPage';
import { FormText } from '@/money/forms/FormText';
import { onTouched } from '@/money/forms/onTouched';
import { changePasswordSchema } from '@/money/forms/schemas';
import { useFormProxy } from '@/money/forms/useFormProxy';
import { analytics } from '@/platform/services/analytics';
import { useSaveButton } from '@/shell/headers/useSaveButton';
import type { ScreenProps } from '@/shell/routing/screenParams';
import { useFormFailureToast } from '@/shell/toasts/useFormFailureToast';
import { useNotificationToast } from '@/shell/toasts/useNotificationToast';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { TextLink } from '@/ui/TextLink';
import { changePasswordThunk } from '../thunks';
import { PasswordInput } from './PasswordInput';

export function ChangePasswordScreen({ navigation }: ScreenProps<'ChangePassword'>) {
  const { t } = useTranslation();
  const { showSuccess } = useNotificationToast();
  const dispatch = useAppDispatch();
  const userId = useAppSelector((state) => state.user.id);
  const { control, formState, handleSubmit } = useFormProxy({
    form: useForm({
      defaultValues: { oldPassword: '', password: '' },
      resolver: zodResolver(changePasswordSchema),
      ...onTouched,
    }),
    mapper: { old_password: 'oldPassword' },
    onError: useFormFailureToast(),
  });

  const save = handleSubmit(async ({ oldPassword, password }) => {
    await dispatch(changePasswordThunk(userId, oldPassword, password));
    analytics.logEvent('account_password_change', { verification_method: 'password' });
    showSuccess(t('toasts.account.change_password'));
    if (navigation.isFocused()) navigation.goBack();
  });
  useSaveButton(formState, save);

  return (
    <FormPage>
      <PasswordInput
        control={control}
        name="oldPassword"
        eye="state"
        placeholder={t('signed_in.change_password.input_placeholders.current_password')}
        autoComplete="current-password"
        textContentType="password"
        passwordRules="minlength: 1;"
        removeAllWhiteSpace
      />
      <PasswordInput
        control={control}
        name="password"
        eye="state"
        placeholder={t('signed_in.change_password.input_placeholders.new_password')}
        isNew
        removeAllWhiteSpace
        onSubmitEditing={save}
      />
      <FormText>{t('signed_in.change_password.body')}</FormText>
      <TextLink
        testID={tId('forget-password')}
        onPress={() => navigation.navigate('ResetPassword')}
      >
        {t('signed_out.login.forgot_password')}
      </TextLink>
    </FormPage>
  );
}
