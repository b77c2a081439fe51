import { useRef } from 'react';
import { ageOf } from '@/platform/device/ageOf';
import { useAppDispatch } from '@/state/hooks';
import { refreshPayablesCountThunk } from '@/state/sync/refreshPayments';

const HOUR_MS = 60 * 60 * 1000;

/** A function that refreshes the count of new payables, at most once an hour per screen. */
export function useCheckForNotifications() {
  const dispatch = useAppDispatch();
  const lastCheck = useRef(0);
  return async () => {
    if (ageOf(lastCheck.current) < HOUR_MS) return;
    lastCheck.current = Date.now();
    await dispatch(refreshPayablesCountThunk());
  };
}
