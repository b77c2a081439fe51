import { useState } from 'react';
import { useApi } from '@/api/ApiProvider';
import { reportUnexpected } from '@/api/reportUnexpected';
import { showBadgeCount } from '@/platform/device/badge';
import { imageCache } from '@/platform/pictures/imageCache';
import { analytics } from '@/platform/services/analytics';
import { messaging } from '@/platform/services/push';
import { clearCookies } from '@/platform/storage/cookies';
import { useUser } from './useUser';

/** Signs out on this device. Never rejects. */
export function useLogout() {
  const api = useApi();
  const { logoutUser } = useUser();
  const [loading, setLoading] = useState(false);

  return {
    loading,
    /** With `remote` false the server is not called, because it has already ended the session. */
    logout: async (remote: boolean) => {
      setLoading(true);
      api.clearCache();
      analytics.logEvent('logout');
      await Promise.all([
        showBadgeCount(0),
        logoutUser(remote).then(clearCookies).catch(reportUnexpected),
        messaging.stop(),
        imageCache.clearMemory().catch(reportUnexpected),
        imageCache.clearDisk().catch(reportUnexpected),
      ]);
      setLoading(false);
    },
  };
}
