import { dateToShortIsoString } from '@/api/dates';
import { useClock } from './useClock';

/** The local calendar day, like "2024-03-01". Re-renders after midnight. */
export const useToday = () => useClock(() => dateToShortIsoString(new Date()));
