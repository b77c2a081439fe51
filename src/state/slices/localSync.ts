import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { RootState } from '../types';

export type LocalSyncEntry = {
  key: string;
  /** The data was loaded at least once. */
  isInitialized: boolean;
  /** A change is known to have made the stored data stale. */
  needsSync: boolean;
};

export type LocalSyncUpdate = Pick<LocalSyncEntry, 'key'> & Partial<LocalSyncEntry>;

const neverLoaded = (key: string): LocalSyncEntry => ({
  key,
  isInitialized: false,
  needsSync: false,
});

const localSync = createSlice({
  name: 'localSync',
  initialState: {} as Record<string, LocalSyncEntry>,
  reducers: {
    updateData(state, { payload }: PayloadAction<LocalSyncUpdate | LocalSyncUpdate[]>) {
      for (const update of [payload].flat()) {
        state[update.key] ??= neverLoaded(update.key);
        Object.assign(state[update.key] as LocalSyncEntry, update);
      }
    },
    resetLocalSync: () => ({}),
  },
});

export const localSyncReducer = localSync.reducer;
export const { updateData, resetLocalSync } = localSync.actions;

export const localSyncSelector = (state: RootState) => state.localSync;

const defaultEntries = new Map<string, LocalSyncEntry>();

export function localSyncByKeySelector(state: RootState, key: string): LocalSyncEntry {
  const stored = state.localSync[key] ?? defaultEntries.get(key);
  if (stored) return stored;
  const entry = neverLoaded(key);
  defaultEntries.set(key, entry);
  return entry;
}
