import type { HeaderTitleProps } from '@react-navigation/elements';
import { Image, type ImageSource } from 'expo-image';
import { StyleSheet, View } from 'react-native';
import { HeaderTitle } from '@/ui/HeaderTitle';
import { Logo } from '@/ui/Logo';

/** The title of screens that greet people. */
export const createHeaderLogo = () => () => <Logo size={28} />;

/** A title with a square picture behind it, such as the logo of a payment method. */
export const createHeaderTitleLogo =
  (text: string, source: ImageSource | number, width: number) => (_props: HeaderTitleProps) => (
    <View style={styles.row}>
      <HeaderTitle>{text}</HeaderTitle>
      <Image aria-hidden source={source} contentFit="contain" style={{ width, height: width }} />
    </View>
  );

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 5 },
});
