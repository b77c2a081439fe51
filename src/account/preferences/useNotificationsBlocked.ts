import { useFocusEffect } from '@react-navigation/native';
import { useState } from 'react';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useAppState } from '@/platform/lifecycle/useAppState';
import { systemSettings } from '@/platform/links/systemSettings';
import { messaging } from '@/platform/services/push';
import { useStableCallback } from '@/state/useStableCallback';

/** Whether notifications must first be allowed in the system settings. Undefined until known. */
export function useNotificationsBlocked() {
  const [isBlocked, setIsBlocked] = useState<boolean>();

  const check = useStableCallback(() => {
    messaging.hasPermission().then((status) => setIsBlocked(status <= 0), reportUnexpected);
  });
  useFocusEffect(check);
  useAppState((state, wasAway) => {
    if (state === 'active' && wasAway) check();
  });

  // A browser has nothing to allow, and the choices made in it apply to the user's phones.
  return systemSettings.notifications.exists() && isBlocked;
}
