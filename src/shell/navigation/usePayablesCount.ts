import { useEffect } from 'react';
import { AppState } from 'react-native';
import { showBadgeCount } from '@/platform/badge';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { refreshPaymentsThunk } from '@/state/refreshPayments';

/** How many payables have come since the user last looked. The app's icon shows it too. */
export function usePayablesCount() {
  const dispatch = useAppDispatch();
  const count = useAppSelector(({ user }) => user.totals.payables?.created_since_last_view ?? 0);

  useEffect(() => {
    showBadgeCount(count);
  }, [count]);

  useEffect(() => {
    dispatch(refreshPaymentsThunk());
    let previous = AppState.currentState;
    const subscription = AppState.addEventListener('change', (next) => {
      const wasAway = previous === 'inactive' || previous === 'background';
      if (wasAway && next === 'active') dispatch(refreshPaymentsThunk());
      if (next === 'inactive') showBadgeCount(0);
      previous = next;
    });
    return () => subscription.remove();
  }, [dispatch]);

  return count;
}
