import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { ListSearchAggregations, ListSearchListItemContainer } from '@/api/records/listItems';
import { assignChanges } from '../assignChanges';
import { type EntityTable, entityTable } from '../entityTable';
import { getListSearchListItem } from '../transactions/listSearchRecords';
import type { RootState } from '../types';

const table = entityTable<ListSearchListItemContainer>(
  (result) => getListSearchListItem(result)?.id ?? '',
);

type SearchResults = EntityTable<ListSearchListItemContainer> & {
  aggregations: ListSearchAggregations;
  /** The search screen that the results belong to. */
  screenId?: string;
};

const initialState: SearchResults = { ...table.empty, aggregations: {} };

const listSearchListItems = createSlice({
  name: 'listSearchListItems',
  initialState,
  reducers: {
    upsertListSearchListItemContainers: (
      state,
      { payload }: PayloadAction<ListSearchListItemContainer[]>,
    ) => table.upsert(state, payload),
    deleteListSearchListItemContainers: (state, { payload }: PayloadAction<string[]>) =>
      table.remove(state, payload),
    updateListSearchAggregations(state, { payload }: PayloadAction<ListSearchAggregations>) {
      assignChanges<SearchResults>(state, { aggregations: payload });
    },
    resetListSearchListItemContainers: ({ screenId }) => ({ ...initialState, screenId }),
    /** Empties the results for another search screen. */
    takeListSearch: (_state, { payload }: PayloadAction<string>) => ({
      ...initialState,
      screenId: payload,
    }),
  },
});

export const listSearchListItemsReducer = listSearchListItems.reducer;
export const {
  upsertListSearchListItemContainers,
  deleteListSearchListItemContainers,
  updateListSearchAggregations,
  resetListSearchListItemContainers,
  takeListSearch,
} = listSearchListItems.actions;

export const selectAllListSearchListItems = (state: RootState) =>
  table.all(state.listSearchListItems);
