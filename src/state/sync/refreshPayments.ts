import { pickBy } from 'es-toolkit/object';
import { UserState } from '@/api/entities/enumerations';
import { reportUnexpected } from '@/api/reportUnexpected';
import { updateData } from '../slices/localSync';
import { updateUser } from '../slices/user';
import type { AppThunk } from '../types';
import { syncKeyForPayments } from './syncKeys';

/** Makes the payments tab refetch its lists. */
export const markPaymentsStale = () =>
  updateData(
    ['all', 'open'].map((filter) => ({ key: syncKeyForPayments(filter), needsSync: true })),
  );

/** Refetches the user record, which holds the count of new payables. Never rejects. */
export const refreshPayablesCountThunk =
  (): AppThunk =>
  async (dispatch, getState, { currentUser }) => {
    const before = getState().user;
    const fetched = (await currentUser().catch(reportUnexpected))?.current_user;
    const now = getState().user;
    // Storing an unconfirmed user would close the signed-in screens while they are in use.
    if (fetched?.id !== now.id || fetched.state !== UserState.Confirmed) return;
    // A field that was changed during the request is newer than the response.
    dispatch(updateUser(pickBy(fetched, (_, field) => now[field] === before[field])));
  };

/** Refreshes the count of new payables and the payments tab. Never rejects. */
export const refreshPaymentsThunk = (): AppThunk => (dispatch) => {
  dispatch(markPaymentsStale());
  return dispatch(refreshPayablesCountThunk());
};
