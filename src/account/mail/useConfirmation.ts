import { ApiError, isZelvantoError, ZelvantoError } from '@/api/errors';
import { reportUnexpected } from '@/api/reportUnexpected';
import { ignored } from '@/api/shape';
import { useRequest } from '@/api/useRequest';
import { useTranslation } from '@/localisation/useTranslation';
import { useAlert } from '@/ui/dialogs/useAlert';

/** The `CheckInbox` props for resending the confirmation email. */
export function useConfirmation(email: string) {
  const { t } = useTranslation();
  const { showError } = useAlert();
  const { put, lastAnswer } = useRequest();

  async function resendConfirmation() {
    let answer: unknown;
    try {
      answer = await put(ignored, '/confirmations', { confirmation: { email } });
    } catch (error) {
      reportUnexpected(error);
      // The app-wide error handler shows the server's messages and its outages.
      const isOutage = error instanceof ApiError && error.response.status >= 500;
      const isShown = isOutage || error instanceof ZelvantoError;
      if (!isShown) showError(t('toasts.api_error.zelvanto_unreachable'));
      return false;
    }
    const { ok } = lastAnswer();
    if (!ok && isZelvantoError(answer)) showError(answer.message);
    return ok;
  }

  const question = {
    title: t('signed_out.verify.resend.title'),
    message: t('signed_out.verify.resend.body'),
  };
  return { question, onResend: resendConfirmation };
}
