import { debounce } from 'es-toolkit/function';
import { useEffect, useState } from 'react';

const waiting = new Set<() => void>();

/**
 * Flushes the debounced `onChange` of all amount fields. Call it first wherever the latest amount
 * is needed immediately: on submit, "=" or blur.
 */
export function deliverTypedAmounts() {
  // A flush can start another debounce, which this loop then flushes too.
  for (const deliver of waiting) deliver();
}

/** Debounces a callback until typing pauses. Flushes on unmount. */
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
