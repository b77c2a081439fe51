import { throttle } from 'es-toolkit/function';
import { createContext, type PropsWithChildren, use, useEffect, useState } from 'react';
import { reportUnexpected } from '@/api/reportUnexpected';
import { afterInteractions } from '@/platform/lifecycle/afterInteractions';
import { useAppState } from '@/platform/lifecycle/useAppState';
import { messaging } from '@/platform/services/push';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { identifyUserThunk, syncDeviceThunk } from './deviceRegistration';
import { useRemoteConfig } from './useRemoteConfig';

/** Throttles a task: all calls within five seconds result in one call at the end. */
const soon = (task: () => unknown) => throttle(task, 5000, { edges: ['trailing'] });

const FirebaseContext = createContext({
  /** Prompts the user, unless notifications are already allowed. */
  requestNotificationPermissions: async () => {},
});

export const useFirebase = () => use(FirebaseContext);

/** Syncs the push registration and analytics user, and refreshes the remote config. */
export function FirebaseProvider({ children }: PropsWithChildren) {
  const dispatch = useAppDispatch();
  const user = useAppSelector((state) => state.user);
  const refreshRemoteConfig = useRemoteConfig();
  const [identifySoon] = useState(() => soon(() => dispatch(identifyUserThunk())));
  const [syncSoon] = useState(() =>
    soon(() => dispatch(syncDeviceThunk()).catch(reportUnexpected)),
  );

  // biome-ignore lint/correctness/useExhaustiveDependencies: must run again when the user changes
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

  return <FirebaseContext value={{ requestNotificationPermissions }}>{children}</FirebaseContext>;
}
