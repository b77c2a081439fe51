import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { reportUnexpected } from '@/api/reportUnexpected';
import { afterInteractions } from '@/platform/lifecycle/afterInteractions';
import { Permission, usePermissions } from '@/ui/dialogs/usePermissions';

/**
 * Whether the camera may be used. The first activation asks the user. Later ones only check, since
 * the user may have allowed it in the system's settings.
 */
export function useCameraPermission(isActive: boolean) {
  const { checkPermissions, checkAndRequestPermissions, showAlertToSettings } = usePermissions();
  const [isGranted, setIsGranted] = useState(false);
  const hasAsked = useRef(false);

  const check = useEffectEvent(async () => {
    const isFirst = !hasAsked.current;
    hasAsked.current = true;
    const ask = isFirst ? checkAndRequestPermissions : checkPermissions;
    const [granted] = await ask([Permission.Camera]);
    if (granted) setIsGranted(true);
    else if (isFirst) await showAlertToSettings(Permission.Camera);
  });
  useEffect(() => {
    if (isActive) return afterInteractions(() => check().catch(reportUnexpected));
  }, [isActive]);

  return isGranted;
}
