import * as Application from 'expo-application';
import Constants from 'expo-constants';
import * as Device from 'expo-device';
import { Platform } from 'react-native';
import type { DeviceInfo } from './deviceInfo.web';

export const deviceInfo: DeviceInfo = {
  appVersion: Application.nativeApplicationVersion ?? '',
  buildNumber: Application.nativeBuildVersion ?? '',
  bundleId: Application.applicationId ?? '',
  systemVersion: Device.osVersion ?? '',
  model: Device.modelName ?? '',
  name: Device.deviceName ?? Device.modelName ?? '',
  isEmulator: !Device.isDevice,
  getId: async () =>
    Platform.OS === 'android'
      ? Application.getAndroidId()
      : ((await Application.getIosIdForVendorAsync()) ?? ''),
  getWebUserAgent: async () => (await Constants.getWebViewUserAgentAsync()) ?? '',
};
