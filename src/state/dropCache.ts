import { createAction, type Reducer } from '@reduxjs/toolkit';
import { pick } from 'es-toolkit/object';
import { userShape } from '@/api/records/users';
import { or } from '@/api/shape';
import { updateUser } from './slices/user';
import type { AppThunk, RootState } from './types';

/** The slices that hold something that the server can't send again. */
const NOT_CACHED: (keyof RootState)[] = [
  'listQueue',
  'user',
  'listInvite',
  'appSettings',
  'localSettings',
  'listSettings',
  'advertisement',
];

const dropCache = createAction('cache/drop');

export const withDroppableCache =
  (reducer: Reducer<RootState>): Reducer<RootState> =>
  (state, action) =>
    // A slice that is missing starts from its initial state.
    reducer(
      state && dropCache.match(action) ? (pick(state, NOT_CACHED) as RootState) : state,
      action,
    );

/** After a crash, whose cause may be stored. The queue and the sign-in stay. */
export const dropCacheThunk =
  (): AppThunk<void> =>
  (dispatch, getState, { api }) => {
    dispatch(dropCache());
    api.clearCache();
    const { user } = getState();
    dispatch(updateUser(or(userShape, user)(user) as typeof user));
  };
