import { DEFAULT_LANGUAGE_CODE } from '@/localisation/registry';
import type { LanguageEntry } from './definitions';

const NO_ENTRY: LanguageEntry = { uri: '#', translations: {} };

/** What an advertisement says in the language of the app, else in English. */
export const getLanguageEntry = (metadata: Record<string, LanguageEntry>, locale: string) =>
  parseI18n(parseLanguage(locale), metadata);

/** Definitions name their languages in lower case. */
const parseLanguage = (locale: string) => locale.toLowerCase();

/** Brazilians can read what is there for all who speak Portuguese. */
function parseI18n(code: string, metadata: Record<string, LanguageEntry>): LanguageEntry {
  const candidates = [code, code.split('-')[0] ?? code, DEFAULT_LANGUAGE_CODE];
  const found = candidates.find((candidate) => Object.hasOwn(metadata, candidate));
  return { ...NO_ENTRY, ...(found && metadata[found]) };
}

/** Texts that the entry has no translation for stay as they are. */
export const parseChildren = ({ translations }: LanguageEntry, text: string) =>
  Object.hasOwn(translations, text) ? translations[text] : text;
