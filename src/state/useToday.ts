import { addDays } from 'date-fns/addDays';
import { useEffect, useState } from 'react';
import { dateToShortIsoString, shortIsoStringToDate } from '@/api/dates';

const currentDay = () => dateToShortIsoString(new Date());

/** The local calendar day, like "2024-03-01". Re-renders after midnight. */
export function useToday() {
  const [today, setToday] = useState(currentDay);
  useEffect(() => {
    const midnight = addDays(shortIsoStringToDate(today), 1).getTime();
    // A second later, because a timer that fired early would not be set again.
    const timer = setTimeout(() => setToday(currentDay()), midnight - Date.now() + 1000);
    return () => clearTimeout(timer);
  }, [today]);
  return today;
}
