type NumberRules = {
  /** The device's decimal separator: "." or ",". */
  separator: string;
  /** How many decimals the currency has. */
  precision: number;
  /** Whether one separator is always the decimal one: many number pads have only that key. */
  isNumberPad?: boolean;
};

/** "1,500" and "1.234.567", and "1,00,000" as in India. */
const GROUPED = /^[1-9]\d{0,2}([.,])(\d{2,3}\1)*\d{3}$/;

/**
 * Reads the numbers of an amount or a formula, whose separators may be those of any country, and
 * writes them with "." before the decimals: "200+1,500.50" becomes "200+1500.50".
 */
export const readNumbers = (typed: string, rules: NumberRules) =>
  typed.replace(/[\d.,]+/g, (number) => readNumber(number, rules));

function readNumber(typed: string, { separator, precision, isNumberPad }: NumberRules) {
  const number = typed.replace(/(\d)[.,]$/, '$1');
  const [, sign, earlierGroups] = GROUPED.exec(number) ?? [];
  // The device's decimal separator divides a single group: one digit too many in "1.234" must not
  // multiply the amount by a thousand.
  const isGroup = precision === 0 || (precision < 3 && sign !== separator);
  return sign && (earlierGroups || (isGroup && !isNumberPad))
    ? number.replaceAll(sign, '')
    : number.replaceAll(',', '.').replace(/\.(?=.*\.)/g, ''); // the last separator is the decimal one
}

/**
 * Where the pasted numbers of a changed text begin: at its end if the change was typed. Phones
 * report only the text, and Android merges keys that are pressed while the app is busy. So a number
 * counts as pasted only if its separator and the digits after it arrive together.
 */
export function findPaste(before: string, text: string) {
  let start = 0;
  while (start < text.length && text[start] === before[start]) start++;
  const isKey = before.endsWith(text.slice(start + 1));
  return isKey || !/[.,]\d/.test(text.slice(start))
    ? text.length
    : text.slice(0, start).search(/[\d.,]*$/);
}
