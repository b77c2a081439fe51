/**
 * How many milliseconds ago it was, by this device's clock. Infinite if the time lies ahead, because the
 * clock was wrong when the time was stored.
 */
export function ageOf(time: number) {
  const age = Date.now() - time;
  return age < 0 ? Number.POSITIVE_INFINITY : age;
}
