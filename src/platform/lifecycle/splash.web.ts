/** Takes the splash screen away, which covers the app from its launch. */
export type HideSplash = () => Promise<void>;

export const hideSplash: HideSplash = async () => document.getElementById('splash')?.remove();
