/*
 * Derives the orientation from the window's proportions, not from the device's rotation.
 */
import { useDimensions } from './useDimensions';

export const ORIENTATION = { LANDSCAPE: 'landscape', PORTRAIT: 'portrait' } as const;

export function useDeviceOrientation() {
  const { width, height } = useDimensions().window;
  // A square window counts as portrait.
  return height >= width ? ORIENTATION.PORTRAIT : ORIENTATION.LANDSCAPE;
}
