import { ApiError, NetworkError, ZelvantoError } from '@/api/errors';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useTranslation } from '@/localisation/useTranslation';
import { useNotificationToast } from './useNotificationToast';

/** Shows why an action failed: the server's message, "no connection" or a general apology. */
export function useFailureToast() {
  const { t } = useTranslation();
  const { showFailure } = useNotificationToast();
  return (error: unknown): undefined => {
    reportUnexpected(error);
    if (error instanceof ZelvantoError) showFailure(error.message);
    else if (error instanceof ApiError || error instanceof NetworkError) {
      showFailure(t('toasts.api_error.zelvanto_unreachable'));
    } else showFailure(t('toasts.api_error.generic_error'));
  };
}
