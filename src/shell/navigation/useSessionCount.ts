import { useEffect } from 'react';
import { incrementSessionCountThunk } from '@/account/rating';
import { useAppState } from '@/platform/lifecycle/useAppState';
import { useAppDispatch } from '@/state/hooks';

/** Counts sessions for the rating prompt, at launch and on each return to the foreground. */
export function useSessionCount() {
  const dispatch = useAppDispatch();
  useEffect(() => {
    dispatch(incrementSessionCountThunk());
  }, [dispatch]);
  useAppState((state) => {
    if (state === 'active') dispatch(incrementSessionCountThunk());
  });
}
