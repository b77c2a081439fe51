import { Platform, StyleSheet, View } from 'react-native';
import { Logo } from '@/ui/Logo';
import { LogoTile } from '@/ui/pictures/LogoTile';
import type { PaymentLogo } from '@/ui/pictures/paymentLogos';
import { Text, type TextProps } from '@/ui/Text';

export function HeaderTitle(props: TextProps) {
  if (!props.children) return null;
  return (
    <Text
      weight="bold"
      role="heading"
      numberOfLines={1}
      // Phones ignore the minimum, and would make a long name unreadably small.
      adjustsFontSizeToFit={Platform.OS === 'web'}
      minimumFontScale={0.75}
      {...props}
    />
  );
}

/** The logo as the header title, for welcome screens. */
export const createHeaderLogo = () => () => <Logo size={28} />;

/** A title followed by the logo of a payment method. */
export const createHeaderTitleLogo = (text: string, logo: PaymentLogo, width: number) => () => (
  <View style={styles.row}>
    <HeaderTitle style={styles.inRow}>{text}</HeaderTitle>
    <LogoTile logo={logo} size={width} />
  </View>
);

/** Unused. A screen's `title` option is drawn with `HeaderTitle` anyway. */
export const createHeaderTitle = (text: string) => () => <HeaderTitle>{text}</HeaderTitle>;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 5 },
  inRow: { flexShrink: 1 },
});
