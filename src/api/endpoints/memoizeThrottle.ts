/** Calls with equal arguments within `windowInMs` share one result, including a pending promise. */
export function memoizeThrottle<Arguments extends unknown[], Result>(
  operation: (...args: Arguments) => Result,
  windowInMs: number,
) {
  const calls = new Map<string, { startedAt: number; result: Result }>();
  return (...args: Arguments) => {
    const key = JSON.stringify(args);
    const startedAt = performance.now();
    const earlier = calls.get(key);
    if (earlier && startedAt - earlier.startedAt < windowInMs) return earlier.result;

    const result = operation(...args);
    calls.set(key, { startedAt, result });
    return result;
  };
}
