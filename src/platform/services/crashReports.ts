type CrashReport = {
  error: unknown;
  label?: string;
  userId?: string;
  attributes: Record<string, string>;
};

const MAX_REPORTS = 50;

const reports: CrashReport[] = [];
let userId: string | undefined;
let attributes: Record<string, string> = {};

function record(error: unknown, label?: string) {
  reports.push({ error, label, userId, attributes });
  if (reports.length > MAX_REPORTS) reports.shift();
}

// The latest reports stay in memory. A vendor's services take the place of the two below.
export const crashReports = reports as readonly CrashReport[];

/** Takes what the app copes with, under a label, and what it was doing at the time. */
export const crashlytics = {
  recordError: (error: unknown, label: string) => record(error, label),
  setUserId: (id: string) => {
    userId = id || undefined;
  },
  setAttributes: (changes: Record<string, string>) => {
    attributes = { ...attributes, ...changes };
  },
};

/** Takes what should not have happened. */
export const ErrorLogger = {
  setUser: (user?: { id: string }) => crashlytics.setUserId(user?.id ?? ''),
  captureException: (error: unknown) => record(error),
};
