import { startOfTomorrow } from 'date-fns/startOfTomorrow';
import { useEffect, useState } from 'react';
import { dateToShortIsoString } from '@/api/dates';
import { useAppState } from '@/platform/lifecycle/useAppState';

const readClock = () => ({
  today: dateToShortIsoString(new Date()),
  midnight: startOfTomorrow().getTime(),
});

/** The local calendar day, like "2024-03-01". Re-renders after midnight. */
export function useToday() {
  const [clock, setClock] = useState(readClock);
  useEffect(() => {
    const timer = setTimeout(() => setClock(readClock()), clock.midnight - Date.now());
    return () => clearTimeout(timer);
  }, [clock]);
  // The device may have moved to another time zone meanwhile.
  useAppState((state) => state === 'active' && setClock(readClock()));
  return clock.today;
}
