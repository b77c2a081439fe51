import { Image } from 'expo-image';
import { type ReactNode, type Ref, useEffect, useState } from 'react';
import type { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { measureInApp } from '@/platform/device/dimensions';
import { safeAreaTopOffset } from '../window/safeAreaOffsets';
import { useDimensions } from '../window/useDimensions';
import { fitInto } from './cropFrame';
import { FullScreenPicture, type Place } from './FullScreenPicture';

const MAX_WIDTH = 500;

type ImagePortalProps = {
  /** The size of the thumbnail. */
  width: number;
  height: number;
  /** The picture to show full screen. */
  image: { uri?: string | null };
  label?: string;
  /** Renders the thumbnail, which must attach the ref and call `open` when pressed. */
  children: (thumbnail: Ref<View>, open: () => void) => ReactNode;
};

/** Expands a thumbnail into a full-screen picture. */
export function ImagePortal({ width, height, image: { uri }, label, children }: ImagePortalProps) {
  const insets = useSafeAreaInsets();
  const { screen } = useDimensions();
  const [thumbnail, setThumbnail] = useState<View | null>(null);
  const [origin, setOrigin] = useState<Place>();

  // Prefetched, so that the large picture appears without delay when the thumbnail is pressed.
  useEffect(() => {
    if (uri) Image.prefetch(uri);
  }, [uri]);

  async function open() {
    if (!thumbnail) throw new Error('measure: animated ref not ready');
    measureInApp(thumbnail, (place) =>
      setOrigin({ ...place, radius: width === height ? place.width / 2 : 0 }),
    );
  }

  return (
    <>
      {children(setThumbnail, open)}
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
