import { forgotPasswordApi } from '@/api/endpoints/accounts';
import { useTranslation } from '@/localisation/useTranslation';
import { NotificationStyle } from '@/shell/toasts/notification';
import { useNotificationToast } from '@/shell/toasts/useNotificationToast';
import { useAlert } from '@/ui/dialogs/useAlert';
import { CheckInbox } from '../mail/CheckInbox';

/** Stands in the signed-out stack and on the root stack. */
export function ForgotPasswordCheckEmailScreen({
  route,
}: {
  route: { params: { email: string } };
}) {
  const { t } = useTranslation();
  const { showAlert } = useAlert();
  const { showNotification } = useNotificationToast();
  const { email } = route.params;

  async function resend() {
    try {
      const isSent = await forgotPasswordApi(email);
      if (isSent) {
        const body = t('toasts.account.send_password_reset', { mail: email });
        showNotification({ style: NotificationStyle.success, body });
      } else {
        showAlert('dialog.network_error');
      }
      return isSent;
    } catch {
      showNotification({ style: NotificationStyle.fail, body: t('toasts.error') });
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
