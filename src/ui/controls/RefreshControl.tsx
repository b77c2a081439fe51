import type { RefreshControlProps } from 'react-native';
import { RefreshControl as PlatformRefreshControl } from '@/platform/views/RefreshControl';
import { useTheme } from '../theme/useTheme';

export function RefreshControl(props: RefreshControlProps) {
  const { colors } = useTheme();
  const indicator = colors.spinner.normal.background;
  return (
    <PlatformRefreshControl
      colors={[indicator]}
      tintColor={indicator}
      titleColor={colors.label.primary.foreground}
      progressBackgroundColor={colors.container.primary.background}
      {...props}
    />
  );
}
