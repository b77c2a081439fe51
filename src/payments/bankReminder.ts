import { differenceInDays } from 'date-fns/differenceInDays';

const DAYS_WITHOUT_QUESTION = 180;

/** Whether to ask if the bank account is still right. `confirmedAt` is 0 until somebody has said so. */
export const isBankReminderDue = (createdAt: number, confirmedAt: number, now: number) =>
  [createdAt, confirmedAt].every((time) => differenceInDays(now, time) > DAYS_WITHOUT_QUESTION);
