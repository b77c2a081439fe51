import { StyleSheet, type TextProps } from 'react-native';
import { QuicksandMedium } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

/** Explanatory text in a form. */
export function FormText({ style, ...props }: TextProps) {
  const { foreground } = useTheme().colors.label.primary;
  return <QuicksandMedium style={[styles.text, { color: foreground }, style]} {...props} />;
}

const styles = StyleSheet.create({ text: { marginBottom: 16, fontSize: 16, lineHeight: 22 } });
