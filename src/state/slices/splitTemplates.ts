import { createSlice, original, type PayloadAction } from '@reduxjs/toolkit';
import type { SplitTemplate } from '@/api/records/splitTemplates';
import { keepEqualParts } from '../keepEqualParts';

/** By list id, then by template id, in the order received. */
const initialState: Record<string, Record<string, SplitTemplate>> = {};

type ListTemplates = { listId: string; containers: SplitTemplate[] };

const splitTemplates = createSlice({
  name: 'splitTemplates',
  initialState,
  reducers: {
    addSplitTemplates(state, { payload }: PayloadAction<ListTemplates>) {
      const next = Object.fromEntries(
        payload.containers.map((template) => [template.split_template.id, template]),
      );
      state[payload.listId] = keepEqualParts(original(state)?.[payload.listId], next);
    },
    addSplitTemplate(state, { payload }: PayloadAction<SplitTemplate>) {
      const { id, list_id } = payload.split_template;
      const stored = original(state)?.[list_id];
      state[list_id] = keepEqualParts(stored, { ...stored, [id]: payload });
    },
    removeSplitTemplate(state, { payload }: PayloadAction<SplitTemplate>) {
      const { id, list_id } = payload.split_template;
      if (state[list_id]) delete state[list_id][id];
    },
    resetSplitTemplates: () => initialState,
  },
});

export const splitTemplatesReducer = splitTemplates.reducer;
export const { addSplitTemplates, addSplitTemplate, removeSplitTemplate, resetSplitTemplates } =
  splitTemplates.actions;
