import { lockAsync, OrientationLock, unlockAsync } from 'expo-screen-orientation';
import type { LockPortrait, UnlockOrientation } from './orientation.web';

export const lockPortrait: LockPortrait = () => lockAsync(OrientationLock.PORTRAIT_UP);

export const unlockOrientation: UnlockOrientation = () => unlockAsync();
