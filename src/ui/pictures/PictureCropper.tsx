import { Image } from 'expo-image';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  Gesture,
  GestureDetector,
  type PanGestureHandlerEventPayload as PanEvent,
} from 'react-native-gesture-handler';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useTranslation } from '@/localisation/useTranslation';
import { LEFT_TO_RIGHT } from '@/platform/device/layoutDirection';
import { useArrowKeys } from '@/platform/input/useArrowKeys';
import type { Picture } from '@/platform/pictures/imagePicker';
import { saveAsJpeg } from '@/platform/pictures/jpeg';
import { ModalLayer } from '@/platform/views/ModalLayer';
import { useStableCallback } from '@/state/useStableCallback';
import { Button, ButtonVariant } from '../Button';
import { Palette } from '../theme/palette';
import { safeAreaBottomOffset, safeAreaTopOffset } from '../window/safeAreaOffsets';
import {
  type Corner,
  cornerAt,
  type Frame,
  fitInto,
  largestFrame,
  moveFrame,
  resizeFrame,
  toPixels,
} from './cropFrame';

const KEY_STEP = 8;
const BOTTOM_RIGHT: Corner = { isRight: true, isBottom: true };

type PictureCropperProps = {
  picture: Picture;
  isSquare: boolean;
  /** Shows a circular mask, to preview a picture that will be displayed round. */
  hasCircularOverlay: boolean;
  onCancel: () => void;
  /** The picture can't be read or saved. */
  onFailure: () => void;
  onCrop: (path: string) => void;
};

/** Crops a picture by mouse, touch or keyboard: arrow keys move the frame, with Shift resize it. */
export function PictureCropper({
  picture,
  isSquare,
  hasCircularOverlay,
  onCancel,
  onFailure,
  onCrop,
}: PictureCropperProps) {
  const { t } = useTranslation();
  const insets = useSafeAreaInsets();
  const [shown, setShown] = useState({ width: 0, height: 0 });
  const [frame, setFrame] = useState<Frame>({ x: 0, y: 0, width: 0, height: 0 });
  const [isSaving, setIsSaving] = useState(false);
  const grip = useRef<{ frame: Frame; corner?: Corner }>({ frame });

  function layOut(room: { width: number; height: number }) {
    const size = fitInto(picture, room);
    setShown(size);
    setFrame(largestFrame(size, isSquare));
  }

  useArrowKeys((stepsRight, stepsDown, isShiftHeld) => {
    const byX = stepsRight * KEY_STEP;
    const byY = stepsDown * KEY_STEP;
    setFrame(
      isShiftHeld
        ? resizeFrame(frame, BOTTOM_RIGHT, byX, byY, shown, isSquare)
        : moveFrame(frame, byX, byY, shown),
    );
  });

  const grab = useStableCallback(({ x, y }: PanEvent) => {
    grip.current = { frame, corner: cornerAt(frame, x, y) };
  });
  const pull = useStableCallback(({ translationX, translationY }: PanEvent) => {
    const { frame: start, corner } = grip.current;
    setFrame(
      corner
        ? resizeFrame(start, corner, translationX, translationY, shown, isSquare)
        : moveFrame(start, translationX, translationY, shown),
    );
  });
  const drag = Gesture.Pan()
    .minDistance(0)
    .activeCursor('grabbing')
    .runOnJS(true)
    .onBegin(grab)
    .onUpdate(pull);

  // Cancelling is ignored once saving has started.
  const cancel = () => !isSaving && onCancel();

  async function crop() {
    setIsSaving(true);
    const { area, size } = toPixels(frame, shown, picture, isSquare);
    await saveAsJpeg(picture.uri, area, size).then(onCrop, (error) => {
      reportUnexpected(error);
      onFailure();
    });
  }

  return (
    <ModalLayer label={t('signed_in.account.edit_picture')} onClose={cancel}>
      <View
        style={[
          styles.screen,
          {
            paddingTop: safeAreaTopOffset(insets),
            paddingBottom: safeAreaBottomOffset(insets),
          },
        ]}
      >
        <View style={styles.room} onLayout={({ nativeEvent }) => layOut(nativeEvent.layout)}>
          <GestureDetector gesture={drag}>
            <View style={[styles.picture, shown]}>
              <Image aria-hidden source={picture} style={StyleSheet.absoluteFill} />
              <View style={styles.dimmed} />
              <View
                style={[
                  styles.frame,
                  { left: frame.x, top: frame.y, width: frame.width, height: frame.height },
                ]}
              >
                <View style={[styles.kept, hasCircularOverlay && styles.round]}>
                  <Image
                    aria-hidden
                    source={picture}
                    style={[styles.frame, shown, { left: -frame.x, top: -frame.y }]}
                  />
                </View>
                <View style={[styles.edge, hasCircularOverlay && styles.round]} />
                <View style={[styles.corner, styles.topLeft]} />
                <View style={[styles.corner, styles.topRight]} />
                <View style={[styles.corner, styles.bottomLeft]} />
                <View style={[styles.corner, styles.bottomRight]} />
              </View>
            </View>
          </GestureDetector>
        </View>
        <View style={styles.buttons}>
          <Button variant={ButtonVariant.GenericBlue} onPress={cancel} style={styles.button}>
            {t('general.cancel')}
          </Button>
          <Button
            variant={ButtonVariant.Primary}
            loading={isSaving}
            onPress={crop}
            style={styles.button}
          >
            {t('general.done')}
          </Button>
        </View>
      </View>
    </ModalLayer>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, gap: 16, paddingHorizontal: 16, backgroundColor: Palette.black[900] },
  room: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  // The frame's coordinates start at the left, also in RTL layouts.
  picture: { overflow: 'hidden', ...LEFT_TO_RIGHT, cursor: 'pointer' },
  frame: { position: 'absolute' },
  dimmed: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.6)' },
  // Shows the picture again, undimmed. Android 7 and 8 could not draw a large shadow or border around
  // the crop instead.
  kept: { ...StyleSheet.absoluteFill, overflow: 'hidden' },
  edge: { ...StyleSheet.absoluteFill, borderWidth: 1, borderColor: Palette.white[100] },
  round: { borderRadius: '50%' },
  // White corners would be invisible on a photo of a receipt.
  corner: { position: 'absolute', width: 20, height: 20, borderColor: Palette.orange[500] },
  topLeft: { top: 0, left: 0, borderTopWidth: 4, borderLeftWidth: 4 },
  topRight: { top: 0, right: 0, borderTopWidth: 4, borderRightWidth: 4 },
  bottomLeft: { bottom: 0, left: 0, borderBottomWidth: 4, borderLeftWidth: 4 },
  bottomRight: { bottom: 0, right: 0, borderBottomWidth: 4, borderRightWidth: 4 },
  buttons: { alignSelf: 'center', width: '100%', maxWidth: 420, flexDirection: 'row', gap: 12 },
  button: { flex: 1 },
});
