import { useCallback, useEffect, useRef, useState } from 'react';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useStableCallback } from '../useStableCallback';

export type PollingTick = { count: number; stop: () => void };

type Options = { maxCount?: number; initialDelay?: number; initialStart?: boolean };

/** The pause after tick n is n times this. */
const PAUSE_STEP_MS = 500;

/**
 * Calls `callback` with growing pauses until it calls `stop`, `maxCount` is reached or the screen
 * closes. A failed tick counts like any other. With `initialStart` it starts by itself, and again
 * from tick 1 whenever `callback` is a new function, so wrap that in `useCallback`.
 */
export function usePolling(
  callback: (tick: PollingTick) => unknown,
  { maxCount = 10, initialDelay = 100, initialStart = true }: Options = {},
) {
  const [isPolling, setIsPolling] = useState(initialStart);
  const run = useRef<{ timer?: ReturnType<typeof setTimeout> }>(null);
  const callLatest = useStableCallback(async (tick: PollingTick) => callback(tick));

  const stop = useCallback(() => {
    clearTimeout(run.current?.timer);
    run.current = null;
    setIsPolling(false);
  }, []);

  const start = useCallback(() => {
    clearTimeout(run.current?.timer);
    const thisRun: typeof run.current = {};
    run.current = thisRun;
    setIsPolling(true);

    // A tick can outlast its run, and must not stop or continue the next one.
    const stopThisRun = () => {
      if (run.current === thisRun) stop();
    };
    const schedule = (count: number, delay: number) => {
      thisRun.timer = setTimeout(async () => {
        await callLatest({ count, stop: stopThisRun }).catch(reportUnexpected);
        if (run.current === thisRun && count < maxCount) schedule(count + 1, PAUSE_STEP_MS * count);
        else stopThisRun();
      }, delay);
    };
    schedule(1, initialDelay);
  }, [callLatest, initialDelay, maxCount, stop]);

  const startedBy = initialStart ? callback : null;
  useEffect(() => {
    if (startedBy) start();
    return stop;
  }, [startedBy, start, stop]);

  return [isPolling, { start, stop }] as const;
}
