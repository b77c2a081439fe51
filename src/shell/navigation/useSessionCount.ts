import { useEffect } from 'react';
import { AppState } from 'react-native';
import { incrementSessionCountThunk } from '@/account/rating';
import { useAppDispatch } from '@/state/hooks';

/** Counts launches and returns to the app. */
export function useSessionCount() {
  const dispatch = useAppDispatch();
  useEffect(() => {
    dispatch(incrementSessionCountThunk());
    const subscription = AppState.addEventListener('change', (state) => {
      if (state === 'active') dispatch(incrementSessionCountThunk());
    });
    return () => subscription.remove();
  }, [dispatch]);
}
