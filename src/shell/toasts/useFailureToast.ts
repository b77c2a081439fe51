import { SignedOutError, ZelvantoError } from '@/api/errors';
import { reportUnexpected } from '@/api/reportUnexpected';
import { failureKey } from '@/localisation/failureKey';
import { useTranslation } from '@/localisation/useTranslation';
import { useNotificationToast } from './useNotificationToast';

/** Shows why an action failed: the server's message, or a text for the kind of failure. */
export function useFailureToast() {
  const { t } = useTranslation();
  const { showFailure } = useNotificationToast();
  return (error: unknown): undefined => {
    reportUnexpected(error);
    if (error instanceof SignedOutError) return;
    showFailure(error instanceof ZelvantoError ? error.message : t(failureKey(error)));
  };
}
