import { useCallback } from 'react';
import { fetchRemoteConfig } from '@/platform/remoteConfig';
import { useAppDispatch } from '@/state/hooks';
import { updateAppSettings } from '@/state/slices/appSettings';
import { useAdvertisementCache } from '@/state/useAdvertisementCache';

/** Gives a function that stores what has changed in the remote configuration. It never fails. */
export function useRemoteConfig() {
  const dispatch = useAppDispatch();
  const { updateAdvertisementCache } = useAdvertisementCache();

  return useCallback(async () => {
    const config = await fetchRemoteConfig().catch(() => undefined);
    if (!config) return;
    dispatch(
      updateAppSettings({
        hasIdealEnabled: config.ideal_enabled,
        hasPayPalEnabled: config.paypal_enabled,
        hasBancontactEnabled: config.bancontact_enabled,
      }),
    );
    updateAdvertisementCache(config.advertisement_data);
  }, [dispatch, updateAdvertisementCache]);
}
