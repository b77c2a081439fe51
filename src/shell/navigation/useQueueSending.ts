import { useEffect } from 'react';
import { onReconnect } from '@/platform/device/connectivity';
import { useAppState } from '@/platform/lifecycle/useAppState';
import { useAppDispatch } from '@/state/hooks';
import { sendQueuesThunk } from '@/transactions/queueThunks';

/** Sends what was entered offline: at the start, when the app is opened again and when it is online again. */
export function useQueueSending() {
  const dispatch = useAppDispatch();
  useEffect(() => {
    dispatch(sendQueuesThunk());
    return onReconnect(() => dispatch(sendQueuesThunk()));
  }, [dispatch]);
  useAppState((state, wasAway) => {
    if (state === 'active' && wasAway) dispatch(sendQueuesThunk());
  });
}
