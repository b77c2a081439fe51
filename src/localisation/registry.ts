import type { Catalogue } from './keys';

type Language = {
  /** The language's own name, as the language list shows it. */
  name: string;
  /**
   * Loads the catalogue when the language is chosen, such as `() => import('./catalogues/nl')`. A
   * language without it falls back to English.
   */
  load?: () => Promise<{ catalogue: Catalogue }>;
};

/** The languages of the app, in the order of the language list. */
const LANGUAGES = {
  ar: { name: 'العربية' },
  cs: { name: 'čeština' },
  da: { name: 'dansk' },
  de: { name: 'Deutsch' },
  el: { name: 'Ελληνικά' },
  en: { name: 'English' },
  es: { name: 'español' },
  fi: { name: 'suomi' },
  fr: { name: 'français' },
  hi: { name: 'हिन्दी' },
  hu: { name: 'magyar' },
  id: { name: 'Indonesia' },
  it: { name: 'italiano' },
  ja: { name: '日本語' },
  ko: { name: '한국어' },
  nb: { name: 'norsk bokmål' },
  nl: { name: 'Nederlands' },
  pl: { name: 'polski' },
  'pt-BR': { name: 'português (Brasil)' },
  'pt-PT': { name: 'português europeu' },
  ro: { name: 'română' },
  ru: { name: 'русский' },
  sk: { name: 'slovenčina' },
  sv: { name: 'svenska' },
  th: { name: 'ไทย' },
  tr: { name: 'Türkçe' },
  uk: { name: 'українська' },
  vi: { name: 'Tiếng Việt' },
  zh: { name: '中文' },
  'zh-Hant': { name: '繁體中文' },
} satisfies Record<string, Language>;

export type LanguageTag = keyof typeof LANGUAGES;

export const RESOURCES: Record<LanguageTag, Language> = LANGUAGES;

export const IETF_LANGUAGE_TAGS = Object.keys(RESOURCES) as LanguageTag[];

export const DEFAULT_LANGUAGE_CODE = 'en';
export const DEFAULT_COUNTRY_CODE = 'GB';
// Matches no language, so without a tag from the device only its language and country are used.
export const DEFAULT_LANGUAGE_TAG = 'en_GB';

const isLanguageTag = (tag: string): tag is LanguageTag => Object.hasOwn(RESOURCES, tag);

/** The app language that best matches a device's locale. */
export function getIETFLanguageTag(
  languageTag: string,
  languageCode: string,
  countryCode: string,
  scriptCode: string,
): LanguageTag {
  const subtags = languageTag.split('-');
  const candidates = [
    `${languageCode}-${scriptCode}`,
    ...subtags.map((_, dropped) => subtags.slice(0, subtags.length - dropped).join('-')),
    `${languageCode}-${countryCode}`,
    languageCode,
  ];
  return candidates.find(isLanguageTag) ?? DEFAULT_LANGUAGE_CODE;
}
