import { hideAsync, preventAutoHideAsync } from 'expo-splash-screen';
import type { HideSplash } from './splash.web';
import { tellSplashHidden } from './splashHidden';

preventAutoHideAsync();

export const hideSplash: HideSplash = async () => {
  await hideAsync();
  tellSplashHidden();
};
