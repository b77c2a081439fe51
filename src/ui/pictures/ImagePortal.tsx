import { Image } from 'expo-image';
import { type ReactNode, type RefObject, useEffect, useRef, useState } from 'react';
import type { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { safeAreaTopOffset } from '../window/safeAreaOffsets';
import { useDimensions } from '../window/useDimensions';
import { fitInto } from './cropFrame';
import { FullScreenPicture, type Place } from './FullScreenPicture';

const MAX_WIDTH = 500;

type ImagePortalProps = {
  /** The size of the small picture. */
  width: number;
  height: number;
  /** What is shown full screen. */
  image: { uri?: string | null };
  label?: string;
  /** Draws the small picture, which gets the reference and opens the large one when pressed. */
  children: (thumbnail: RefObject<View | null>, open: () => void) => ReactNode;
};

/** Lets a small picture grow into a large one that covers the screen. */
export function ImagePortal({ width, height, image: { uri }, label, children }: ImagePortalProps) {
  const insets = useSafeAreaInsets();
  const { screen } = useDimensions();
  const thumbnail = useRef<View>(null);
  const [origin, setOrigin] = useState<Place>();

  // The large picture is there at once when the small one is pressed.
  useEffect(() => {
    if (uri) Image.prefetch(uri);
  }, [uri]);

  async function open() {
    if (!thumbnail.current) throw new Error('measure: animated ref not ready');
    thumbnail.current.measure((_x, _y, shownWidth, shownHeight, x, y) =>
      setOrigin({
        x,
        y,
        width: shownWidth,
        height: shownHeight,
        radius: width === height ? shownWidth / 2 : 0,
      }),
    );
  }

  return (
    <>
      {children(thumbnail, open)}
      {origin && uri && (
        <FullScreenPicture
          uri={uri}
          label={label}
          size={fitInto(
            { width, height },
            { width: Math.min(screen.width, MAX_WIDTH), height: screen.height * 0.8 },
          )}
          maxZoom={2}
          origin={origin}
          closeButtonTop={safeAreaTopOffset(insets)}
          onClose={() => setOrigin(undefined)}
        />
      )}
    </>
  );
}
