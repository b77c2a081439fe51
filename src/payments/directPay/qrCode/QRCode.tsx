import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';
import { useTranslation } from '@/localisation/useTranslation';
import { afterInteractions } from '@/platform/lifecycle/afterInteractions';
import { Loader } from '@/ui/Loader';
import { Logo } from '@/ui/Logo';
import { useTheme } from '@/ui/theme/useTheme';
import { createQRCode, transformMatrixPaths } from './symbol';

export const QR_CODE_SIZE = 250;
const QUIET_ZONE = 10;

/** A QR code with the app's logo in its middle. It is computed after the screen has opened. */
export function QRCode({ value }: { value: string }) {
  const { t } = useTranslation();
  const { label, container } = useTheme().colors;
  const [drawing, setDrawing] = useState<ReturnType<typeof transformMatrixPaths>>();

  useFocusEffect(
    useCallback(
      () =>
        afterInteractions(() =>
          setDrawing(transformMatrixPaths(createQRCode(value), QR_CODE_SIZE)),
        ),
      [value],
    ),
  );

  const background = { backgroundColor: container.secondary.background };
  return (
    <View style={[styles.box, background]}>
      {drawing ? (
        <Animated.View
          accessible
          role="img"
          aria-label={t('web.titles.qrcode')}
          entering={FadeIn.duration(250)}
          style={styles.symbol}
        >
          <Svg aria-hidden width={QR_CODE_SIZE} height={QR_CODE_SIZE}>
            <Path
              d={drawing.path}
              fill="none"
              stroke={label.primary.foreground}
              strokeWidth={drawing.cellSize}
            />
          </Svg>
          <View style={[styles.logo, background]}>
            <Logo size={32} />
          </View>
        </Animated.View>
      ) : (
        <Loader />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { width: QR_CODE_SIZE + 2 * QUIET_ZONE, aspectRatio: 1, borderRadius: 10 },
  symbol: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  logo: { position: 'absolute', padding: 8, borderRadius: 24 },
});
