/** Never rejects. */
export type SetOrientation = () => Promise<void>;

// The orientation of a browser window is not locked.
export const lockPortrait: SetOrientation = async () => undefined;
export const unlockOrientation: SetOrientation = async () => undefined;
