export type LockPortrait = () => Promise<void>;
export type UnlockOrientation = () => Promise<void>;

// The window has whatever shape its owner gives it.
export const lockPortrait: LockPortrait = async () => undefined;
export const unlockOrientation: UnlockOrientation = async () => undefined;
