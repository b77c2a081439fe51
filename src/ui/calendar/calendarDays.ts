import { addDays } from 'date-fns/addDays';
import { addMonths } from 'date-fns/addMonths';
import { startOfISOWeek } from 'date-fns/startOfISOWeek';
import { startOfMonth } from 'date-fns/startOfMonth';
import { dateToShortIsoString, shortIsoStringToDate, shortIsoStringToIso } from '@/api/dates';

// Days are texts like "2024-03-01", which compare in calendar order.

export const DAYS_IN_WEEK = 7;

export const daysLater = (day: string, days: number) =>
  dateToShortIsoString(addDays(shortIsoStringToDate(day), days));

export const monthsLater = (day: string, months: number) =>
  dateToShortIsoString(addMonths(shortIsoStringToDate(day), months));

export const isSameMonth = (a: string, b: string) => a.slice(0, 7) === b.slice(0, 7);

/** The day's month in weeks from Monday. Always six, so that the calendar keeps its height. */
export function daysAround(day: string) {
  const first = dateToShortIsoString(startOfISOWeek(startOfMonth(shortIsoStringToDate(day))));
  return Array.from({ length: 6 * DAYS_IN_WEEK }, (_, index) => daysLater(first, index));
}

export function calendarNames(locale: string) {
  const writer = (options: Intl.DateTimeFormatOptions) => {
    // Some locales default to another calendar, whose months don't match the grid.
    const format = new Intl.DateTimeFormat(locale, {
      calendar: 'gregory',
      timeZone: 'UTC',
      ...options,
    });
    return (day: string) => format.format(new Date(shortIsoStringToIso(day)));
  };
  return {
    month: writer({ month: 'long', year: 'numeric' }),
    weekday: writer({ weekday: 'short' }),
    day: writer({ day: 'numeric', month: 'long', year: 'numeric' }),
  };
}
