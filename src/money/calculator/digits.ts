// The digits of Arabic, Persian, Hindi and Thai keyboards.
const DIGITS = '٠١٢٣٤٥٦٧٨٩۰۱۲۳۴۵۶۷۸۹०१२३४५६७८९๐๑๒๓๔๕๖๗๘๙';
const DIGIT = new RegExp(`[${DIGITS}]`, 'g');

/** Converts non-Latin digits to 0-9 and the Arabic decimal separator to a comma. */
export const toPlainDigits = (text: string) =>
  text.replace(DIGIT, (digit) => String(DIGITS.indexOf(digit) % 10)).replaceAll('٫', ',');
