import { runInThisContext } from 'node:vm';

// Jest gives tests a copy of `process.env`. Only the real one changes the time zone.
const { env }: NodeJS.Process = runInThisContext('process');
const home = env.TZ;

/** Moves the device to another time zone until the end of the test. */
export function moveTo(timeZone: string) {
  env.TZ = timeZone;
}

afterEach(() => {
  env.TZ = home;
});
