import { lockAsync, OrientationLock, unlockAsync } from 'expo-screen-orientation';
import type { SetOrientation } from './orientation.web';

// Some devices, tablets above all, refuse to lock the orientation.
export const lockPortrait: SetOrientation = () =>
  lockAsync(OrientationLock.PORTRAIT_UP).catch(() => undefined);

export const unlockOrientation: SetOrientation = () => unlockAsync().catch(() => undefined);
