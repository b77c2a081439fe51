export type PermissionName = 'camera' | 'photo_library' | 'photo_library_add_only';

/** Checks a permission without prompting the user. */
export type HasPermission = (name: PermissionName) => Promise<boolean>;
/** Prompts the user for a permission, if the system still allows a prompt. */
export type RequestPermission = (name: PermissionName) => Promise<boolean>;
export type OpenPermissionSettings = (() => Promise<void>) | undefined;

// The browser's file picker needs no photo library permission.
export const hasPermission: HasPermission = async (name) => {
  if (name !== 'camera') return true;
  // Some browsers reject a query for the camera permission.
  const status = await navigator.permissions.query({ name }).catch(() => undefined);
  return status?.state === 'granted';
};

export const requestPermission: RequestPermission = async () => {
  try {
    const stream = await navigator.mediaDevices.getUserMedia({ video: true });
    for (const track of stream.getTracks()) track.stop();
    return true;
  } catch {
    // The user said no, or there is no camera.
    return false;
  }
};

/** A web page can't open the browser's settings. */
export const openPermissionSettings: OpenPermissionSettings = undefined;
