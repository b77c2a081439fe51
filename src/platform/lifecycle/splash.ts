import { hideAsync, preventAutoHideAsync } from 'expo-splash-screen';
import type { HideSplash } from './splash.web';

preventAutoHideAsync();

export const hideSplash: HideSplash = () => hideAsync();
