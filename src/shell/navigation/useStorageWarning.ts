import { useEffect, useEffectEvent } from 'react';
import { useTranslation } from '@/localisation/useTranslation';
import { canStore } from '@/platform/storage/canStore';
import { useNotificationToast } from '../toasts/useNotificationToast';

/** Tells somebody who has signed in if the device can't keep that. */
export function useStorageWarning() {
  const { t } = useTranslation();
  const { showFailure } = useNotificationToast();
  const warn = useEffectEvent(() => showFailure(t('errors.not_stored')));
  useEffect(() => {
    canStore().then((isKept) => isKept || warn());
  }, []);
}
