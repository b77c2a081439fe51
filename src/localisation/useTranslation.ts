import { useTranslation as useI18next } from 'react-i18next';
import { exists, type Translate } from './i18n';

/** The texts of the app language. The functions change with it, so that screens draw anew. */
export function useTranslation() {
  const { t } = useI18next();

  return {
    t: t as Translate,
    exists,
    /** Messages of forms and the server are keys or finished texts. The latter stay as they are. */
    translateMessage: (message: string, values?: Record<string, string | number>) =>
      exists(message) ? t(message, values) : message,
  };
}
