// Arabic, Persian, Hindi, Bengali, Thai and Burmese digits, and the wide ones of East Asia.
const DIGITS = '٠١٢٣٤٥٦٧٨٩۰۱۲۳۴۵۶۷۸۹०१२३४५६७८९০১২৩৪৫৬৭৮৯๐๑๒๓๔๕๖๗๘๙၀၁၂၃၄၅၆၇၈၉０１２３４５６７８９';
const DIGIT = new RegExp(`[${DIGITS}]`, 'g');

// What other keyboards type for a sign. If it were dropped, "12。5" would be read as 125.
const SIGNS: [typed: RegExp, plain: string][] = [
  [/[،，、]/g, ','],
  [/[٫．。।]/g, '.'],
  [/[−－]/g, '-'],
  // The Japanese minus key types "ー", which after a letter is a long vowel, as in "ユーロ" (euro).
  [/(^|[^ァ-ヶ])ー/g, '$1-'],
  [/＋/g, '+'],
  [/＊/g, '*'],
  [/[／・]/g, '/'],
  [/＝/g, '='],
  // The Latin, Cyrillic, Greek and wide "x". Elsewhere than after a number it belongs to a word.
  [/([\d.,]\s*)[xхχｘ]/gi, '$1*'],
];

/** Converts the digits, separators and operators of other scripts to ASCII. */
export const toPlainDigits = (text: string) =>
  SIGNS.reduce(
    (converted, [typed, plain]) => converted.replace(typed, plain),
    text.replace(DIGIT, (digit) => String(DIGITS.indexOf(digit) % 10)),
  );
