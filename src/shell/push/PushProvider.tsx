import { throttle } from 'es-toolkit';
import { createContext, type PropsWithChildren, useContext, useEffect, useState } from 'react';
import { AppState } from 'react-native';
import { afterInteractions } from '@/platform/afterInteractions';
import { messaging } from '@/platform/push';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { disableNotificationsThunk, mayNotify, performDeviceSyncThunk } from './deviceRegistration';
import { useRemoteConfig } from './useRemoteConfig';

const SYNC_PAUSE_MS = 5000;

const FirebaseContext = createContext({
  /** Asks the user, unless they have allowed notifications already. */
  requestNotificationPermissions: async () => {},
  /** Has the server send nothing to this device any more. It never fails. */
  disableNotifications: async () => {},
});

export const useFirebase = () => useContext(FirebaseContext);

/** Keeps the services outside the app informed, and the app about its remote configuration. */
export function FirebaseProvider({ children }: PropsWithChildren) {
  const dispatch = useAppDispatch();
  const user = useAppSelector((state) => state.user);
  const refreshRemoteConfig = useRemoteConfig();
  const [syncSoon] = useState(() =>
    throttle(() => dispatch(performDeviceSyncThunk()).catch(() => undefined), SYNC_PAUSE_MS, {
      edges: ['trailing'],
    }),
  );

  // biome-ignore lint/correctness/useExhaustiveDependencies: both may differ for another user
  useEffect(() => {
    refreshRemoteConfig();
    const cancelTask = afterInteractions(syncSoon);
    return () => {
      cancelTask();
      syncSoon.cancel();
    };
  }, [user, refreshRemoteConfig, syncSoon]);

  useEffect(() => messaging.onTokenRefresh(() => syncSoon()), [syncSoon]);

  useEffect(() => {
    let wasAway = isAway(AppState.currentState);
    const subscription = AppState.addEventListener('change', (state) => {
      if (!wasAway) {
        syncSoon.cancel();
      } else if (state === 'active') {
        syncSoon();
        refreshRemoteConfig();
      }
      wasAway = isAway(state);
    });
    return () => subscription.remove();
  }, [refreshRemoteConfig, syncSoon]);

  async function requestNotificationPermissions() {
    if (!mayNotify(await messaging.getPermission())) await messaging.requestPermission();
    syncSoon();
  }

  const disableNotifications = () => dispatch(disableNotificationsThunk());

  return (
    <FirebaseContext value={{ requestNotificationPermissions, disableNotifications }}>
      {children}
    </FirebaseContext>
  );
}

const isAway = (state: string) => state === 'inactive' || state === 'background';
