/*
 * Draws the platform's activity indicator in the theme's colour, with a translated label for
 * screen readers. The props are spread last, so a caller's color or aria-label replaces the
 * default, while size accepts only the two named steps.
 */
import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { useTheme } from './theme/useTheme';

export const SpinnerSize = { Small: 0, Large: 1 } as const;
export type SpinnerSize = (typeof SpinnerSize)[keyof typeof SpinnerSize];

type SpinnerProps = Omit<ActivityIndicatorProps, 'size'> & { size?: SpinnerSize };

export function Spinner({ size = SpinnerSize.Small, ...props }: SpinnerProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <ActivityIndicator
      aria-label={t('general.loading')}
      size={size === SpinnerSize.Small ? 24 : 36}
      color={colors.spinner.normal.background}
      {...props}
    />
  );
}
