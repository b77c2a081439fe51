import { uniq } from 'es-toolkit/array';
import { FIRST_PERSON_COLUMN, parseCSV, parseCsvDate } from '@/api/csvExport';

/** Includes the header. */
const TOO_MANY_ROWS = 3500;
export const CSV_MAX_RECORD_SIZE = 'CSV_MAX_RECORD_SIZE';

export class CsvError extends Error {
  constructor(
    readonly code: string,
    message: string,
  ) {
    super(message);
  }
}

export class InvalidCsvError extends CsvError {
  constructor() {
    super('CSV_INVALID', 'The parsed string is invalid.');
  }
}

export class DuplicatedNamesCsvError extends CsvError {
  constructor() {
    super('CSV_INVALID_DUPLICATED_NAMES', 'Duplicated splitwise names');
  }
}

export class CorruptedCsvError extends CsvError {
  constructor() {
    super('CSV_INVALID_CORRUPTED_ERROR', 'Splitwise CSV format is incorrect or not valid.');
  }
}

/**
 * Checks that a text looks like an export, and finds its people and its currencies, the most
 * frequent first. Of the amounts only the decimal sign is checked. Throws a `CsvError`.
 */
export function parse(text: string) {
  const [header, ...records] = parseCSV(text) ?? [];
  if (!header) throw new InvalidCsvError();
  if (header.length <= FIRST_PERSON_COLUMN) throw new CorruptedCsvError();
  if (records.length + 1 >= TOO_MANY_ROWS) {
    throw new CsvError(CSV_MAX_RECORD_SIZE, `We only accept ${TOO_MANY_ROWS} records.`);
  }
  if (!hasValidRecords(records, header.length)) throw new CorruptedCsvError();

  const currencies = currenciesByCount(records);
  const [currency] = currencies;
  if (!currency) throw new CorruptedCsvError();

  const members = header.slice(FIRST_PERSON_COLUMN).filter(Boolean);
  if (uniq(members).length < members.length) throw new DuplicatedNamesCsvError();
  return { members, currency, currencies };
}

const getCurrencyFromRecord = (record: string[]) => record[4];

const hasValidRecords = (records: string[][], columns: number) =>
  records.every((record) => {
    const [date] = record;
    const code = getCurrencyFromRecord(record);
    return (
      code !== undefined &&
      code.length <= 3 &&
      (!date || parseCsvDate(date)) &&
      !hasDecimalCommas(record, columns)
    );
  });

/** The server can't read them. Without quotes, they split the amounts into too many fields. */
function hasDecimalCommas(record: string[], columns: number) {
  const amounts = [record[3] ?? '', ...record.slice(FIRST_PERSON_COLUMN)];
  return amounts.some((amount) => /,\d\d?\s*$/.test(amount)) || record.slice(columns).some(Boolean);
}

/** Codes with equal counts stay in the order of the file. */
function currenciesByCount(records: string[][]) {
  const counts = new Map<string, number>();
  for (const code of records.map(getCurrencyFromRecord)) {
    if (code?.length === 3) counts.set(code, (counts.get(code) ?? 0) + 1);
  }
  return [...counts].sort(([, a], [, b]) => b - a).map(([code]) => code);
}
