import { isNetworkError } from '@/api/errors';
import { useRequest } from '@/api/useRequest';
import { useTranslation } from '@/localisation/useTranslation';
import { useAlert } from '@/ui/dialogs/useAlert';

/** What the check-your-inbox pages need to have the confirmation mail sent again. */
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
      // The app-wide handler tells about every other failure.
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
