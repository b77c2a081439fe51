import { StyleSheet, View } from 'react-native';
import { Icon } from '../Icon';
import { Text } from '../Text';
import { Palette } from '../theme/palette';
import type { PaymentLogo } from './paymentLogos';

export function LogoTile({ logo, size }: { logo: PaymentLogo; size: number }) {
  const color = { foreground: Palette.white[100] };
  const backgroundColor = 'hue' in logo ? `hsl(${logo.hue}, 45%, 40%)` : Palette.black[550];
  return (
    <View
      style={[styles.tile, { width: size, height: size, borderRadius: size / 5, backgroundColor }]}
    >
      {'icon' in logo ? (
        <Icon name={logo.icon} size={size * 0.6} color={color.foreground} />
      ) : (
        <Text
          weight="bold"
          size={size * (logo.initials.length > 2 ? 0.36 : 0.44)}
          color={color}
          aria-hidden
          maxFontSizeMultiplier={1}
        >
          {logo.initials}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ tile: { alignItems: 'center', justifyContent: 'center' } });
