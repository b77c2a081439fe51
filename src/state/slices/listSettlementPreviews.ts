import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { ListSettlementPreview } from '@/api/records/balances';
import { entityTable } from '../entityTable';
import type { RootState } from '../types';

const table = entityTable<ListSettlementPreview>(({ list_id }) => list_id);

const listSettlementPreviews = createSlice({
  name: 'listSettlementPreviews',
  initialState: table.empty,
  reducers: {
    addOrUpdateListSettlementPreview: (state, { payload }: PayloadAction<ListSettlementPreview>) =>
      table.upsert(state, [payload]),
    resetListSettlementPreviews: () => table.empty,
  },
});

export const listSettlementPreviewsReducer = listSettlementPreviews.reducer;
export const { addOrUpdateListSettlementPreview, resetListSettlementPreviews } =
  listSettlementPreviews.actions;

export const getListSettlementPreviewSelector = (state: RootState, listId: string) =>
  table.find(state.listSettlementPreviews, listId);
