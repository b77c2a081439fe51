import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { entityTable } from '../entityTable';
import type { RootState } from '../types';

/** Per-list settings, stored only on this device. */
type ListSettings = { listId: string; lastUsedCurrency: string };

const table = entityTable<ListSettings>(({ listId }) => listId);

const listSettings = createSlice({
  name: 'listSettings',
  initialState: table.empty,
  reducers: {
    upsertListSettings: (state, { payload }: PayloadAction<ListSettings>) =>
      table.upsert(state, [payload]),
    resetListSettings: () => table.empty,
  },
});

export const listSettingsReducer = listSettings.reducer;
export const { upsertListSettings, resetListSettings } = listSettings.actions;

export const selectListSettingsById = (state: RootState, listId: string) =>
  table.find(state.listSettings, listId);
