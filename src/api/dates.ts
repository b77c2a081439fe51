import { formatISO } from 'date-fns/formatISO';
import { parseISO } from 'date-fns/parseISO';

/** Local midnight of a date like "2024-03-01". A time part is ignored. */
export const shortIsoStringToDate = (text: string) => parseISO(text.slice(0, 10));

/** Midnight UTC of a day like "2024-03-01". */
export const shortIsoStringToIso = (text: string) => `${text}T00:00:00.000Z`;

/** The local calendar day, like "2024-03-01". */
export const dateToShortIsoString = (date: Date) => formatISO(date, { representation: 'date' });

/** Parses "yyyy-mm-dd" as local midnight, other strings as timestamps, numbers as milliseconds. */
export function parseDate(value: string | number | Date) {
  if (value instanceof Date) return value;
  if (typeof value === 'string' && value.length === 10) return shortIsoStringToDate(value);
  return new Date(value);
}
