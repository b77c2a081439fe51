import { createInstance } from 'i18next';
import { loadLater } from '@/platform/lifecycle/laterCode';
import { catalogue } from './catalogues/en';
import { isolate } from './isolate';
import type { TextKey, TextOf, ValuesArgument } from './keys';
import { DEFAULT_LANGUAGE_CODE, IETF_LANGUAGE_TAGS, type LanguageTag, RESOURCES } from './registry';

export const i18n = createInstance();

i18n.init({
  resources: { [DEFAULT_LANGUAGE_CODE]: { translation: catalogue } },
  fallbackLng: DEFAULT_LANGUAGE_CODE,
  supportedLngs: IETF_LANGUAGE_TAGS,
  load: 'currentOnly',
  initAsync: false,
  // Catalogues are flat: a "." or ":" in a message must not be read as a separator.
  keySeparator: false,
  nsSeparator: false,
  returnObjects: true,
  interpolation: { escape: (value: string) => isolate(value, i18n.language) },
});

export type Translate = <Key extends TextKey>(
  key: Key,
  ...values: ValuesArgument<Key>
) => TextOf<Key>;

/** For code outside components. Components use `useTranslation`, which re-renders on a change. */
export const translate = i18n.t as Translate;

export const exists = (message: string) => Object.hasOwn(catalogue, message);

let wanted: LanguageTag = DEFAULT_LANGUAGE_CODE;

/** Loads a language's catalogue, then switches to it. Of concurrent calls the last one wins. */
export async function changeLanguage(language: LanguageTag) {
  wanted = language;
  const { load } = RESOURCES[language];
  if (load) {
    const { catalogue: texts } = await loadLater(load);
    i18n.addResourceBundle(language, 'translation', texts);
  }
  if (language === wanted) await i18n.changeLanguage(language);
}
