import { Image, type ImageSource } from 'expo-image';
import { Platform, StyleSheet, View } from 'react-native';
import { Logo } from '@/ui/Logo';
import { Text, type TextProps } from '@/ui/Text';

export function HeaderTitle({ style, ...props }: TextProps) {
  if (!props.children) return null;
  return (
    <Text weight="bold" role="heading" numberOfLines={1} style={[styles.title, style]} {...props} />
  );
}

export const createHeaderTitle = (text: string) => () => <HeaderTitle>{text}</HeaderTitle>;

/** The logo as the header title, for welcome screens. */
export const createHeaderLogo = () => () => <Logo size={28} />;

/** A title followed by a square image, such as the logo of a payment method. */
export const createHeaderTitleLogo =
  (text: string, source: ImageSource | number, width: number) => () => (
    <View style={styles.row}>
      <HeaderTitle style={styles.inRow}>{text}</HeaderTitle>
      <Image aria-hidden source={source} contentFit="contain" style={{ width, height: width }} />
    </View>
  );

const styles = StyleSheet.create({
  // In browsers a long title would otherwise overlap the header buttons.
  title: { marginHorizontal: Platform.OS === 'web' ? 24 : 0 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 5 },
  inRow: { marginHorizontal: 0 },
});
