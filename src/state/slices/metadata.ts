import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { isEqual } from 'es-toolkit/predicate';
import type { RootState } from '../types';

type Page = string[] | null;

/** The pages and record order of one sync key. The records themselves are in their own slice. */
export type PaginationMetadata = {
  /** Ids, indexed by the server's page number; null for a page that was never fetched. */
  pages: Page[];
  /** The highest page fetched since the last reset. */
  currentPage: number;
  totalPages: number;
  totalEntries: number;
};

type FetchedPage = {
  key: string;
  page: number;
  ids: string[];
  totalPages: number;
  totalEntries: number;
};

const NOTHING_FETCHED: PaginationMetadata = {
  pages: [],
  currentPage: 1,
  totalPages: 1,
  totalEntries: 0,
};

/** Stores the ids of a page and removes them from all other pages. */
function placePage(pages: Page[], page: number, ids: string[]): Page[] {
  const fetched = new Set(ids);
  return Array.from({ length: Math.max(pages.length, page + 1) }, (_, index) => {
    const stored = pages[index] ?? null;
    if (index === page) return ids;
    return stored?.some((id) => fetched.has(id)) ? stored.filter((id) => !fetched.has(id)) : stored;
  });
}

const initialState: { pagination: Record<string, PaginationMetadata> } = { pagination: {} };

const metadata = createSlice({
  name: 'metadata',
  initialState,
  reducers: {
    upsertPaginationMetadataPage({ pagination }, { payload }: PayloadAction<FetchedPage>) {
      const { key, page, ids, totalPages, totalEntries } = payload;
      const stored = pagination[key];
      const next = {
        pages: placePage(stored?.pages ?? [], page, ids),
        currentPage: Math.max(stored?.currentPage ?? page, page),
        // The server reports 0 pages for some empty collections, but page 1 can always be fetched.
        totalPages: Math.max(totalPages, 1),
        totalEntries,
      };
      if (!isEqual(stored, next)) pagination[key] = next;
    },
    /** Drops the pages after `lastPage`. */
    resetPaginationMetadataByKey(
      { pagination },
      { payload: { key, lastPage = 1 } }: PayloadAction<{ key: string; lastPage?: number }>,
    ) {
      const stored = pagination[key];
      if (!stored) return;
      stored.currentPage = Math.min(stored.currentPage, lastPage);
      if (stored.pages.length > lastPage + 1) stored.pages.length = lastPage + 1;
    },
    resetPaginationMetadataByPage(
      { pagination },
      { payload }: PayloadAction<{ key: string; page: number }>,
    ) {
      const stored = pagination[payload.key];
      if (stored?.pages[payload.page]?.length) stored.pages[payload.page] = [];
    },
    /** Removes a record's id from the pages of these sync keys. */
    removePaginationMetadataId(
      { pagination },
      { payload: { keys, id } }: PayloadAction<{ keys: string[]; id: string }>,
    ) {
      for (const { pages } of keys.flatMap((key) => pagination[key] ?? [])) {
        const page = pages.find((ids) => ids?.includes(id));
        page?.splice(page.indexOf(id), 1);
      }
    },
    resetPaginationMetadata: () => initialState,
  },
});

export const metadataReducer = metadata.reducer;
export const {
  upsertPaginationMetadataPage,
  resetPaginationMetadataByKey,
  resetPaginationMetadataByPage,
  removePaginationMetadataId,
  resetPaginationMetadata,
} = metadata.actions;

export const getPaginationMetadata = (state: RootState, key: string): PaginationMetadata =>
  state.metadata.pagination[key] ?? NOTHING_FETCHED;
