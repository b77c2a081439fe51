import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { isEqual } from 'es-toolkit';
import type { SplitTemplate } from '@/api/records/categories';

/** By list id, then by template id, in the order in which they came. */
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
      if (!isEqual(state[payload.listId], next)) state[payload.listId] = next;
    },
    addSplitTemplate(state, { payload }: PayloadAction<SplitTemplate>) {
      const { id, list_id } = payload.split_template;
      state[list_id] ??= {};
      if (!isEqual(state[list_id][id], payload)) state[list_id][id] = payload;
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
