export type LockPortrait = () => Promise<void>;
export type UnlockOrientation = () => Promise<void>;

// The orientation of a browser window is not locked.
export const lockPortrait: LockPortrait = async () => undefined;
export const unlockOrientation: UnlockOrientation = async () => undefined;
