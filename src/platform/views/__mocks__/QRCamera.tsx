import { View } from 'react-native';
import type { QRCameraProps } from '../QRCamera';

/** A test shows it a code with `fireEvent(screen.getByTestId('camera'), 'scanned', code)`. */
export const QRCamera = ({ isActive, ...events }: QRCameraProps) =>
  isActive && <View testID="camera" {...events} />;
