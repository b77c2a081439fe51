import { useTranslation as useI18next } from 'react-i18next';
import { exists, i18n, type Translate } from './i18n';

/** The texts of the app language. `t` changes with the language, so that screens redraw. */
export function useTranslation() {
  const { t } = useI18next(undefined, { i18n, useSuspense: false });
  return { t: t as Translate, exists };
}
