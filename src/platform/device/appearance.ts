import { setStatusBarStyle } from 'expo-status-bar';
import { Appearance } from 'react-native';
import type { PreferAppearance, ShowSystemBars } from './appearance.web';

// A preference hides what the system itself prefers, so "auto" takes it back.
export const preferAppearance: PreferAppearance = (setting) =>
  Appearance.setColorScheme(setting === 'auto' ? 'unspecified' : setting);

/** The bars are transparent on phones: only their texts and icons follow the theme. */
export const showSystemBars: ShowSystemBars = (appearance) =>
  setStatusBarStyle(appearance === 'dark' ? 'light' : 'dark', true);
