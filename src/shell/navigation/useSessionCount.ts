import { useEffect } from 'react';
import { incrementSessionCountThunk } from '@/account/rating';
import { useAppState } from '@/platform/lifecycle/useAppState';
import { useAppDispatch } from '@/state/hooks';

/** Counts launches and returns to the app. */
export function useSessionCount() {
  const dispatch = useAppDispatch();
  useEffect(() => {
    dispatch(incrementSessionCountThunk());
  }, [dispatch]);
  useAppState((state) => {
    if (state === 'active') dispatch(incrementSessionCountThunk());
  });
}
