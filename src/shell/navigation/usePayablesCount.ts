import { useEffect } from 'react';
import { showBadgeCount } from '@/platform/device/badge';
import { useAppState } from '@/platform/lifecycle/useAppState';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { refreshPaymentsThunk } from '@/state/sync/refreshPayments';

/** How many payables have come since the user last looked. The app's icon shows it too. */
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
