import { useState } from 'react';
import { useApi } from '@/api/ApiProvider';
import { reportUnexpected } from '@/api/reportUnexpected';
import { showBadgeCount } from '@/platform/device/badge';
import { imageCache } from '@/platform/pictures/imageCache';
import { analytics } from '@/platform/services/analytics';
import { messaging } from '@/platform/services/push';
import { clearCookies } from '@/platform/storage/cookies';
import { useFirebase } from '@/shell/push/FirebaseProvider';
import { useUser } from './useUser';

/** Signs out on this device. Never rejects. */
export function useLogout() {
  const api = useApi();
  const { disableNotifications } = useFirebase();
  const { logoutUser } = useUser();
  const [loading, setLoading] = useState(false);

  /** The order matters: disabling push messages needs a valid session. */
  async function endSession(remote: boolean) {
    if (remote) await disableNotifications();
    await logoutUser(remote);
    await clearCookies();
  }

  return {
    loading,
    /** With `remote` false the server is not called, because it has already ended the session. */
    logout: async (remote: boolean) => {
      setLoading(true);
      api.clearCache();
      analytics.logEvent('logout');
      await Promise.all([
        showBadgeCount(0),
        endSession(remote).catch(reportUnexpected),
        // Fails offline and on devices without a push service.
        messaging.deleteToken().catch(() => undefined),
        imageCache.clearMemory().catch(reportUnexpected),
        imageCache.clearDisk().catch(reportUnexpected),
      ]);
      setLoading(false);
    },
  };
}
