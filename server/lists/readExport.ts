import { format } from 'date-fns/format';
import { sum } from 'es-toolkit/math';
import { FIRST_PERSON_COLUMN, parseCSV, parseCsvDate } from '@/api/csvExport';
import { RATES, subunits } from '../transactions/exchangeRates';

/** Amounts are in minor units of `currency`. */
export type ExportedRow = {
  day: string;
  name: string;
  isTransfer: boolean;
  currency: string;
  cost: number;
  /** For each person column, what that person paid minus their share. They add up to zero. */
  effects: number[];
};

/** `names` has one entry per person column, empty for a column without a heading. */
export type Export = { names: string[]; rows: ExportedRow[] };

/** Returns undefined if any row is damaged, because the balances would be wrong without it. */
export function readExport(csv: string): Export | undefined {
  const [header, ...records] = parseCSV(csv) ?? [];
  if (!header) return undefined;
  const names = header.slice(FIRST_PERSON_COLUMN);
  // A row without a cost is no transaction: it states the total balances.
  const rows = records.filter(([, , , cost]) => cost?.trim()).map((row) => readRow(row, names));
  return rows.every((row) => row !== undefined) ? { names, rows } : undefined;
}

function readRow(record: string[], names: string[]): ExportedRow | undefined {
  const [date, name = '', category, cost, currency = '', ...columns] = record;
  const day = date ? parseCsvDate(date) : new Date();
  const minorUnits = (text = '') => Math.round(Number(text) * subunits(currency).subunit_to_unit);
  const effects = names.map((person, index) => (person ? minorUnits(columns[index]) : 0));
  const isSound = [minorUnits(cost), ...effects].every(Number.isSafeInteger) && sum(effects) === 0;
  if (!day || !isSound || !Object.hasOwn(RATES, currency)) return undefined;
  return {
    day: format(day, 'yyyy-MM-dd'),
    name,
    isTransfer: category === 'Payment',
    currency,
    cost: minorUnits(cost),
    effects,
  };
}
