/**
 * The milliseconds since this device has noted a time. Infinite if the time lies ahead: the clock was wrong
 * then, and has been set right.
 */
export function ageOf(time: number) {
  const age = Date.now() - time;
  return age < 0 ? Number.POSITIVE_INFINITY : age;
}
