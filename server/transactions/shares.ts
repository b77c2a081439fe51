import { randomUUID } from 'node:crypto';
import { sumBy } from 'es-toolkit/math';
import { z } from 'zod';
import type { Amount } from '@/api/records/amount';
import type { ShareContainer } from '@/api/records/listItems';
import { refuse } from '../http/refusal';
import { divide } from '../store/divide';
import { now } from '../store/time';
import { itemFields } from './itemChanges';
import { recurringTask, toRecurringTask } from './recurringTasks';

// Code common to expenses and incomes.

const shares = z.array(
  z.object({
    member_id: z.string(),
    meta: z.object({ type: z.enum(['exact', 'factor', 'percent']), multiplier: z.number() }),
    source_amount: z.object({ fractional: z.int() }),
  }),
);

/** The app splits `source_amount`; the server splits `amount` in the same proportions. */
export function toShares(
  attributes: z.infer<typeof shares>,
  { amount, source_amount }: { amount: Amount; source_amount: Amount },
): ShareContainer[] {
  const entered = attributes.map((share) => share.source_amount.fractional);
  const parts = divide(amount.fractional, entered);
  return attributes.map(({ member_id, meta }, index) => ({
    share: {
      id: randomUUID(),
      member_id,
      member_instance_id: null,
      member_instance: null,
      meta,
      amount: { ...amount, fractional: parts[index] ?? 0 },
      source_amount: { ...source_amount, fractional: entered[index] ?? 0 },
    },
  }));
}

function requireFullyShared(parts: z.infer<typeof shares>, { fractional }: Amount) {
  if (sumBy(parts, (part) => part.source_amount.fractional) !== fractional) {
    refuse('amount', 'The amount does not match the sum of the individual shares.');
  }
}

export const newSharedFields = itemFields.extend({
  shares_attributes: shares,
  recurring_task: recurringTask.nullish(),
});
/** Updates have `shares` instead of `shares_attributes`, and no id. */
export const changedSharedFields = itemFields
  .omit({ id: true })
  .extend({ shares, recurring_task: recurringTask.nullish() });

type Typed = Omit<z.infer<typeof newSharedFields>, 'id' | 'shares_attributes'>;

export function sharedFields(
  itemId: string,
  day: string,
  parts: z.infer<typeof shares>,
  { recurring_task, ...fields }: Typed,
) {
  requireFullyShared(parts, fields.source_amount);
  return {
    ...fields,
    shares: toShares(parts, fields),
    ...(recurring_task && { recurring_task: toRecurringTask(itemId, day, recurring_task) }),
    updated_at: now(),
  };
}
