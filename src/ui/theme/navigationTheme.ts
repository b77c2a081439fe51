import type { Theme as NavigationTheme } from '@react-navigation/native';
import type { Theme } from './Theme';

export function getAppNavigationTheme({
  mode,
  colors,
  fonts: { quicksand },
  fontWeights,
}: Theme): NavigationTheme {
  const bold = { fontFamily: quicksand.normal[700], fontWeight: fontWeights.bold };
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
    fonts: {
      regular: { fontFamily: quicksand.normal[400], fontWeight: fontWeights.regular },
      medium: { fontFamily: quicksand.normal[500], fontWeight: fontWeights.medium },
      bold,
      heavy: bold,
    },
  };
}
