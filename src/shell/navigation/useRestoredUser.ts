import { useEffect, useEffectEvent } from 'react';
import { useUser } from '@/account/useUser';
import { useApi } from '@/api/ApiProvider';
import { reportUnexpected } from '@/api/reportUnexpected';

/** Signs in again whoever is signed out although the device still holds their token. */
export function useRestoredUser(isSignedIn: boolean) {
  const api = useApi();
  const { getUser } = useUser();

  const restore = useEffectEvent(async () => {
    if (await api.hasToken()) await getUser();
  });

  useEffect(() => {
    if (!isSignedIn) restore().catch(reportUnexpected);
  }, [isSignedIn]);
}
