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
    const answer = await currentUser().catch(reportUnexpected);
    const isStillSignedIn = answer?.current_user.id === getState().user.id;
    // Storing an unconfirmed user would close the signed-in screens while they are in use.
    const isConfirmed = answer?.current_user.state === UserState.Confirmed;
    if (isStillSignedIn && isConfirmed) dispatch(updateUser(answer.current_user));
  };

/** Refreshes the count of new payables and the payments tab. Never rejects. */
export const refreshPaymentsThunk = (): AppThunk => (dispatch) => {
  dispatch(markPaymentsStale());
  return dispatch(refreshPayablesCountThunk());
};
