import { differenceInDays } from 'date-fns/differenceInDays';

const DAYS_WITHOUT_QUESTION = 180;

/** Whether to ask the user to confirm their bank account. `confirmedAt` is 0 if they never did. */
export const isBankReminderDue = (createdAt: number, confirmedAt: number, now: number) =>
  [createdAt, confirmedAt].every((time) => differenceInDays(now, time) > DAYS_WITHOUT_QUESTION);
