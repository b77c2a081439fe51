import { forgotPasswordApi } from '@/api/endpoints/accounts';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useTranslation } from '@/localisation/useTranslation';
import { useNotificationToast } from '@/shell/toasts/useNotificationToast';
import { useAlert } from '@/ui/dialogs/useAlert';
import { CheckInbox } from '../mail/CheckInbox';

/** Registered in both the signed-out stack and the root stack. */
export function ForgotPasswordCheckEmailScreen({
  route,
}: {
  route: { params: { email: string } };
}) {
  const { t } = useTranslation();
  const { showAlert } = useAlert();
  const { showSuccess, showFailure } = useNotificationToast();
  const { email } = route.params;

  async function resend() {
    try {
      const isSent = await forgotPasswordApi(email);
      if (isSent) {
        showSuccess(t('toasts.account.send_password_reset', { mail: email }));
      } else {
        showAlert('dialog.network_error');
      }
      return isSent;
    } catch (error) {
      reportUnexpected(error);
      showFailure(t('toasts.error'));
      return false;
    }
  }

  return (
    <CheckInbox
      email={email}
      description={t('signed_out.verify.resend_password.body')}
      question={{ title: t('signed_out.verify.resend_password.title') }}
      onResend={resend}
    />
  );
}
