/*
 * Translates the app's theme into the one that React Navigation expects, so that what the
 * navigator draws itself matches the app.
 */
import type { Theme as NavigationTheme } from '@react-navigation/native';
import type { Theme } from './Theme';
import { TYPEFACES } from './typefaces';

export function getAppNavigationTheme({ mode, colors }: Theme): NavigationTheme {
  // `TYPEFACES` has nothing heavier than bold, so `heavy` repeats it below.
  const { regular, medium, bold } = TYPEFACES;
  return {
    dark: mode === 'dark',
    colors: {
      primary: colors.label.primary.foreground,
      background: colors.container.secondary.background,
      card: colors.container.secondary.background,
      text: colors.label.primary.foreground,
      border: colors.border.primary,
      notification: colors.container.highlight.background,
    },
    fonts: { regular, medium, bold, heavy: bold },
  };
}
