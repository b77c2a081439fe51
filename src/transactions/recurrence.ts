import { addDays } from 'date-fns/addDays';
import { addMonths } from 'date-fns/addMonths';
import { addWeeks } from 'date-fns/addWeeks';
import { addYears } from 'date-fns/addYears';
import { shortIsoStringToDate } from '@/api/dates';
import { RecurringFrequency, RecurringReminderOffset } from '@/api/entities/enumerations';

type Recurrence = { frequency?: RecurringFrequency | null };

export const isRecurring = <Task extends Recurrence>(task?: Task | null): task is Task =>
  Boolean(task?.frequency) && task?.frequency !== RecurringFrequency.Never;

// The server may know repetitions and reminders that this build has no name for.

export const repeatTranslationKey = (frequency: RecurringFrequency) =>
  Object.values(RecurringFrequency).includes(frequency)
    ? (`signed_in.recurring_transaction.recurring_interval.${frequency}` as const)
    : 'general.unknown';

export const reminderOffsetTranslationKey = (offset: RecurringReminderOffset) =>
  Object.values(RecurringReminderOffset).includes(offset)
    ? (`signed_in.recurring_transaction.reminder.${offset}` as const)
    : 'general.unknown';

const ADD_PERIODS: Partial<Record<RecurringFrequency, (date: Date, periods: number) => Date>> = {
  daily: addDays,
  weekly: addWeeks,
  biweekly: (date, periods) => addWeeks(date, 2 * periods),
  monthly: addMonths,
  yearly: addYears,
};

/** Local midnight, `periods` after a date like "2024-01-31". Undefined if it doesn't repeat. */
const getRecurringFrequencyDate = (frequency: RecurringFrequency, date: string, periods: number) =>
  ADD_PERIODS[frequency]?.(shortIsoStringToDate(date), periods);

const MAX_PERIODS = 3649;

/** The first repetition after `today`. Both arguments are dates like "2024-01-31". */
export function nextOccurrence(frequency: RecurringFrequency, date: string, today: string) {
  const startOfToday = shortIsoStringToDate(today);
  // Always counted from the first date: month by month, 31 January would drift to 28 March.
  for (let periods = 1; periods <= MAX_PERIODS; periods++) {
    const occurrence = getRecurringFrequencyDate(frequency, date, periods);
    if (!occurrence || occurrence > startOfToday) return occurrence;
  }
  return undefined;
}
