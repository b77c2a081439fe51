import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { BankType } from '@/api/entities/banks';
import { assignChanges } from '../assignChanges';
import type { RootState } from '../types';

/** What this device remembers for the signed-in user. Reset at sign-in. */
export type LocalSettings = {
  device?: { id: string; name: string; fcm_token?: string };
  buildNumber?: string;
  topics?: string[];
  /** The push token with which the topics were subscribed. */
  lastTopicsToken?: string;
  lastUsedBankType?: BankType;
  lastUsedBankId?: string;
  /** A money transfer that the server may have created without the app hearing of it. */
  unconfirmedTransfer?: { id: string; inputs: string; startedAt: number };
  /** The last payments that were started here, newest first. Equal `inputs` pay the same. */
  startedPayments?: { payableId: string; paymentId: string; inputs?: string }[];
  /** The last return from a bank whose payment the server has neither confirmed nor refuted. */
  unconfirmedReturn?: { payableId: string; paymentId?: string; orderStatusId?: number };
};

const initialState: LocalSettings = {};

const localSettings = createSlice({
  name: 'localSettings',
  initialState,
  reducers: {
    updateSettings(state, { payload }: PayloadAction<Partial<LocalSettings>>) {
      assignChanges<LocalSettings>(state, payload);
    },
    resetSettings: () => initialState,
  },
});

export const localSettingsReducer = localSettings.reducer;
export const { updateSettings, resetSettings } = localSettings.actions;

export const localSettingsSelector = (state: RootState) => state.localSettings;
