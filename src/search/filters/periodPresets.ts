import { subDays } from 'date-fns/subDays';
import { subMonths } from 'date-fns/subMonths';

/** The ready-made periods that end on this day. */
export const periodPresets = (to: Date) =>
  [
    { label: 'search.sheets.period_last_30_days', period: { from: subDays(to, 30), to } },
    { label: 'search.sheets.period_last_3_months', period: { from: subMonths(to, 3), to } },
    { label: 'search.sheets.period_last_6_months', period: { from: subMonths(to, 6), to } },
    { label: 'search.sheets.period_last_year', period: { from: subMonths(to, 12), to } },
  ] as const;
