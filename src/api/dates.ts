import { formatISO } from 'date-fns/formatISO';
import { parseISO } from 'date-fns/parseISO';

/** Local midnight of the day that a text like "2024-03-01" begins with. */
export const shortIsoStringToDate = (text: string) => parseISO(text.slice(0, 10));

/** Midnight UTC of a day like "2024-03-01". */
export const shortIsoStringToIso = (text: string) => `${text}T00:00:00.000Z`;

/** The local calendar day, like "2024-03-01". */
export const dateToShortIsoString = (date: Date) => formatISO(date, { representation: 'date' });

/** Reads a calendar day as local midnight, any other text as a moment, numbers as milliseconds. */
export function parseDate(value: string | number | Date) {
  if (value instanceof Date) return value;
  if (typeof value === 'string' && value.length === 10) return shortIsoStringToDate(value);
  return new Date(value);
}
