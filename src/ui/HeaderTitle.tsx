import { Platform, StyleSheet, type TextProps } from 'react-native';
import { QuicksandBold } from './Text';
import { useTheme } from './theme/useTheme';

export function HeaderTitle({ style, ...props }: TextProps) {
  const color = useTheme().colors.label.primary.foreground;
  return (
    <QuicksandBold
      role="heading"
      numberOfLines={1}
      style={[styles.title, { color }, style]}
      {...props}
    />
  );
}

/** The title option of a screen. */
export const createHeaderTitle = (text: string) => () => <HeaderTitle>{text}</HeaderTitle>;

const styles = StyleSheet.create({
  // In browsers a long title would run over the buttons beside it.
  title: { fontSize: 16, marginHorizontal: Platform.OS === 'web' ? 24 : 0 },
});
