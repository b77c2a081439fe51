/** Hides the splash screen that covers the app from launch. */
export type HideSplash = () => Promise<void>;

export const hideSplash: HideSplash = async () => document.getElementById('splash')?.remove();
