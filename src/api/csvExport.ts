import { isExists } from 'date-fns/isExists';
import Papa from 'papaparse';

// The file that an import sends: a header, then one row per transaction. The columns are date,
// description, category, cost and currency, followed by one column per person.

export const FIRST_PERSON_COLUMN = 5;

/** The file's rows, or undefined if it is not CSV. Lines too short for a row are left out. */
export function parseCSV(text: string) {
  // A line can end in several \r. The match begins before the first, because `\r+` alone would read the rest
  // of them again from each one, which takes seconds in a file full of them.
  const lines = text
    .replace(/(^|[^\r])\r+(?=\n|$)/g, '$1')
    .split('\n')
    .filter(reachesPersonColumn);
  const { data, errors } = Papa.parse<string[]>(lines.join('\n'), {
    delimiter: ',',
    newline: '\n',
    skipEmptyLines: true,
  });
  return errors.length === 0 ? data : undefined;
}

const reachesPersonColumn = (line: string) =>
  line.split(',', FIRST_PERSON_COLUMN + 1).length > FIRST_PERSON_COLUMN;

// Matched by hand: `parse` of date-fns blocks the screen when a file has thousands of dates.
const DATE_FORMATS = [
  { pattern: /^(\d{4})-(\d\d?)-(\d\d?)$/, order: 'ymd' },
  { pattern: /^(\d\d?)-(\d\d?)-(\d{4}|\d\d)$/, order: 'dmy' },
  { pattern: /^(\d\d?)\/(\d\d?)\/(\d\d?)$/, order: 'mdy' },
  { pattern: /^(\d\d?)\/(\d\d?)\/(\d\d?)$/, order: 'dmy' },
];

/** Reads a date in the first format that gives an existing day, or returns undefined. */
export function parseCsvDate(text: string) {
  for (const { pattern, order } of DATE_FORMATS) {
    const match = pattern.exec(text.trim());
    if (!match) continue;
    const part = (letter: string) => Number(match[order.indexOf(letter) + 1]);
    const year = part('y') < 100 ? 2000 + part('y') : part('y');
    const parts = [year, part('m') - 1, part('d')] as const;
    if (isExists(...parts)) return new Date(...parts);
  }
}
