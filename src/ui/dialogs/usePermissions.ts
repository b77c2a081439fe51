import { useTranslation } from '@/localisation/useTranslation';
import {
  hasPermission,
  openPermissionSettings,
  requestPermission,
} from '@/platform/device/permissions';
import type { PermissionName } from '@/platform/device/permissions.web';
import { useAlert } from './useAlert';

export const Permission = {
  PhotoLibrary: 'photo_library',
  PhotoLibraryAddOnly: 'photo_library_add_only',
  Camera: 'camera',
} as const satisfies Record<string, PermissionName>;
export type Permission = PermissionName;

/** Checks and requests device permissions. The results have one boolean per permission. */
export function usePermissions() {
  const { t } = useTranslation();
  const { showAlertNoTranslation } = useAlert();

  const checkPermissions = (permissions: Permission[]) =>
    Promise.all(permissions.map(hasPermission));

  async function checkAndRequestPermissions(permissions: Permission[]) {
    const flags = await checkPermissions(permissions);
    // Sequential, because the system shows one permission prompt at a time.
    for (const [index, permission] of permissions.entries()) {
      if (!flags[index]) flags[index] = await requestPermission(permission);
    }
    return flags;
  }

  const showAlertToSettings = (permission: Permission) =>
    showAlertNoTranslation(
      {
        title: t('dialog.permission_error.title'),
        body: t(`dialog.permission_error.${permission}_permission_missing`),
        onproceed: t('dialog.permission_error.cta'),
        cancel: openPermissionSettings ? t('dialog.permission_error.cancel') : t('general.ok'),
      },
      openPermissionSettings,
    );

  return { checkPermissions, checkAndRequestPermissions, showAlertToSettings };
}
