import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { DEFAULT_MAIN_CATEGORY_ID } from '@/api/entities/categories';
import type { CategoryContainer } from '@/api/records/categories';
import { type EntityTable, entityTable } from '../entityTable';
import type { RootState } from '../types';

const CATCH_ALL_SUB_ID = 99999;

const compareTexts = (a: string, b: string) => (a === b ? 0 : a < b ? -1 : 1);

/** Sorts by main description, then by sub description, with the catch-all last in both. */
function sortCategories({ category: a }: CategoryContainer, { category: b }: CategoryContainer) {
  return (
    Number(a.main_id === DEFAULT_MAIN_CATEGORY_ID) -
      Number(b.main_id === DEFAULT_MAIN_CATEGORY_ID) ||
    compareTexts(a.main_description, b.main_description) ||
    Number(a.sub_id === CATCH_ALL_SUB_ID) - Number(b.sub_id === CATCH_ALL_SUB_ID) ||
    compareTexts(a.sub_description, b.sub_description)
  );
}

const table = entityTable<CategoryContainer>(({ category }) => String(category.id), sortCategories);

/** `locale` and `updated_at` (milliseconds, 0 for never) are those of the last fetch. */
type Categories = EntityTable<CategoryContainer> & { locale: string; updated_at: number };

const initialState: Categories = { ...table.empty, locale: 'en', updated_at: 0 };

const categories = createSlice({
  name: 'categories',
  initialState,
  reducers: {
    upsertCategories: (state, { payload }: PayloadAction<CategoryContainer[]>) => ({
      ...table.upsert(state, payload),
      updated_at: Date.now(),
    }),
    updateCategoriesFetchInfo(
      state,
      { payload }: PayloadAction<{ locale: string; updatedAt: number }>,
    ) {
      state.locale = payload.locale;
      state.updated_at = payload.updatedAt;
    },
  },
});

export const categoriesReducer = categories.reducer;
export const { upsertCategories, updateCategoriesFetchInfo } = categories.actions;

export const selectCategories = (state: RootState) => table.all(state.categories);
export const selectCategoryById = (state: RootState, id: number): CategoryContainer | undefined =>
  state.categories.entities[id];
/** Unused. The screens use `selectCategoryById`. */
export const selectCategoryEntities = (state: RootState) => state.categories.entities;
