import { useEffect } from 'react';
import { onReconnect } from '@/platform/device/connectivity';
import { useAppState } from '@/platform/lifecycle/useAppState';
import { useAppDispatch } from '@/state/hooks';
import { useStableCallback } from '@/state/useStableCallback';
import { refreshStaleRatesThunk } from '@/transactions/exchangeRates';
import { sendQueuesThunk } from '@/transactions/queueThunks';

/**
 * Sends what was entered offline, and fetches what the next such entry needs: at the start, on return
 * to the foreground and when the connection is back.
 */
export function useOfflineWork() {
  const dispatch = useAppDispatch();
  const catchUp = useStableCallback(() => {
    dispatch(sendQueuesThunk());
    dispatch(refreshStaleRatesThunk());
  });
  useEffect(() => {
    catchUp();
    return onReconnect(catchUp);
  }, [catchUp]);
  useAppState((state, wasAway) => {
    if (state === 'active' && wasAway) catchUp();
  });
}
