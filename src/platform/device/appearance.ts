import { setStatusBarStyle } from 'expo-status-bar';
import { Appearance } from 'react-native';
import type { PreferAppearance, ShowSystemBars } from './appearance.web';

// An explicit color scheme hides the system's setting, so "auto" removes the override.
export const preferAppearance: PreferAppearance = (setting) =>
  Appearance.setColorScheme(setting === 'auto' ? 'unspecified' : setting);

/** The system bars are transparent on phones: only their text and icons follow the theme. */
export const showSystemBars: ShowSystemBars = (appearance) =>
  setStatusBarStyle(appearance === 'dark' ? 'light' : 'dark', true);
