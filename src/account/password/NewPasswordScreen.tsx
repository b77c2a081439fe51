import { StackActions } from '@react-navigation/native';
import { useTranslation } from '@/localisation/useTranslation';
import { FormPage } from '@/money/forms/FormPage';
import { FormText } from '@/money/forms/FormText';
import { useSaveButton } from '@/shell/headers/useSaveButton';
import { leaveBy } from '@/shell/routing/navigationRef';
import type { ScreenProps } from '@/shell/routing/screenParams';
import { PasswordInput } from './PasswordInput';
import { useNewPassword } from './useNewPassword';

/** Opened by the password reset link when the user is signed in. */
export function NewPasswordScreen({ route }: ScreenProps<'NewPassword'>) {
  const { t } = useTranslation();
  // The link can be for another account, so this doesn't lead to a screen that names the user's own.
  const { control, formState, save } = useNewPassword(route.params.validationToken, () =>
    leaveBy(StackActions.popTo('SignedIn', { screen: 'List' })),
  );
  useSaveButton(formState, save);
  return (
    <FormPage>
      <PasswordInput
        control={control}
        name="password"
        eye="state"
        placeholder={t('signed_in.change_password.input_placeholders.new_password')}
        isNew
        removeAllWhiteSpace
        onSubmitEditing={save}
      />
      <FormText>{t('signed_out.register.new_password_description')}</FormText>
    </FormPage>
  );
}
