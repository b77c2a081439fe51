import { useEffect } from 'react';
import { showBadgeCount } from '@/platform/device/badge';
import { useAppState } from '@/platform/lifecycle/useAppState';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { refreshPaymentsThunk } from '@/state/sync/refreshPayments';

/** The number of payables the user has not seen yet. Also sets the app icon's badge. */
export function usePayablesCount() {
  const dispatch = useAppDispatch();
  const count = useAppSelector(({ user }) => user.totals.payables?.created_since_last_view ?? 0);

  useEffect(() => {
    showBadgeCount(count);
  }, [count]);

  useEffect(() => {
    dispatch(refreshPaymentsThunk());
  }, [dispatch]);

  useAppState((state, wasAway) => {
    if (wasAway && state === 'active') dispatch(refreshPaymentsThunk());
    if (state === 'inactive') showBadgeCount(0);
  });

  return count;
}
