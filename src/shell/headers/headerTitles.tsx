import { Platform, StyleSheet, View } from 'react-native';
import { Logo } from '@/ui/Logo';
import { LogoTile } from '@/ui/pictures/LogoTile';
import type { PaymentLogo } from '@/ui/pictures/paymentLogos';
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

/** A title followed by the logo of a payment method. */
export const createHeaderTitleLogo = (text: string, logo: PaymentLogo) => () => (
  <View style={styles.row}>
    <HeaderTitle style={styles.inRow}>{text}</HeaderTitle>
    <LogoTile logo={logo} size={22} />
  </View>
);

const styles = StyleSheet.create({
  // In browsers a long title would otherwise overlap the header buttons.
  title: { marginHorizontal: Platform.OS === 'web' ? 24 : 0 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 5 },
  inRow: { marginHorizontal: 0 },
});
