/*
 * Fakes the platform and the OS version to check which factor `useDrawDistance` applies.
 */
import { Platform } from 'react-native';
import { deviceInfo } from '@/platform/device/deviceInfo';
import { useDrawDistance } from './useDrawDistance';

// '14.2' is cut to 14, which still gets the iOS factor 4: 60 × 4 = 240.
test.each([
  ['android', '10', 120],
  ['android', '12', 240],
  ['android', '13', 360],
  ['ios', '14.2', 240],
  ['ios', '16', 480],
  ['ios', '17', 600],
  ['web', '', undefined],
] as const)('on %s %s the draw distance for 60 px rows is %s', (system, version, distance) => {
  jest.replaceProperty(Platform, 'OS', system as 'ios');
  jest.replaceProperty(deviceInfo, 'systemVersion', version);
  expect(useDrawDistance(60)).toBe(distance);
});
