import { randomUUID } from 'node:crypto';
import { addDays, addMonths, addWeeks, addYears } from 'date-fns';
import { z } from 'zod';
import type { Amount } from '@/api/records/amount';
import type { RecurringTask, ShareContainer } from '@/api/records/listItems';
import { now } from './context';
import { itemFields } from './listItems';
import { refuse } from './refusal';

// What expenses and incomes have in common: they are shared, and they can repeat.

const shares = z.array(
  z.object({
    member_id: z.string(),
    meta: z.object({ type: z.enum(['exact', 'factor', 'percent']), multiplier: z.number() }),
    source_amount: z.object({ fractional: z.int() }),
  }),
);

/**
 * The app divides the amount that was entered. In the list's currency the parts are rounded from
 * the running total, so that they add up to the amount whatever the exchange rate.
 */
function toShares(
  attributes: z.infer<typeof shares>,
  { amount, source_amount }: { amount: Amount; source_amount: Amount },
): ShareContainer[] {
  let entered = 0;
  let given = 0;
  const containers = attributes.map(({ member_id, meta, source_amount: part }) => {
    entered += part.fractional;
    const upToHere = Math.round((entered / source_amount.fractional) * amount.fractional);
    const fractional = upToHere - given;
    given = upToHere;
    return {
      share: {
        id: randomUUID(),
        member_id,
        member_instance_id: null,
        member_instance: null,
        meta,
        amount: { ...amount, fractional },
        source_amount: { ...source_amount, fractional: part.fractional },
      },
    };
  });
  if (entered !== source_amount.fractional) {
    refuse('amount', 'The amount does not match the sum of the individual shares.');
  }
  return containers;
}

const recurringTask = z.object({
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

const NEXT = {
  daily: (day: Date) => addDays(day, 1),
  weekly: (day: Date) => addWeeks(day, 1),
  biweekly: (day: Date) => addWeeks(day, 2),
  monthly: (day: Date) => addMonths(day, 1),
  yearly: (day: Date) => addYears(day, 1),
};

function toRecurringTask(
  itemId: string,
  day: string,
  typed: z.infer<typeof recurringTask>,
): RecurringTask | null {
  if (typed.frequency === 'never') return null;
  // The app sends a time of day, or for an unchanged task the date and time that it once received.
  const execute_at = typed.execute_at.includes('T')
    ? typed.execute_at
    : `${day}T${typed.execute_at}`;
  const start = new Date(execute_at);
  if (Number.isNaN(start.getTime())) refuse('recurring_task', 'This is not a time.');
  return {
    ...typed,
    execute_at,
    id: randomUUID(),
    reference_list_item_id: itemId,
    recurring_start_date: day,
    next_occurrence_at: Math.floor(NEXT[typed.frequency](start).getTime() / 1000),
  };
}

export const newSharedFields = itemFields.extend({
  shares_attributes: shares,
  recurring_task: recurringTask.nullish(),
});
/** Changes name the shares otherwise, and an item keeps its id. */
export const changedSharedFields = itemFields
  .omit({ id: true })
  .extend({ shares, recurring_task: recurringTask.nullish() });

type Typed = Omit<z.infer<typeof newSharedFields>, 'id' | 'shares_attributes'>;

export const sharedFields = (
  itemId: string,
  day: string,
  parts: z.infer<typeof shares>,
  { recurring_task, ...fields }: Typed,
) => ({
  ...fields,
  shares: toShares(parts, fields),
  ...(recurring_task && { recurring_task: toRecurringTask(itemId, day, recurring_task) }),
  updated_at: now(),
});
