import { useState } from 'react';
import { useApi } from '@/api/ApiProvider';
import { analytics } from '@/platform/analytics';
import { showBadgeCount } from '@/platform/badge';
import { clearCookies } from '@/platform/cookies';
import { imageCache } from '@/platform/imageCache';
import { messaging } from '@/platform/push';
import { useFirebase } from '@/shell/push/PushProvider';
import { useUser } from './useUser';

/** Signs this device out. It never fails. */
export function useLogout() {
  const api = useApi();
  const { disableNotifications } = useFirebase();
  const { logoutUser } = useUser();
  const [loading, setLoading] = useState(false);

  /** The order matters: only who is still signed in can switch off push messages. */
  async function endSession(remote: boolean) {
    if (remote) await disableNotifications();
    await logoutUser(remote);
    await clearCookies();
  }

  return {
    loading,
    /** Unless it is `remote`, the server learns nothing of it: it has ended the session itself. */
    logout: async (remote: boolean) => {
      setLoading(true);
      api.clearCache();
      analytics.logEvent('logout');
      await Promise.allSettled([
        showBadgeCount(0),
        endSession(remote),
        messaging.deleteToken(),
        imageCache.clearMemory(),
        imageCache.clearDisk(),
      ]);
      setLoading(false);
    },
  };
}
