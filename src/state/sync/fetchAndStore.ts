import type { UnknownAction } from '@reduxjs/toolkit';
import { NotModifiedError } from '@/api/errors';
import { markFresh } from '../slices/localSync';
import type { AppThunk, RootState, ThunkExtraArgument } from '../types';

/** May be called twice, so it should only send GET requests. */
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
    const data = await dispatch(fetchChanges(request, (state) => select(state) !== undefined));
    if (data !== undefined) for (const action of [store(data)].flat()) dispatch(action);
    if (key) dispatch(markFresh(key));
    return data ?? (select(getState()) as Data);
  };
