import { useCallback } from 'react';
import { remoteConfig } from '@/platform/services/remoteConfig';
import { useAppDispatch } from '@/state/hooks';
import { updateAppSettings } from '@/state/slices/appSettings';
import { useAdvertisementCache } from '@/state/useAdvertisementCache';

const DEFAULTS = {
  ideal_enabled: true,
  paypal_enabled: true,
  bancontact_enabled: true,
  advertisement_data: '',
};

const isEnabled = (key: keyof typeof DEFAULTS) => remoteConfig.getValue(key).asBoolean();

/** Returns a function that fetches the remote config and stores any changes. It never rejects. */
export function useRemoteConfig() {
  const dispatch = useAppDispatch();
  const { updateAdvertisementCache } = useAdvertisementCache();

  return useCallback(async () => {
    remoteConfig.setDefaults(DEFAULTS);
    // This is a plain fetch, which fails with a TypeError when the device is offline.
    const hasNews = await remoteConfig.fetchAndActivate().catch(() => false);
    if (!hasNews) return;
    dispatch(
      updateAppSettings({
        hasIdealEnabled: isEnabled('ideal_enabled'),
        hasPayPalEnabled: isEnabled('paypal_enabled'),
        hasBancontactEnabled: isEnabled('bancontact_enabled'),
      }),
    );
    updateAdvertisementCache(remoteConfig.getValue('advertisement_data').asString());
  }, [dispatch, updateAdvertisementCache]);
}
