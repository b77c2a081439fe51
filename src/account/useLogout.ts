import { useState } from 'react';
import { useApi } from '@/api/ApiProvider';
import { showBadgeCount } from '@/platform/device/badge';
import { imageCache } from '@/platform/pictures/imageCache';
import { analytics } from '@/platform/services/analytics';
import { messaging } from '@/platform/services/push';
import { clearCookies } from '@/platform/storage/cookies';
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
