import { DEFAULT_LANGUAGE_CODE } from '@/localisation/registry';
import type { LanguageEntry } from './definitions';

const NO_ENTRY: LanguageEntry = { uri: '#', translations: {} };

/** An advertisement's texts in the app's language, falling back to English. */
export const getLanguageEntry = (metadata: Record<string, LanguageEntry>, locale: string) =>
  parseI18n(parseLanguage(locale), metadata);

/** Definitions use lower-case language codes. */
const parseLanguage = (locale: string) => locale.toLowerCase();

/** Falls back from a regional code to its base language ("pt-br" to "pt"), then to English. */
function parseI18n(code: string, metadata: Record<string, LanguageEntry>): LanguageEntry {
  const candidates = [code, code.split('-')[0] ?? code, DEFAULT_LANGUAGE_CODE];
  const found = candidates.find((candidate) => Object.hasOwn(metadata, candidate));
  return { ...NO_ENTRY, ...(found && metadata[found]) };
}

/** Returns the text unchanged when the entry has no translation for it. */
export const parseChildren = ({ translations }: LanguageEntry, text: string) =>
  Object.hasOwn(translations, text) ? translations[text] : text;
