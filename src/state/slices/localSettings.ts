import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { uniqBy } from 'es-toolkit/array';
import type { BankType } from '@/api/entities/banks';
import { assignChanges } from '../assignChanges';
import type { RootState } from '../types';

/** Equal `inputs` pay the same. The later start has the higher `startNumber`: clocks can be set back. */
type StartedPayment = {
  payableId: string;
  paymentId: string;
  inputs?: string;
  formId?: string;
  startNumber?: number;
};

const MAX_STARTED_PAYMENTS = 20;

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
  unconfirmedTransfer?: { id: string; formId?: string; inputs: string; startedAt: number };
  /** The last payments that were started here, newest first. */
  startedPayments?: StartedPayment[];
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
    addStartedPayments(state, { payload }: PayloadAction<StartedPayment[]>) {
      const all = uniqBy([...payload, ...(state.startedPayments ?? [])], (one) => one.paymentId);
      const startedPayments = all.slice(0, MAX_STARTED_PAYMENTS);
      assignChanges<LocalSettings>(state, { startedPayments });
    },
    resetSettings: () => initialState,
  },
});

export const localSettingsReducer = localSettings.reducer;
export const { updateSettings, addStartedPayments, resetSettings } = localSettings.actions;

export const localSettingsSelector = (state: RootState) => state.localSettings;
