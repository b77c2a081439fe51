import { use } from 'react';
import type { RefreshControlProps } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { RefreshControl as PlatformRefreshControl } from '@/platform/views/RefreshControl';
import { ActionStartContext } from '../ActionStartContext';
import { useTheme } from '../theme/useTheme';

export function RefreshControl({ onRefresh, ...props }: RefreshControlProps) {
  const onActionStart = use(ActionStartContext);
  const { t } = useTranslation();
  const { colors } = useTheme();
  const indicator = colors.spinner.normal.background;
  return (
    <PlatformRefreshControl
      indicatorLabel={t('general.loading')}
      colors={[indicator]}
      tintColor={indicator}
      titleColor={colors.label.primary.foreground}
      progressBackgroundColor={colors.container.primary.background}
      onRefresh={() => {
        onActionStart();
        onRefresh?.();
      }}
      {...props}
    />
  );
}
