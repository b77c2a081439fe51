// Includes the first halves of letters that are stored as two characters, such as those of Adlam.
const RIGHT_TO_LEFT_LETTER = /[\u0590-\u08ff\ufb1d-\ufdff\ufe70-\ufefc\ud802\ud803\ud83a\ud83b]/;
// A number keeps its place by itself. In a link, other apps would take the marks for a part of it.
const NUMBER_OR_LINK = /^([\d.,]*$|https?:)/;
// They reverse the letters and digits after them. A name could turn "€12.46" beside it into "64.21€".
const OVERRIDES = /[\u202d\u202e]/g;

const LEFT_TO_RIGHT_MARK = '\u200e';
const RIGHT_TO_LEFT_MARK = '\u200f';
const FIRST_STRONG_ISOLATE = '\u2068';
const POP_ISOLATE = '\u2069';

/** Whether a language of the app runs from right to left. */
export const isRightToLeft = (language: string) => language === 'ar';

/**
 * Puts invisible marks around a name or another value that may run against the text around it. Without
 * them, "Ana owes Ben" can read "Ben owes Ana", and a name changes places with an amount.
 */
export function isolate(text: string, language: string) {
  const value = text.replaceAll(OVERRIDES, '');
  const [isSafe, mark] = isRightToLeft(language)
    ? [NUMBER_OR_LINK.test(value), RIGHT_TO_LEFT_MARK]
    : [!RIGHT_TO_LEFT_LETTER.test(value), LEFT_TO_RIGHT_MARK];
  return isSafe ? value : mark + FIRST_STRONG_ISOLATE + value + POP_ISOLATE;
}
