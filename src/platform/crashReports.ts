export type CrashReport = {
  error: unknown;
  label?: string;
  userId?: string;
  attributes: Record<string, string>;
};

const MAX_REPORTS = 50;

const reports: CrashReport[] = [];
let userId: string | undefined;
let attributes: Record<string, string> = {};

const record = (error: unknown, label?: string) => {
  reports.push({ error, label, userId, attributes });
  if (reports.length > MAX_REPORTS) reports.shift();
};

/** Keeps the latest reports in memory. A vendor's service takes its place here. */
export const crashReports = {
  reports: reports as readonly CrashReport[],
  captureException: (error: unknown) => record(error),
  recordError: (error: unknown, label: string) => record(error, label),
  setUser: (user?: { id?: string }) => {
    userId = user?.id || undefined;
  },
  setAttributes: (changes: Record<string, string>) => {
    attributes = { ...attributes, ...changes };
  },
};
