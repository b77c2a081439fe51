type SettingsPage = {
  /** Whether this system has the page. */
  exists: () => boolean;
  open: () => Promise<unknown>;
};

/** The app's pages in the system settings. */
export type SystemSettings = Record<'language' | 'notifications', SettingsPage>;

const missing: SettingsPage = { exists: () => false, open: async () => undefined };

export const systemSettings: SystemSettings = { language: missing, notifications: missing };
