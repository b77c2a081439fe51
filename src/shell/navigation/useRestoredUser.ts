import { useEffect, useEffectEvent } from 'react';
import { useUser } from '@/account/useUser';
import { useApi } from '@/api/ApiProvider';
import { reportUnexpected } from '@/api/reportUnexpected';

/** Fetches the user and signs in when the store has no user but the device still has a token. */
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
