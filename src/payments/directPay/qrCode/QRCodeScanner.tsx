import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, withDelay, withTiming } from 'react-native-reanimated';
import { useTranslation } from '@/localisation/useTranslation';
import { openPermissionSettings } from '@/platform/device/permissions';
import { QRCamera } from '@/platform/views/QRCamera';
import { Text } from '@/ui/Text';
import { TextLink } from '@/ui/TextLink';
import { Palette } from '@/ui/theme/palette';
import { useTheme } from '@/ui/theme/useTheme';
import { useDimensions } from '@/ui/window/useDimensions';
import { useCameraPermission } from './useCameraPermission';

/** The first pictures of a camera are dark and out of focus. */
const WARM_UP_MS = Platform.OS === 'android' ? 750 : 500;
const VEIL = 'rgba(255, 255, 255, 0.4)';

type QRCodeScannerProps = { isActive: boolean; onScanned: (code: string) => void };

/** The camera's picture with a viewfinder. It fills its parent, behind the parent's content. */
export function QRCodeScanner({ isActive, onScanned }: QRCodeScannerProps) {
  const { t } = useTranslation();
  const { width } = useDimensions().window;
  const isGranted = useCameraPermission(isActive);
  const [camera, setCamera] = useState<'starting' | 'ready' | 'failed'>('starting');
  const isShown = isActive && camera === 'ready';
  useLightHeader(isShown);

  const fade = useAnimatedStyle(() => ({
    opacity: withDelay(isShown ? WARM_UP_MS : 0, withTiming(isShown ? 1 : 0, { duration: 250 })),
  }));

  if (!isGranted || camera === 'failed') return isActive && <MissingPermission />;
  return (
    <Animated.View aria-hidden={!isActive} style={[styles.layer, { opacity: 0 }, fade]}>
      <QRCamera
        isActive={isActive}
        onReady={() => setCamera('ready')}
        onError={() => setCamera('failed')}
        onScanned={onScanned}
      />
      <View style={[styles.layer, styles.shade]} />
      <View style={[styles.frame, { width: 0.75 * width }]} />
      <View style={styles.note}>
        <Text color={{ foreground: Palette.black[900] }} numberOfLines={1}>
          {t('signed_in.qrcode.pay.scan_to_pay')}
        </Text>
      </View>
    </Animated.View>
  );
}

/** The header lies over the camera's picture, on which dark text can't be read. */
function useLightHeader(isLight: boolean) {
  const navigation = useNavigation();
  const { mode, colors } = useTheme();
  const headerTintColor =
    isLight && mode === 'light'
      ? colors.container.secondary.background
      : colors.label.primary.foreground;
  useLayoutEffect(() => navigation.setOptions({ headerTintColor }), [navigation, headerTintColor]);
}

function MissingPermission() {
  const { t } = useTranslation();
  return (
    <View style={[styles.layer, styles.message]}>
      <Text lineHeight={22} centered>
        {t('dialog.permission_error.camera_permission_missing')}
      </Text>
      {openPermissionSettings && (
        <TextLink onPress={openPermissionSettings}>{t('dialog.permission_error.cta')}</TextLink>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'center' },
  message: { gap: 16, padding: 32 },
  // Keeps the white header and frame visible in front of a white screen or sheet of paper.
  shade: { backgroundColor: 'rgba(0, 0, 0, 0.3)', pointerEvents: 'none' },
  frame: {
    aspectRatio: 1,
    borderWidth: 3,
    borderRadius: 10,
    borderColor: VEIL,
    pointerEvents: 'none',
  },
  note: {
    position: 'absolute',
    bottom: '20%',
    paddingVertical: 8,
    paddingHorizontal: 20,
    borderRadius: 25,
    backgroundColor: VEIL,
    pointerEvents: 'none',
  },
});
