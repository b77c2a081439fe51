// Those that keyboards have in Arabic, Persian, Hindi and Thai.
const DIGITS = '٠١٢٣٤٥٦٧٨٩۰۱۲۳۴۵۶۷۸۹०१२३४५६७८९๐๑๒๓๔๕๖๗๘๙';
const DIGIT = new RegExp(`[${DIGITS}]`, 'g');

/** A typed number in the digits and with a separator that the calculator reads. */
export const toPlainDigits = (text: string) =>
  text.replace(DIGIT, (digit) => String(DIGITS.indexOf(digit) % 10)).replaceAll('٫', ',');
