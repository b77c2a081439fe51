import { Image, type ImageProps } from 'expo-image';
import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated, {
  Easing,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';
import { useTranslation } from '@/localisation/useTranslation';
import { LEFT_TO_RIGHT } from '@/platform/device/layoutDirection';
import { ModalLayer } from '@/platform/views/ModalLayer';
import { Fab } from '../controls/Fab';
import { Loader } from '../Loader';
import { Text } from '../Text';
import { useTheme } from '../theme/useTheme';
import { safeAreaBottomOffset } from '../window/safeAreaOffsets';
import { useDimensions } from '../window/useDimensions';
import { useZoom } from './useZoom';

const EASING = Easing.bezier(0.42, 0, 1, 1);
const OPEN = { duration: 250, easing: EASING };
const CLOSE = { duration: 200, easing: EASING };

export type Place = { x: number; y: number; width: number; height: number; radius: number };

type FullScreenPictureProps = Pick<ImageProps, 'onLoad'> & {
  uri: string;
  label?: string;
  /** The size of the picture before it is zoomed. */
  size: { width: number; height: number };
  maxZoom: number;
  /** The position of the thumbnail, where the opening animation starts. */
  origin?: Place;
  closeButtonTop: number;
  /** A button in the bottom corner. */
  action?: ReactNode;
  /** Called after the closing animation. */
  onClose: () => void;
};

/** A full-screen picture that the user can zoom, and drag to dismiss. */
export function FullScreenPicture({
  uri,
  label,
  size,
  maxZoom,
  origin,
  closeButtonTop,
  action,
  onLoad,
  onClose,
}: FullScreenPictureProps) {
  const { t } = useTranslation();
  const { container } = useTheme().colors;
  const { screen } = useDimensions();
  const bottom = safeAreaBottomOffset(useSafeAreaInsets()) + 20;
  const [state, setState] = useState<'loading' | 'ready' | 'failed'>('loading');
  const fade = useSharedValue(0);
  const { gesture, zoomStyle, surroundings, unzoom } = useZoom({
    picture: size,
    window: screen,
    maxZoom,
    onDragAway: close,
  });

  useEffect(() => fade.set(withTiming(1, OPEN)), [fade]);

  function close() {
    unzoom();
    fade.set(withTiming(0, CLOSE, (isFinished) => isFinished && scheduleOnRN(onClose)));
  }

  const x = (screen.width - size.width) / 2;
  const y = (screen.height - size.height) / 2;
  const start = origin ?? { x, y, ...size, radius: 0 };
  const frame = useAnimatedStyle(() => ({
    left: interpolate(fade.get(), [0, 1], [start.x, x]),
    top: interpolate(fade.get(), [0, 1], [start.y, y]),
    width: interpolate(fade.get(), [0, 1], [start.width, size.width]),
    height: interpolate(fade.get(), [0, 1], [start.height, size.height]),
    borderRadius: interpolate(fade.get(), [0, 1], [start.radius, 0]),
    opacity: fade.get(),
  }));
  const around = useAnimatedStyle(() => ({ opacity: fade.get() * surroundings.get() }));

  return (
    <ModalLayer label={label} onClose={close}>
      <Animated.View
        style={[StyleSheet.absoluteFill, { backgroundColor: container.primary.background }, around]}
      >
        {state === 'loading' && <Loader />}
        {state === 'failed' && (
          <View role="alert" style={styles.failure}>
            <Text color="secondary">{t('toasts.error')}</Text>
          </View>
        )}
      </Animated.View>
      <View style={styles.room}>
        <GestureDetector gesture={gesture}>
          <Animated.View style={[styles.frame, frame, zoomStyle]}>
            <Image
              source={{ uri }}
              accessibilityLabel={label}
              // Until it has loaded, `size` is a guess. A picture with an origin is cropped like its
              // thumbnail.
              contentFit={origin ? 'cover' : 'contain'}
              onLoad={(event) => {
                onLoad?.(event);
                setState('ready');
              }}
              onError={() => setState('failed')}
              style={StyleSheet.absoluteFill}
            />
          </Animated.View>
        </GestureDetector>
      </View>
      <Animated.View style={[styles.corner, { top: closeButtonTop }, around]}>
        <Fab
          icon="close"
          aria-label={t('general.close')}
          size={36}
          iconSize={22}
          color={container.fab.close.background}
          tintColor={container.fab.close.foreground}
          onPress={close}
        />
      </Animated.View>
      {action && (
        <Animated.View style={[styles.corner, { bottom }, around]}>{action}</Animated.View>
      )}
    </ModalLayer>
  );
}

const styles = StyleSheet.create({
  // The frame's coordinates start at the left, also in RTL layouts.
  room: { ...StyleSheet.absoluteFill, ...LEFT_TO_RIGHT, pointerEvents: 'box-none' },
  frame: { position: 'absolute', overflow: 'hidden' },
  corner: { position: 'absolute', end: 16 },
  failure: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
