/*
 * Picks the PDF report that fits the app's language and opens it in the in-app browser.
 */
import type { ListSettlement } from '@/api/records/balances';
import { i18n } from '@/localisation/i18n';
import { useTranslation } from '@/localisation/useTranslation';
import { openWebPage } from '@/platform/links/inAppBrowser';
import { useNotificationToast } from '@/shell/toasts/useNotificationToast';

/** Reports exist in Dutch and English. A missing one is not replaced by the other. */
export const reportUrl = ({ settle }: ListSettlement, locale: string) =>
  settle.reports.pdf[locale.includes('nl') ? 'nl' : 'en'];

/**
 * Returns a handler that reads the language when pressed, so a change of language needs no new
 * render. A settlement not loaded yet, a missing report and a browser that fails to open all end
 * in the same toast.
 */
export function useOpenReport(settlement: ListSettlement | undefined) {
  const { t } = useTranslation();
  const { showFailure } = useNotificationToast();
  const fail = () => showFailure(t('toasts.api_error.generic_error'));
  return () => {
    const url = settlement && reportUrl(settlement, i18n.language);
    if (url) openWebPage(url).catch(fail);
    else fail();
  };
}
