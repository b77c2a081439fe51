import { throttle } from 'es-toolkit/function';
import { createContext, type PropsWithChildren, use, useEffect, useState } from 'react';
import { afterInteractions } from '@/platform/lifecycle/afterInteractions';
import { useAppState } from '@/platform/lifecycle/useAppState';
import { messaging } from '@/platform/services/push';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import {
  disableNotificationsThunk,
  identifyUserThunk,
  syncDeviceThunk,
} from './deviceRegistration';
import { useRemoteConfig } from './useRemoteConfig';

/** Gathers all calls of the next five seconds into one. */
const soon = (task: () => unknown) => throttle(task, 5000, { edges: ['trailing'] });

const FirebaseContext = createContext({
  /** Asks the user, unless they have allowed notifications already. */
  requestNotificationPermissions: async () => {},
  /** Has the server send nothing to this device any more. It never fails. */
  disableNotifications: async () => {},
});

export const useFirebase = () => use(FirebaseContext);

/** Keeps the services outside the app informed, and the app about its remote configuration. */
export function FirebaseProvider({ children }: PropsWithChildren) {
  const dispatch = useAppDispatch();
  const user = useAppSelector((state) => state.user);
  const refreshRemoteConfig = useRemoteConfig();
  const [identifySoon] = useState(() => soon(() => dispatch(identifyUserThunk())));
  const [syncSoon] = useState(() => soon(() => dispatch(syncDeviceThunk()).catch(() => undefined)));

  // biome-ignore lint/correctness/useExhaustiveDependencies: both may differ for another user
  useEffect(() => {
    refreshRemoteConfig();
    const cancelTask = afterInteractions(() => {
      identifySoon();
      syncSoon();
    });
    return () => {
      cancelTask();
      identifySoon.cancel();
      syncSoon.cancel();
    };
  }, [user, refreshRemoteConfig, identifySoon, syncSoon]);

  useEffect(() => messaging.onTokenRefresh(() => syncSoon()), [syncSoon]);

  useAppState((state, wasAway) => {
    if (!wasAway) {
      syncSoon.cancel();
    } else if (state === 'active') {
      identifySoon();
      syncSoon();
      refreshRemoteConfig();
    }
  });

  async function requestNotificationPermissions() {
    if (!(await messaging.hasPermission())) await messaging.requestPermission();
    syncSoon();
  }

  async function disableNotifications() {
    // It would register the device again.
    syncSoon.cancel();
    await dispatch(disableNotificationsThunk());
  }

  return (
    <FirebaseContext value={{ requestNotificationPermissions, disableNotifications }}>
      {children}
    </FirebaseContext>
  );
}
