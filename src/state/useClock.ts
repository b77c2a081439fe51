import { useSyncExternalStore } from 'react';
import { listenToAppState } from '@/platform/lifecycle/useAppState';

const MINUTE_MS = 60_000;

/**
 * What `read` says of the time, such as "Just now". Reads again every minute, and re-renders only if
 * the result has changed, so `read` has to return a text, a number or a boolean.
 */
export const useClock = <Reading extends string | number | boolean>(read: () => Reading) =>
  useSyncExternalStore(onTick, read);

const listeners = new Set<() => void>();
let stopClock = () => {};

/** All listeners share one timer. */
export function onTick(listener: () => void) {
  if (listeners.size === 0) stopClock = startClock();
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
    if (listeners.size === 0) stopClock();
  };
}

function startClock() {
  const tick = () => {
    for (const listener of listeners) listener();
  };
  // While a device sleeps, its timers stand still. A single one for midnight would be hours late.
  const timer = setInterval(tick, MINUTE_MS);
  // The device may also have moved to another time zone meanwhile.
  const stopListening = listenToAppState((state) => state === 'active' && tick());
  return () => {
    clearInterval(timer);
    stopListening();
  };
}
