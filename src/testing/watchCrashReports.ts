import { crashReports } from '@/platform/services/crashReports';

/** Returns a function that lists the errors reported since this call. */
export function watchCrashReports() {
  const earlier = new Set(crashReports);
  return () => crashReports.filter((report) => !earlier.has(report)).map(({ error }) => error);
}
