import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { ImageContainer } from '@/api/records/images';
import type { ListContainer } from '@/api/records/lists';
import { entityTable } from '../entityTable';
import type { RootState } from '../types';

const table = entityTable<ListContainer>(
  ({ list }) => list.id,
  (a, b) => b.list.modified_at - a.list.modified_at,
);

const NO_IMAGE = { original: null, large: null, medium: null, small: null };

const lists = createSlice({
  name: 'lists',
  initialState: table.empty,
  reducers: {
    upsertLists: (state, { payload }: PayloadAction<{ containers: ListContainer[] }>) =>
      table.upsert(state, payload.containers),
    upsertList: (state, { payload }: PayloadAction<{ container: ListContainer }>) =>
      table.upsert(state, [payload.container]),
    updateList: (state, { payload }: PayloadAction<{ container: ListContainer }>) =>
      table.upsert(state, [payload.container]),
    deleteList: (state, { payload }: PayloadAction<{ listId: string }>) =>
      table.remove(state, [payload.listId]),
    deleteLists: (state, { payload }: PayloadAction<string[]>) => table.remove(state, payload),
    updateListImage: (
      state,
      { payload }: PayloadAction<{ listId: string; container: ImageContainer }>,
    ) =>
      table.update(state, payload.listId, ({ list }) => ({
        list: { ...list, image: payload.container },
      })),
    deleteListImage: (state, { payload }: PayloadAction<{ listId: string }>) =>
      table.update(state, payload.listId, ({ list }) => ({
        list: { ...list, image: { ...list.image, image: NO_IMAGE } },
      })),
    resetLists: () => table.empty,
  },
});

export const listsReducer = lists.reducer;
export const {
  upsertLists,
  upsertList,
  updateList,
  deleteList,
  deleteLists,
  updateListImage,
  deleteListImage,
  resetLists,
} = lists.actions;

export const selectListsById = (state: RootState) => state.lists.entities;
export const selectList = (state: RootState, listId: string) => table.find(state.lists, listId);

/** Unused. The screens use `infiniteListsSelector`. */
export const selectLists = (state: RootState) => table.all(state.lists);
