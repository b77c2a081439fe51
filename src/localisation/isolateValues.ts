import { mapValues } from 'es-toolkit/object';
import type { Catalogue } from './keys';

const RIGHT_TO_LEFT_MARK = '\u200f';
const FIRST_STRONG_ISOLATE = '\u2068';
const POP_ISOLATE = '\u2069';

const ARABIC_LETTER = /[\u0621-\u064a]/;
// Not links: other apps would take the invisible character after one for a part of it.
const VALUE = /\{\{(?!link|url|shortUrl)[^}]+\}\}%?/g;

export const isRightToLeft = (language: string) => language === 'ar';

/** Keeps a value in one piece, whatever its direction, and in its place in the sentence. */
export const isolateValue = (value: string) => FIRST_STRONG_ISOLATE + value + POP_ISOLATE;

/** A sentence takes its direction from its first letter, unless it is marked. */
export const markRightToLeft = (sentence: string) => RIGHT_TO_LEFT_MARK + sentence;

/**
 * Prepares a right-to-left catalogue for left-to-right values. Without these invisible characters
 * a Latin name at the start turns the whole sentence around, and a name next to an amount swaps
 * places with it.
 */
export const isolateValues = (catalogue: Catalogue) =>
  mapValues(catalogue, (text) => (typeof text === 'string' ? isolate(text) : text)) as Catalogue;

function isolate(text: string) {
  const firstLetter = text.search(ARABIC_LETTER);
  if (firstLetter < 0) return text;
  const isolated = text.replace(VALUE, isolateValue);
  // Inside a paragraph's tag: before it, the mark would be a text outside any `Text`.
  return firstLetter === 0 ? isolated : isolated.replace(/^(<p>)?/, `$&${RIGHT_TO_LEFT_MARK}`);
}
