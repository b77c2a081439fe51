/*
 * Settles the app's theme setting and the system's color scheme into light or dark.
 */
import { useColorScheme } from 'react-native';
import { useAppSelector } from '@/state/hooks';
import type { Appearance } from './Theme';

export function useAppearance(): Appearance {
  const systemScheme = useColorScheme();
  const setting = useAppSelector((state) => state.appSettings.theme);
  const wanted = setting === 'auto' ? systemScheme : setting;
  // A system scheme that is missing or unspecified falls back to light.
  return wanted === 'dark' ? 'dark' : 'light';
}
