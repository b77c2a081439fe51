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

// Keeps the latest reports in memory. Replace `crashlytics` and `ErrorLogger` with a vendor's SDK.
export const crashReports = reports as readonly CrashReport[];

/** Records handled (non-fatal) errors with a label, and attributes that give their context. */
export const crashlytics = {
  recordError: (error: unknown, label: string) => record(error, label),
  setUserId: (id: string) => {
    userId = id || undefined;
  },
  setAttributes: (changes: Record<string, string>) => {
    attributes = { ...attributes, ...changes };
  },
};

/** Records unexpected errors. */
export const ErrorLogger = {
  setUser: (user?: { id: string }) => crashlytics.setUserId(user?.id ?? ''),
  captureException: (error: unknown) => record(error),
};
