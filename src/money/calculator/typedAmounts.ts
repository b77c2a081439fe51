import { debounce } from 'es-toolkit/function';
import { useEffect, useState } from 'react';

const waiting = new Set<() => void>();

/**
 * Reports the amounts that were typed a moment ago and still wait for a pause in the typing.
 * Whoever needs them at once calls this first: a submit, "=", a field that is left.
 */
export function deliverTypedAmounts() {
  // A report can start the wait of another one, which this loop ends as well.
  for (const deliver of waiting) deliver();
}

/** Runs the last report of a burst once typing has paused, at the latest when the screen closes. */
export function useTypingPause(milliseconds: number) {
  const [report] = useState(() => createPause(milliseconds));
  useEffect(() => deliverTypedAmounts, []);
  return report;
}

function createPause(milliseconds: number) {
  const run = debounce((report: () => void) => {
    waiting.delete(run.flush);
    report();
  }, milliseconds);

  return (report: () => void) => {
    waiting.add(run.flush);
    run(report);
  };
}
