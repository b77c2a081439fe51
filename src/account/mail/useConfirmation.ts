import { isNetworkError } from '@/api/errors';
import { useRequest } from '@/api/useRequest';
import { useTranslation } from '@/localisation/useTranslation';
import { useAlert } from '@/ui/dialogs/useAlert';

/** The `CheckInbox` props for resending the confirmation email. */
export function useConfirmation(email: string) {
  const { t } = useTranslation();
  const { showError } = useAlert();
  const { put, lastAnswer } = useRequest();

  async function resendConfirmation() {
    try {
      const answer = await put<{ message?: string }>('/confirmations', { confirmation: { email } });
      if (!lastAnswer().ok && answer?.message) showError(answer.message);
      return lastAnswer().ok;
    } catch (error) {
      // The app-wide error handler shows all other errors.
      if (isNetworkError(error)) showError(t('toasts.api_error.zelvanto_unreachable'));
      return false;
    }
  }

  const question = {
    title: t('signed_out.verify.resend.title'),
    message: t('signed_out.verify.resend.body'),
  };
  return { question, onResend: resendConfirmation };
}
