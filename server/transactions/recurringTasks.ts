import { randomUUID } from 'node:crypto';
import { addDays } from 'date-fns/addDays';
import { addMonths } from 'date-fns/addMonths';
import { addWeeks } from 'date-fns/addWeeks';
import { addYears } from 'date-fns/addYears';
import { getUnixTime } from 'date-fns/getUnixTime';
import { z } from 'zod';
import type { RecurringTask } from '@/api/records/listItems';
import { refuse } from '../http/refusal';
import { now } from '../store/time';

// This server keeps an item's recurrence and says when it is due next, but adds no items.

export const recurringTask = z.object({
  execute_at: z.string(),
  frequency: z.enum(['never', 'daily', 'weekly', 'biweekly', 'monthly', 'yearly']),
  reminder_offset: z.enum([
    'remind_never',
    'one_day',
    'three_days',
    'five_days',
    'one_week',
    'two_weeks',
  ]),
});

export function toRecurringTask(
  itemId: string,
  day: string,
  typed: z.infer<typeof recurringTask>,
): RecurringTask | null {
  if (typed.frequency === 'never') return null;
  // The app sends a time of day or, for an unchanged task, the full timestamp that it received.
  const execute_at = typed.execute_at.includes('T')
    ? typed.execute_at
    : `${day}T${typed.execute_at}`;
  if (Number.isNaN(Date.parse(execute_at))) refuse('recurring_task', 'This is not a time.');
  return {
    ...typed,
    execute_at,
    id: randomUUID(),
    reference_list_item_id: itemId,
    recurring_start_date: day,
  };
}

const ADD_PERIODS = {
  daily: addDays,
  weekly: addWeeks,
  biweekly: (start: string, periods: number) => addWeeks(start, 2 * periods),
  monthly: addMonths,
  yearly: addYears,
};

/** Adds the first repetition that is still to come. */
export function recurringTaskView(task: RecurringTask | null | undefined) {
  if (!task || task.frequency === 'never') return null;
  const addPeriods = ADD_PERIODS[task.frequency];
  const after = (periods: number) => getUnixTime(addPeriods(task.execute_at, periods));
  let periods = 1;
  while (after(periods) <= now()) periods += 1;
  return { ...task, next_occurrence_at: after(periods) };
}
