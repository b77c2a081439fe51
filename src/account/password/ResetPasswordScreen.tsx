import { tId } from '@/api/configuration';
import { forgotPasswordApi } from '@/api/endpoints/accounts';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useTranslation } from '@/localisation/useTranslation';
import { FormPage } from '@/money/forms/FormPage';
import { FormText } from '@/money/forms/FormText';
import type { ScreenProps } from '@/shell/routing/screenParams';
import { useAppSelector } from '@/state/hooks';
import { Button, ButtonVariant } from '@/ui/Button';
import { useAlert } from '@/ui/dialogs/useAlert';

/** Sends a password reset email to a signed-in user who has forgotten their password. */
export function ResetPasswordScreen({ navigation }: ScreenProps<'ResetPassword'>) {
  const { t } = useTranslation();
  const { showAlert } = useAlert();
  const email = useAppSelector((state) => state.user.email);

  async function send() {
    if (!(await forgotPasswordApi(email).catch(reportUnexpected))) {
      showAlert('dialog.network_error');
      return;
    }
    if (!navigation.isFocused()) return;
    navigation.reset({
      index: 2,
      routes: [
        { name: 'SignedIn', params: { screen: 'Account' } },
        { name: 'LoginMethods' },
        { name: 'ForgotPasswordCheckEmail', params: { email } },
      ],
    });
  }

  return (
    <FormPage>
      <FormText>{t('signed_out.reset_password.description', { email })}</FormText>
      <Button variant={ButtonVariant.Primary} testID={tId('send-button')} onPress={send}>
        {t('general.send')}
      </Button>
    </FormPage>
  );
}
