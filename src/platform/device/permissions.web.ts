export type PermissionName = 'camera' | 'photo_library' | 'photo_library_add_only';

/** Tells whether the app may; asks the user nothing. */
export type HasPermission = (name: PermissionName) => Promise<boolean>;
/** Asks the user, as long as the system lets us. */
export type RequestPermission = (name: PermissionName) => Promise<boolean>;
export type OpenPermissionSettings = (() => Promise<void>) | undefined;

// People hand a browser single pictures, without giving access to the others.
export const hasPermission: HasPermission = async (name) => {
  if (name !== 'camera') return true;
  // Some browsers tell it to nobody.
  const status = await navigator.permissions.query({ name }).catch(() => undefined);
  return status?.state === 'granted';
};

export const requestPermission: RequestPermission = async () => {
  try {
    const stream = await navigator.mediaDevices.getUserMedia({ video: true });
    for (const track of stream.getTracks()) track.stop();
    return true;
  } catch {
    return false;
  }
};

/** No page can open the settings of its browser. */
export const openPermissionSettings: OpenPermissionSettings = undefined;
