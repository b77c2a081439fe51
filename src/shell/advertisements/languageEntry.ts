import { DEFAULT_LANGUAGE_CODE } from '@/localisation/registry';
import type { LanguageEntry } from './definitions';

const NO_ENTRY: LanguageEntry = { uri: '#', translations: {} };

/** What an advertisement says in the language of the app, else in English. */
export function getLanguageEntry(metadata: Record<string, LanguageEntry>, locale: string) {
  const tag = locale.toLowerCase();
  const candidates = [tag, tag.split('-')[0] ?? tag, DEFAULT_LANGUAGE_CODE];
  const found = candidates.find((candidate) => Object.hasOwn(metadata, candidate));
  return (found && metadata[found]) || NO_ENTRY;
}

export const translateText = ({ translations }: LanguageEntry, text: string) =>
  (Object.hasOwn(translations, text) && translations[text]) || text;
