import { apiClient } from '@/api/apiClient';

// biome-ignore lint/suspicious/noExplicitAny: persisted by an older version, so of unknown shape
type StoredState = Record<string, any>;

const changeAppSettings = (changes: StoredState) => (state: StoredState) => ({
  ...state,
  appSettings: { ...state.appSettings, ...changes },
});

/** Each entry migrates the persisted state from the previous version to that version. */
const MIGRATIONS: Record<number, (state: StoredState) => StoredState> = {
  1: (state) =>
    changeAppSettings({ theme: state.appSettings?.theme === 'dark' ? 'dark' : 'auto' })(state),
  2: changeAppSettings({ bannerDismissed: false }),
  3: (state) => ({ ...state, publicProfiles: { ids: [], entities: {} } }),
  4: (state) => ({
    ...state,
    listQueue: { expenses: [], incomes: [], edits: [], ...state.listQueue, list_payments: [] },
  }),
  5: changeAppSettings({ sessionCount: 0, sessionStartTime: 0 }),
  6: changeAppSettings({ bannerDismissed: false }),
  7: (state) => {
    apiClient.clearCache();
    return { ...state, localSync: {} };
  },
  8: changeAppSettings({ language: 'auto' }),
  9: changeAppSettings({
    hasIdealEnabled: true,
    hasPayPalEnabled: true,
    hasBancontactEnabled: true,
  }),
};

export const MIGRATION_VERSION = Object.keys(MIGRATIONS).length;

export function migrate(state: StoredState, version: number): StoredState {
  let migrated = state;
  for (let next = version + 1; next <= MIGRATION_VERSION; next++) {
    migrated = MIGRATIONS[next]?.(migrated) ?? migrated;
  }
  return migrated;
}
