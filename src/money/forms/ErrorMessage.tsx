import { StyleSheet, type TextProps } from 'react-native';
import { QuicksandMedium } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

/** The validation error shown below a field. */
export function ErrorMessage({ style, ...props }: TextProps) {
  const { foreground } = useTheme().colors.label.error;
  return (
    <QuicksandMedium
      role="alert"
      aria-live="polite"
      style={[styles.message, { color: foreground }, style]}
      {...props}
    />
  );
}

const styles = StyleSheet.create({
  message: { width: '100%', fontSize: 12, lineHeight: 15 },
});
