/** Calls with equal arguments within the window share one result, also one that is on its way. */
export function memoizeThrottle<Arguments extends unknown[], Result>(
  operation: (...args: Arguments) => Result,
  windowInMs: number,
) {
  const results = new Map<string, Result>();
  return (...args: Arguments) => {
    const key = JSON.stringify(args);
    const known = results.get(key);
    if (known !== undefined) return known;

    const result = operation(...args);
    results.set(key, result);
    setTimeout(() => results.delete(key), windowInMs);
    return result;
  };
}
