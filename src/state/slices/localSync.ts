import { createSlice, type PayloadAction, weakMapMemoize } from '@reduxjs/toolkit';
import type { RootState } from '../types';

type LocalSyncEntry = {
  key: string;
  /** The data was loaded at least once. */
  isInitialized: boolean;
  /** The stored data is known to be stale and must be refetched. */
  needsSync: boolean;
};

type LocalSyncUpdate = Pick<LocalSyncEntry, 'key'> & Partial<LocalSyncEntry>;

/** Memoized, so that selectors return a stable reference. */
const neverLoaded = weakMapMemoize(
  (key: string): LocalSyncEntry => ({ key, isInitialized: false, needsSync: false }),
);

const initialState: Record<string, LocalSyncEntry> = {};

const localSync = createSlice({
  name: 'localSync',
  initialState,
  reducers: {
    updateData(state, { payload }: PayloadAction<LocalSyncUpdate | LocalSyncUpdate[]>) {
      for (const update of [payload].flat()) {
        const entry = state[update.key];
        if (entry) Object.assign(entry, update);
        else state[update.key] = { ...neverLoaded(update.key), ...update };
      }
    },
    resetLocalSync: () => initialState,
  },
});

export const localSyncReducer = localSync.reducer;
export const { updateData, resetLocalSync } = localSync.actions;

export const markFresh = (key: string) =>
  updateData({ key, isInitialized: true, needsSync: false });

export const markStale = (...keys: string[]) =>
  updateData(keys.map((key) => ({ key, needsSync: true })));

export const localSyncByKeySelector = (state: RootState, key: string) =>
  state.localSync[key] ?? neverLoaded(key);

/** Unused. The screens use `localSyncByKeySelector`. */
export const localSyncSelector = (state: RootState) => state.localSync;
