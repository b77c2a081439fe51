import { type ReactNode, useEffect, useState } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { lockPortrait, unlockOrientation } from '@/platform/device/orientation';
import { ORIENTATION, useDeviceOrientation } from '../window/useDeviceOrientation';
import { useDimensions } from '../window/useDimensions';
import { fitInto } from './cropFrame';
import { FullScreenPicture } from './FullScreenPicture';

/** Centres the close button in a header of 50 points. */
const BUTTON_MARGIN = 7;

type FullImageProps = {
  visible: boolean;
  setVisible: (visible: boolean) => void;
  imageInfo: { url: string; label?: string };
  action?: ReactNode;
};

/** Shows a picture full screen. This is the only place where the app allows landscape. */
export function FullImage({ visible, ...props }: FullImageProps) {
  useEffect(() => {
    if (!visible) return;
    unlockOrientation();
    return () => {
      lockPortrait();
    };
  }, [visible]);
  return visible && <OpenImage {...props} />;
}

function OpenImage({
  setVisible,
  imageInfo: { url, label },
  action,
}: Omit<FullImageProps, 'visible'>) {
  const { top } = useSafeAreaInsets();
  const isPortrait = useDeviceOrientation() === ORIENTATION.PORTRAIT;
  // After rotating back to portrait, the phone briefly still reports the landscape insets.
  const [topInPortrait] = useState(isPortrait ? top : undefined);
  const { screen } = useDimensions();
  const [size, setSize] = useState({ width: screen.width, height: screen.height });

  return (
    <FullScreenPicture
      uri={url}
      label={label}
      size={fitInto(size, screen)}
      maxZoom={4}
      closeButtonTop={((isPortrait ? topInPortrait : undefined) ?? top) + BUTTON_MARGIN}
      action={action}
      onLoad={({ source }) => setSize(source)}
      onClose={() => setVisible(false)}
    />
  );
}
