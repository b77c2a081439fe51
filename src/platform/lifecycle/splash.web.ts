import { tellSplashHidden } from './splashHidden';

/** Removes the splash screen, which covers the app from launch. */
export type HideSplash = () => Promise<void>;

export const hideSplash: HideSplash = async () => {
  document.getElementById('splash')?.remove();
  tellSplashHidden();
};
