import type { Catalogue } from './keys';

type Language = {
  /** The language's own name, as the language list shows it. */
  name: string;
  /** Loads the catalogue when the language is chosen. English is always there. */
  load?: () => Promise<{ catalogue: Catalogue }>;
};

/** The languages of the app, in the order of the language list. public/index.html lists their tags too. */
const LANGUAGES = {
  ar: { name: 'العربية', load: () => import('./catalogues/ar') },
  cs: { name: 'čeština', load: () => import('./catalogues/cs') },
  da: { name: 'dansk', load: () => import('./catalogues/da') },
  de: { name: 'Deutsch', load: () => import('./catalogues/de') },
  el: { name: 'Ελληνικά', load: () => import('./catalogues/el') },
  en: { name: 'English' },
  es: { name: 'español', load: () => import('./catalogues/es') },
  fi: { name: 'suomi', load: () => import('./catalogues/fi') },
  fr: { name: 'français', load: () => import('./catalogues/fr') },
  hi: { name: 'हिन्दी', load: () => import('./catalogues/hi') },
  hu: { name: 'magyar', load: () => import('./catalogues/hu') },
  id: { name: 'Indonesia', load: () => import('./catalogues/id') },
  it: { name: 'italiano', load: () => import('./catalogues/it') },
  ja: { name: '日本語', load: () => import('./catalogues/ja') },
  ko: { name: '한국어', load: () => import('./catalogues/ko') },
  nb: { name: 'norsk bokmål', load: () => import('./catalogues/nb') },
  nl: { name: 'Nederlands', load: () => import('./catalogues/nl') },
  pl: { name: 'polski', load: () => import('./catalogues/pl') },
  'pt-BR': { name: 'português (Brasil)', load: () => import('./catalogues/pt-BR') },
  'pt-PT': { name: 'português europeu', load: () => import('./catalogues/pt-PT') },
  ro: { name: 'română', load: () => import('./catalogues/ro') },
  ru: { name: 'русский', load: () => import('./catalogues/ru') },
  sk: { name: 'slovenčina', load: () => import('./catalogues/sk') },
  sv: { name: 'svenska', load: () => import('./catalogues/sv') },
  th: { name: 'ไทย', load: () => import('./catalogues/th') },
  tr: { name: 'Türkçe', load: () => import('./catalogues/tr') },
  uk: { name: 'українська', load: () => import('./catalogues/uk') },
  vi: { name: 'Tiếng Việt', load: () => import('./catalogues/vi') },
  zh: { name: '中文', load: () => import('./catalogues/zh') },
  'zh-Hant': { name: '繁體中文', load: () => import('./catalogues/zh-Hant') },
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
