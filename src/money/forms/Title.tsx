import { StyleSheet, type TextProps } from 'react-native';
import { QuicksandBold } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

/** The heading of a form. */
export function Title({ style, ...props }: TextProps) {
  const { foreground } = useTheme().colors.label.primary;
  return <QuicksandBold style={[styles.title, { color: foreground }, style]} {...props} />;
}

const styles = StyleSheet.create({ title: { fontSize: 18 } });
