import { useEffect, useState } from 'react';
import { onTick } from './useClock';

/** The time in milliseconds, for showing what expires. Re-renders once a minute. */
export function useNow() {
  const [now, setNow] = useState(Date.now);
  useEffect(() => onTick(() => setNow(Date.now())), []);
  return now;
}
