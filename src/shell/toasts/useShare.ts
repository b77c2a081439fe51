import { reportUnexpected } from '@/api/reportUnexpected';
import { useTranslation } from '@/localisation/useTranslation';
import { shareText } from '@/platform/links/share';
import { useNotificationToast } from './useNotificationToast';

/** Opens the share sheet. A browser without one copies the message, and a toast says so. */
export function useShare() {
  const { t } = useTranslation();
  const { showSuccess, showFailure } = useNotificationToast();
  return async (text: Parameters<typeof shareText>[0]) => {
    const outcome = await shareText(text).catch(reportUnexpected);
    if (outcome === 'copied') showSuccess(t('signed_in.share.link.copied'));
    if (!outcome) showFailure(t('toasts.error'));
    return outcome;
  };
}
