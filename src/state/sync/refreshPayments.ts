import { UserState } from '@/api/entities/enumerations';
import { updateData } from '../slices/localSync';
import { updateUser } from '../slices/user';
import type { AppThunk } from '../types';
import { syncKeyForPayments } from './syncKeys';

/** Has the payments tab fetch its lists again. */
export const markPaymentsStale = () =>
  updateData(
    ['all', 'open'].map((filter) => ({ key: syncKeyForPayments(filter), needsSync: true })),
  );

/** Also renews the count of new payables, which is part of the user's record. It never fails. */
export const refreshPaymentsThunk =
  (): AppThunk =>
  async (dispatch, getState, { currentUser }) => {
    dispatch(markPaymentsStale());
    const answer = await currentUser().catch(() => undefined);
    const isStillSignedIn = answer?.current_user.id === getState().user.id;
    // To store another state would take the screens away from somebody who is using them.
    const isConfirmed = answer?.current_user.state === UserState.Confirmed;
    if (isStillSignedIn && isConfirmed) dispatch(updateUser(answer.current_user));
  };
