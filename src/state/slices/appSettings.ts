import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { VerificationPaymentInfo } from '@/api/records/payables';
import { assignChanges } from '../assignChanges';
import type { RootState } from '../types';

export const AppTheme = { Light: 'light', Dark: 'dark', Auto: 'auto' } as const;
export type AppTheme = (typeof AppTheme)[keyof typeof AppTheme];

/**
 * App settings and counters, kept after a logout. Times are in milliseconds, 0 means never. A new
 * field needs a migration, because the settings that devices have stored lack it.
 */
export type AppSettings = {
  theme: AppTheme;
  lastLoginEmail: string;
  seenPayerEqualsParticipantAlert: boolean;
  bannerDismissed: boolean;
  /** Optional, because settings persisted by older versions lack it. */
  bankReminder?: number;
  verificationPaymentInfo: VerificationPaymentInfo | null;
  stopAskForRating: boolean;
  askForRatingCount: number;
  /** Sessions since the rating prompt was last shown. */
  sessionCount: number;
  sessionStartTime: number;
  /** A language tag, or "auto" for the device's language. */
  language: string;
  hasIdealEnabled: boolean;
  hasPayPalEnabled: boolean;
  hasBancontactEnabled: boolean;
};

const initialState: AppSettings = {
  theme: AppTheme.Auto,
  lastLoginEmail: '',
  seenPayerEqualsParticipantAlert: false,
  bannerDismissed: false,
  bankReminder: 0,
  verificationPaymentInfo: null,
  stopAskForRating: false,
  askForRatingCount: 0,
  sessionCount: 0,
  sessionStartTime: 0,
  language: 'auto',
  hasIdealEnabled: true,
  hasPayPalEnabled: true,
  hasBancontactEnabled: true,
};

const appSettings = createSlice({
  name: 'appSettings',
  initialState,
  reducers: {
    updateAppSettings(state, { payload }: PayloadAction<Partial<AppSettings>>) {
      assignChanges<AppSettings>(state, payload);
    },
    resetAppSettings: () => initialState,
  },
});

export const appSettingsReducer = appSettings.reducer;
export const { updateAppSettings, resetAppSettings } = appSettings.actions;

export const appSettingsSelector = (state: RootState) => state.appSettings;
export const appLanguageSettingSelector = (state: RootState) => state.appSettings.language;
export const verificationPaymentInfoSelector = (state: RootState) =>
  state.appSettings.verificationPaymentInfo;
