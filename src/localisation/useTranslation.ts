import { memoize } from 'es-toolkit/function';
import { useSyncExternalStore } from 'react';
import { exists, i18n, type Translate } from './i18n';

// All components share one object. A translator for each of them, as react-i18next makes it, would take
// a tenth of the time in which a list opens.
let translation = translationNow();
i18n.on('languageChanged', () => {
  translation = translationNow();
});

type Values = Record<string, string | number>;

/** The functions are new ones for each language, so that memoised texts are translated anew. */
function translationNow() {
  const translate: (key: string, values?: Values) => unknown = i18n.getFixedT(i18n.language);
  // i18next looks a text up anew each time.
  const plainText = memoize((key: string) => translate(key));
  const t = (key: string, values?: Values) => (values ? translate(key, values) : plainText(key));
  return {
    t: t as Translate,
    exists,
    /** Translates a form or server message if it is a text key; otherwise returns it unchanged. */
    translateMessage: (message: string, values?: Values) =>
      exists(message) ? i18n.t(message, values) : message,
    /** The language of the texts. It is not yet the chosen one while its catalogue loads. */
    language: i18n.resolvedLanguage,
  };
}

function subscribe(onChange: () => void) {
  i18n.on('languageChanged', onChange);
  return () => i18n.off('languageChanged', onChange);
}

/** Translates into the app language, and re-renders when it changes. */
export const useTranslation = () => useSyncExternalStore(subscribe, () => translation);
