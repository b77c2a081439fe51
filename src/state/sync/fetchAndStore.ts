import type { UnknownAction } from '@reduxjs/toolkit';
import { NotModifiedError } from '@/api/errors';
import { updateData } from '../slices/localSync';
import type { AppThunk, RootState, ThunkExtraArgument } from '../types';

/** May be called several times, so it should only send GET requests. */
export type Request<Answer> = (calls: ThunkExtraArgument) => Promise<Answer>;

/** The action that stores a response, or several in order. */
export type Writes = UnknownAction | UnknownAction[];

/**
 * Sends a conditional GET and resolves to the response, or to undefined after a 304. A 304 is of no
 * use when the store has lost the data, so the request is then repeated without validators.
 */
export const fetchChanges =
  <Answer>(
    request: Request<Answer>,
    isStored: (state: RootState) => boolean,
  ): AppThunk<Promise<Answer | undefined>> =>
  async (_dispatch, getState, calls) => {
    try {
      return await request(calls);
    } catch (error) {
      if (!(error instanceof NotModifiedError)) throw error;
      if (isStored(getState())) return undefined;
      calls.api.clearCache(error.cacheKey);
      return request(calls);
    }
  };

type Outcome<News> = {
  /** What is to be stored; undefined if the stored data stays as it is. */
  news: News | undefined;
  /** The server's last response, also if the stored data stays as it is; undefined after a 304. */
  latest: News | undefined;
  /** If not, the data has to be marked as stale. */
  isCurrent: boolean;
};

/**
 * Dispatches `read`, whose result will be stored. A change that ended meanwhile can be missing in it, so it
 * doesn't count then, and `read` is dispatched once more. If another change overtakes that, the stored
 * data stays as it is. Without any, an older response is better than none.
 */
export const readCurrent =
  <News>(
    read: AppThunk<Promise<News | undefined>>,
    isStored: (state: RootState) => boolean,
  ): AppThunk<Promise<Outcome<News>>> =>
  async (dispatch, getState, { api }) => {
    const attempt = async () => {
      const isStillCurrent = api.startRead();
      const news = await dispatch(read);
      return { news, isCurrent: isStillCurrent() };
    };
    const first = await attempt();
    const last = first.isCurrent ? first : await attempt();
    const isNews = last.isCurrent || !isStored(getState());
    return { ...last, latest: last.news, news: isNews ? last.news : undefined };
  };

type Fetch<Data> = {
  /** The sync key to mark as fresh, after a 304 too. */
  key?: string;
  request: Request<Data>;
  /** The stored copy of what `request` resolves to, or undefined if the store lacks it. */
  select: (state: RootState) => Data | undefined;
  /** Not called after a 304. */
  store: (data: Data) => Writes;
};

/** Fetches data, stores it and marks it as fresh. After a 304 it resolves to the stored copy. */
export const fetchAndStore =
  <Data>({ key, request, select, store }: Fetch<Data>): AppThunk<Promise<Data>> =>
  async (dispatch, getState) => {
    const isStored = (state: RootState) => select(state) !== undefined;
    const { news, latest, isCurrent } = await dispatch(
      readCurrent(fetchChanges(request, isStored), isStored),
    );
    if (news !== undefined) for (const action of [store(news)].flat()) dispatch(action);
    if (key) dispatch(updateData({ key, isInitialized: true, needsSync: !isCurrent }));
    // Whoever decides by it, such as before a payment, needs what the server has.
    return latest ?? (select(getState()) as Data);
  };
