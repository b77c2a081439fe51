/*
 * Picks the light or dark theme, provides it to the components below, and passes the user's
 * setting and the theme's colours on to the platform.
 */
import { type ReactNode, useEffect } from 'react';
import { preferAppearance, showSystemBars } from '@/platform/device/appearance';
import { useAppSelector } from '@/state/hooks';
import { dark } from './dark';
import { light } from './light';
import { useAppearance } from './useAppearance';
import { ThemeContext } from './useTheme';

export function ThemeProvider({ children }: { children: ReactNode }) {
  const setting = useAppSelector((state) => state.appSettings.theme);
  const theme = useAppearance() === 'dark' ? dark : light;

  useEffect(() => preferAppearance(setting), [setting]);
  // `theme` is one of two constants, so after mounting this runs again only when the appearance
  // flips.
  useEffect(() => showSystemBars(theme.mode, theme.colors.container.secondary.background), [theme]);

  return <ThemeContext value={theme}>{children}</ThemeContext>;
}
