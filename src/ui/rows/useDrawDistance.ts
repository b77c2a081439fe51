import { Platform } from 'react-native';
import { deviceInfo } from '@/platform/device/deviceInfo';

/** How far beyond the screen a list pre-renders rows. A newer OS implies a faster phone. */
export function useDrawDistance(rowHeight: number): number | undefined {
  const version = Number.parseInt(deviceInfo.systemVersion, 10);
  if (Platform.OS === 'android') return rowHeight * (version <= 10 ? 2 : version <= 12 ? 4 : 6);
  if (Platform.OS === 'ios') return rowHeight * (version <= 14 ? 4 : version <= 16 ? 8 : 10);
  return undefined;
}
