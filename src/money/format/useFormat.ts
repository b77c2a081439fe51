import { i18n, type Translate } from '@/localisation/i18n';
import { useTranslation } from '@/localisation/useTranslation';
import { findByIso } from '../currencies/currency';
import { amountFormats } from './amounts';
import { formatPaymentStatusColor, formatTextColor } from './colors';
import { dateFormats } from './dates';
import { nameFormats } from './names';

export const createFormat = (locale: string, t: Translate) => ({
  ...amountFormats(locale, t),
  ...dateFormats(locale, t),
  ...nameFormats(locale, t),
  findByIso,
  formatTextColor,
  formatPaymentStatusColor,
});

/** Formats amounts, dates and names in the app language. */
export function useFormat() {
  const { t } = useTranslation();
  return createFormat(i18n.language, t);
}
