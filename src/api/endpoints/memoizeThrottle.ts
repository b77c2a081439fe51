/**
 * Calls with equal arguments within `windowInMs` share one result, also while it is pending. A
 * failure is not kept, so that a retry sends a new request.
 */
export function memoizeThrottle<Arguments extends unknown[], Result>(
  operation: (...args: Arguments) => Promise<Result>,
  windowInMs: number,
) {
  const calls = new Map<string, { startedAt: number; result: Promise<Result> }>();
  return (...args: Arguments) => {
    const key = JSON.stringify(args);
    const startedAt = performance.now();
    const earlier = calls.get(key);
    if (earlier && startedAt - earlier.startedAt < windowInMs) return earlier.result;

    const result = operation(...args);
    calls.set(key, { startedAt, result });
    result.catch(() => calls.get(key)?.result === result && calls.delete(key));
    return result;
  };
}
