import { differenceInCalendarDays } from 'date-fns/differenceInCalendarDays';
import { differenceInDays } from 'date-fns/differenceInDays';
import { differenceInHours } from 'date-fns/differenceInHours';
import { differenceInMinutes } from 'date-fns/differenceInMinutes';
import { format } from 'date-fns/format';
import { isThisYear } from 'date-fns/isThisYear';
import { isValid } from 'date-fns/isValid';
import { parseDate } from '@/api/dates';
import type { Translate } from '@/localisation/i18n';
import { dateFormat } from './intl';

/** A Date, a date string like "2024-03-01", a date-time string, or milliseconds since the epoch. */
type Time = string | number | Date;

const SHORT_DAY = { day: 'numeric', month: 'short' } as const;
const TIME_OF_DAY = { hour: 'numeric', minute: 'numeric' } as const;

/** The device's local time with its UTC offset, like "14:05:09+01:00". */
export const currentIsoTime = () => format(new Date(), 'HH:mm:ssxxx');

/** A time that the server left out is stored as 0. It has no text, like an invalid date. */
const read = (time: Time) => parseDate(time === 0 ? Number.NaN : time);

export function dateFormats(locale: string, t: Translate) {
  const write = (time: Time, options: Intl.DateTimeFormatOptions = {}) => {
    const date = read(time);
    if (!isValid(date)) return '';
    // A cached formatter keeps the time zone it was made in, but the device can move to another.
    const localTime = date.getTime() - date.getTimezoneOffset() * 60_000;
    return dateFormat(locale, { ...options, timeZone: 'UTC' }).format(localTime);
  };

  const writeWithTimeOfDay = (time: Time, options?: Intl.DateTimeFormatOptions) => {
    const date = write(time, options);
    return date && `${date}, ${write(time, TIME_OF_DAY)}`;
  };

  return {
    formatDate: (time: Time) => write(time),

    /** The day since which a member has been using the app. */
    formatDateToActive: (time: Time) => write(time),

    formatDateShort(time: Time, mayBeJustNow = true, leaveOutThisYear = true) {
      const date = read(time);
      const minutes = differenceInMinutes(new Date(), date);
      if (mayBeJustNow && (minutes === 0 || minutes === 1)) return t('general.just_now');
      if (leaveOutThisYear && isThisYear(date)) return write(date, SHORT_DAY);
      return write(date, { ...SHORT_DAY, year: 'numeric' });
    },

    formatExpiresAt: (time: Time) => write(time, SHORT_DAY),

    formatDateTimeToString: (time: Time) => writeWithTimeOfDay(time),

    formatFullDateTimeToString: (time: Time) =>
      writeWithTimeOfDay(time, { ...SHORT_DAY, year: 'numeric' }),

    /** How soon a time comes, or undefined when that is later than the day after tomorrow. */
    formatDateToGo(time: Time) {
      const date = parseDate(time);
      const now = new Date();
      if (differenceInMinutes(date, now) < 10) return t('general.in_minutes', { minutes: 10 });
      if (differenceInHours(date, now) < 1) return t('general.in_a_hour');
      const days = differenceInCalendarDays(date, now);
      if (days === 0) return t('general.today');
      if (days === 1) return t('general.tomorrow');
      return days === 2 ? t('general.in_days', { days }) : undefined;
    },

    /** A day as shown in the section headers of lists. Pass `useToday()` to follow midnight. */
    formatDateToAgo(time: Time, today: Time = new Date()) {
      const date = read(time);
      const days = differenceInCalendarDays(date, parseDate(today));
      if (days === 0) return t('general.today');
      if (days === -1) return t('general.yesterday');
      return write(date, {
        weekday: 'short',
        day: '2-digit',
        month: 'short',
        year: isThisYear(date) ? undefined : 'numeric',
      });
    },

    /** The time between a past or future date and now, in days, hours or minutes. */
    formatDateToDaysAgo(time: Time) {
      const date = parseDate(time);
      const now = new Date();
      const days = Math.abs(differenceInDays(now, date));
      const hours = Math.abs(differenceInHours(now, date));
      if (days === 1) return t('general.day');
      if (days > 1) return t('general.days', { count: Math.round(hours / 24) });
      if (hours > 0) return hours === 1 ? t('general.hour') : t('general.hours', { count: hours });

      const minutes = Math.abs(differenceInMinutes(now, date));
      return minutes <= 1 ? t('general.minute') : t('general.minutes', { count: minutes });
    },
  };
}
