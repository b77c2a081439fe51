import type { UnknownAction } from '@reduxjs/toolkit';
import { range } from 'es-toolkit/math';
import type { PagedAnswer } from '@/api/records/paged';
import { localSyncByKeySelector, markFresh, markStale } from '../slices/localSync';
import {
  getPaginationMetadata,
  resetPaginationMetadataByKey,
  resetPaginationMetadataByPage,
  upsertPaginationMetadataPage,
} from '../slices/metadata';
import type { AppThunk, RootState, ThunkExtraArgument } from '../types';
import { fetchChanges, readCurrent, type Writes } from './fetchAndStore';

type AnyPage = PagedAnswer<unknown>;

/** Describes a paged collection: its order is kept in `metadata`, its records in their own slice. */
export type Collection<Page extends AnyPage> = {
  /** The sync key, which is also the cache key of the first page. */
  key: string;
  idOf: (record: Page['data'][number]) => string;
  /** The stored record, or undefined. */
  select: (state: RootState, id: string) => unknown;
  store: (page: Page) => Writes;
  /** Deletes records that the server no longer lists. Without it they stay in their slice. */
  remove?: (ids: string[], state: RootState) => UnknownAction;
};

/** Whether the store has the page's order and all of its records, so that a 304 is enough. */
export function isPageStored<Page extends AnyPage>(
  state: RootState,
  { key, select }: Collection<Page>,
  page: number,
) {
  const { pages, totalEntries } = getPaginationMetadata(state, key);
  const ids = pages[page];
  if (!ids) return false;
  return ids.length > 0 ? ids.every((id) => select(state, id) !== undefined) : totalEntries === 0;
}

/**
 * Stores a page's records and order, and marks the collection as fresh. `dropLaterPages` goes back
 * to page 1 first, and deletes no records.
 */
export const storePage =
  <Page extends AnyPage>(
    { key, idOf, store, remove }: Collection<Page>,
    answer: Page,
    dropLaterPages = false,
  ): AppThunk<void> =>
  (dispatch, getState) => {
    const { current_page: page, total_pages: totalPages, total_entries } = answer.pagination;
    const before = getPaginationMetadata(getState(), key).pages;
    const ids = answer.data.map(idOf);

    if (dropLaterPages) dispatch(resetPaginationMetadataByKey({ key }));
    for (const action of [store(answer)].flat()) dispatch(action);
    dispatch(
      upsertPaginationMetadataPage({ key, page, ids, totalPages, totalEntries: total_entries }),
    );
    if (remove && !dropLaterPages) {
      const gonePages = range(totalPages + 1, before.length);
      for (const gone of gonePages) dispatch(resetPaginationMetadataByPage({ key, page: gone }));
      const replaced = [page, ...gonePages].flatMap((number) => before[number] ?? []);
      const stale = withoutListed(getState(), replaced);
      if (stale.length > 0) dispatch(remove(stale, getState()));
    }
    dispatch(markFresh(key));
  };

/** Collections can share a slice, so a record has to stay while any stored page lists it. */
function withoutListed({ metadata }: RootState, ids: string[]) {
  const listed = new Set(Object.values(metadata.pagination).flatMap(({ pages }) => pages.flat()));
  return ids.filter((id) => !listed.has(id));
}

type PageFetch<Page> = {
  page: number;
  /** Pull to refresh: sends no validators, and drops the later pages. */
  reset: boolean;
  /** For collections whose first page replaces all others even without `reset`. */
  dropLaterPages?: boolean;
  /** Must send the GET with this cache key. May be called several times. */
  request: (calls: ThunkExtraArgument, cacheKey: string) => Promise<Page>;
};

/**
 * Fetches a page, stores it and marks the collection as fresh. Resolves to undefined after a 304,
 * and without a request if the page is beyond the last one.
 */
export const fetchPage =
  <Page extends AnyPage>(
    collection: Collection<Page>,
    { page, reset, dropLaterPages, request }: PageFetch<Page>,
  ): AppThunk<Promise<Page | undefined>> =>
  async (dispatch, getState, { api }) => {
    const { key } = collection;
    // Later pages have a cache key of their own, so that page 1 keeps its ETag when they are dropped.
    const laterPagesKey = `${key}|later-pages`;
    const cacheKey = page > 1 ? laterPagesKey : key;
    if (reset) for (const cleared of [key, laterPagesKey]) api.clearCache(cleared);
    const { currentPage, totalPages } = getPaginationMetadata(getState(), key);
    if (page > totalPages) return undefined;

    // A 304 keeps the later pages too, whose records another collection may have replaced.
    const lastKept = dropLaterPages ? Math.max(page, currentPage) : page;

    const isStored = (state: RootState) =>
      range(page, lastKept + 1).every((kept) => isPageStored(state, collection, kept));

    const { news: answer, isCurrent } = await dispatch(
      readCurrent(
        fetchChanges((calls) => request(calls, cacheKey), isStored),
        isStored,
      ),
    );
    if (answer && dropLaterPages) api.clearCache(laterPagesKey);
    if (answer) dispatch(storePage(collection, answer, reset || dropLaterPages));
    else dispatch(markFresh(key));
    if (!isCurrent) dispatch(markStale(key));
    return answer;
  };

/** A collection with more stored pages starts again from page 1 instead. */
const MAX_REFETCHED_PAGES = 5;

type NewestFirstFetch<Page> = Pick<PageFetch<Page>, 'page' | 'reset'> & {
  /** May be called for other pages too. */
  request: (calls: ThunkExtraArgument, page: number, cacheKey: string) => Promise<Page>;
};

/**
 * `fetchPage` for a collection whose new records come first. They shift the later pages, so after a
 * change of page 1 those that are stored are refetched: the record that moved on to page 2 would
 * otherwise be missing.
 */
export const fetchNewestFirst =
  <Page extends AnyPage>(
    collection: Collection<Page>,
    { page, reset, request }: NewestFirstFetch<Page>,
  ): AppThunk =>
  async (dispatch, getState, { api }) => {
    const { key } = collection;
    const isStale = () => localSyncByKeySelector(getState(), key).needsSync;
    const storedPages = () => getPaginationMetadata(getState(), key).currentPage;
    const fetch = (number: number) =>
      dispatch(
        fetchPage(collection, {
          page: number,
          reset,
          dropLaterPages: number === 1 && storedPages() > MAX_REFETCHED_PAGES,
          request: (calls, cacheKey) => request(calls, number, cacheKey),
        }),
      );

    const hasChanged = await fetch(page);
    if (page > 1 || !hasChanged) return;
    try {
      for (let later = 2; later <= storedPages() && !isStale(); later++) await fetch(later);
      // A change has overtaken them, so page 1 has to bring them again. After a 304 it wouldn't.
      if (isStale()) api.clearCache(key);
    } catch (error) {
      // Page 1 will be "not modified" from now on, so nothing would close the gap after it.
      dispatch(resetPaginationMetadataByKey({ key }));
      throw error;
    }
  };
