import type { DeviceInfo } from '../deviceInfo.web';

export const deviceInfo: DeviceInfo = {
  appVersion: '5.6.0',
  buildNumber: '1234',
  bundleId: 'com.orvendaleborg.zelvanto',
  systemVersion: '17.2',
  model: 'Test phone',
  name: "Ana's phone",
  isEmulator: false,
  getId: async () => 'test-device',
  getWebUserAgent: async () => 'Mozilla/5.0 (Linux; Android 14) Version/4.0 Chrome/120.0',
};
