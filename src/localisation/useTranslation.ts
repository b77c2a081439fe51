import { useTranslation as useI18next } from 'react-i18next';
import { exists, type Translate } from './i18n';

/** Translates into the app language. The functions change identity with it, causing a re-render. */
export function useTranslation() {
  const { t } = useI18next();

  return {
    t: t as Translate,
    exists,
    /** Translates a form or server message if it is a text key; otherwise returns it unchanged. */
    translateMessage: (message: string, values?: Record<string, string | number>) =>
      exists(message) ? t(message, values) : message,
  };
}
