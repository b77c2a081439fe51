import type { UnknownAction } from '@reduxjs/toolkit';
import { compact } from 'es-toolkit/array';
import { range } from 'es-toolkit/math';
import type { PagedAnswer } from '@/api/records/paged';
import { markFresh, markStale } from '../slices/localSync';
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
 * Stores a page's records and order. Page 1 marks the collection as fresh. `dropLaterPages` goes
 * back to page 1 first, and deletes no records.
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
    const gonePages = range(totalPages + 1, before.length);
    for (const gone of gonePages) dispatch(resetPaginationMetadataByPage({ key, page: gone }));
    if (remove && !dropLaterPages) {
      const replaced = [page, ...gonePages].flatMap((number) => before[number] ?? []);
      const stale = withoutListed(getState(), replaced);
      if (stale.length > 0) dispatch(remove(stale, getState()));
    }
    if (page === 1) dispatch(markFresh(key));
  };

/** Collections can share a slice, so a record has to stay while any stored page lists it. */
function withoutListed({ metadata }: RootState, ids: string[]) {
  const listed = new Set(Object.values(metadata.pagination).flatMap(({ pages }) => pages.flat()));
  return ids.filter((id) => !listed.has(id));
}

/** Each page has a cache key of its own, so that it can lose its ETag alone. */
const cacheKeyOf = (key: string, page: number) => (page > 1 ? `${key}|page=${page}` : key);

type PageFetch<Page> = {
  page: number;
  /** Pull to refresh: sends no validators, and drops the later pages. */
  reset: boolean;
  /** Must send the GET with this cache key. May be called several times. */
  request: (calls: ThunkExtraArgument, cacheKey: string) => Promise<Page>;
};

/**
 * Fetches a page and stores it. Page 1 marks the collection as fresh. Resolves to undefined after a
 * 304, and without a request if the page is beyond the last one.
 */
export const fetchPage =
  <Page extends AnyPage>(
    collection: Collection<Page>,
    { page, reset, request }: PageFetch<Page>,
  ): AppThunk<Promise<Page | undefined>> =>
  async (dispatch, getState, { api }) => {
    const { key } = collection;
    const stored = () => getPaginationMetadata(getState(), key);
    const cacheKey = cacheKeyOf(key, page);
    if (reset) api.clearCache(cacheKey);
    if (page > stored().totalPages) return undefined;

    const isStored = (state: RootState) => isPageStored(state, collection, page);
    const { news: answer, isCurrent } = await dispatch(
      readCurrent(
        fetchChanges((calls) => request(calls, cacheKey), isStored),
        isStored,
      ),
    );
    // A reset has dropped the pages before this one, which would leave a gap.
    if (page > stored().currentPage + 1) return undefined;
    if (answer) {
      const { pages: before } = stored();
      dispatch(storePage(collection, answer, reset));
      const { pages: after } = stored();
      // Other pages may have lost records to this one, which a 304 wouldn't bring back.
      before.forEach((ids, other) => {
        if (other !== page && ids !== after[other]) api.clearCache(cacheKeyOf(key, other));
      });
    } else if (page === 1) dispatch(markFresh(key));
    if (!isCurrent) dispatch(markStale(key));
    return answer;
  };

/** After a change, the pages beyond are dropped. To refetch thousands of records would take minutes. */
const MAX_REFETCHED_PAGES = 20;

type NewestFirstFetch<Page> = Pick<PageFetch<Page>, 'page' | 'reset'> & {
  /** May be called for other pages too. */
  request: (calls: ThunkExtraArgument, page: number, cacheKey: string) => Promise<Page>;
};

/**
 * `fetchPage` for a collection whose new records come first. They shift the later pages, and older records
 * change too, so the stored pages are refetched with page 1. Most answer 304. Resolves to what is new once
 * all pages are in step, or else to undefined.
 */
export const fetchNewestFirst =
  <Page extends AnyPage>(
    collection: Collection<Page>,
    { page, reset, request }: NewestFirstFetch<Page>,
  ): AppThunk<Promise<Page['data'] | undefined>> =>
  async (dispatch, getState, { api }) => {
    const { key } = collection;
    const fetch = (number: number) =>
      dispatch(
        fetchPage(collection, {
          page: number,
          reset,
          request: (calls, cacheKey) => request(calls, number, cacheKey),
        }),
      );

    const first = await fetch(page);
    if (page > 1) return first?.data;
    const answers = [first];
    const lastPage = () =>
      Math.min(getPaginationMetadata(getState(), key).currentPage, MAX_REFETCHED_PAGES);
    const isStillCurrent = api.startRead();
    let isComplete = false;
    try {
      for (let later = 2; later <= lastPage() && isStillCurrent(); later++) {
        answers.push(await fetch(later));
      }
      isComplete = isStillCurrent();
    } finally {
      if (!isComplete) {
        // Page 1 has to bring its news again. After a 304 it wouldn't.
        api.clearCache(key);
        dispatch(markStale(key));
      }
    }
    const news = compact(answers);
    if (!isComplete || news.length === 0) return undefined;
    dispatch(resetPaginationMetadataByKey({ key, lastPage: MAX_REFETCHED_PAGES }));
    return news.flatMap<Page['data'][number]>(({ data }) => data);
  };
