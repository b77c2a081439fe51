import { pickBy } from 'es-toolkit/object';
import { UserState } from '@/api/entities/enumerations';
import type { User } from '@/api/records/users';
import { reportUnexpected } from '@/api/reportUnexpected';
import { updateData } from '../slices/localSync';
import { updateUser } from '../slices/user';
import type { AppThunk } from '../types';
import { readCurrent } from './fetchAndStore';
import { syncKeyForPayments } from './syncKeys';

/** Makes the payments tab refetch its lists. */
export const markPaymentsStale = () =>
  updateData(
    ['all', 'open'].map((filter) => ({ key: syncKeyForPayments(filter), needsSync: true })),
  );

const requestUser: AppThunk<Promise<{ current_user: User }>> = async (
  _dispatch,
  getState,
  { currentUser },
) => {
  const before = getState().user;
  const { current_user } = await currentUser();
  // Seeing the payables doesn't count as a change that repeats this request, but resets their count.
  const changed = pickBy(getState().user, (value, field) => value !== before[field]);
  return { current_user: { ...before, ...current_user, ...changed } };
};

/** Fetches the signed-in user, who may be unconfirmed. Stores nothing. */
export const fetchUserThunk =
  (): AppThunk<Promise<{ current_user: User } | undefined>> => async (dispatch) =>
    (await dispatch(readCurrent(requestUser, ({ user }) => user.id !== ''))).news;

/** Refetches the user record, which holds the count of new payables. Never rejects. */
export const refreshPayablesCountThunk = (): AppThunk => async (dispatch, getState) => {
  const fetched = (await dispatch(fetchUserThunk()).catch(reportUnexpected))?.current_user;
  // Storing an unconfirmed user would close the signed-in screens while they are in use.
  if (fetched?.id !== getState().user.id || fetched.state !== UserState.Confirmed) return;
  dispatch(updateUser(fetched));
};

/** Refreshes the count of new payables and the payments tab. Never rejects. */
export const refreshPaymentsThunk = (): AppThunk => (dispatch) => {
  dispatch(markPaymentsStale());
  return dispatch(refreshPayablesCountThunk());
};
