import { useWindowDimensions } from 'react-native';

export const ORIENTATION = { LANDSCAPE: 'landscape', PORTRAIT: 'portrait' } as const;

export function useDeviceOrientation() {
  const { width, height } = useWindowDimensions();
  return height >= width ? ORIENTATION.PORTRAIT : ORIENTATION.LANDSCAPE;
}
