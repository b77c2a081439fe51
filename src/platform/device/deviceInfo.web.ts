import Constants from 'expo-constants';
import { siteStorage } from '../storage/siteStorage.web';
import { uuid } from './random';

export type DeviceInfo = {
  appVersion: string;
  buildNumber: string;
  bundleId: string;
  systemVersion: string;
  model: string;
  name: string;
  isEmulator: boolean;
  /** Stays the same for as long as the app is installed. */
  getId: () => Promise<string>;
  getWebUserAgent: () => Promise<string>;
};

const version = Constants.expoConfig?.version ?? '';

export const deviceInfo: DeviceInfo = {
  appVersion: version,
  buildNumber: version,
  bundleId: '',
  systemVersion: '',
  model: navigator.userAgent,
  name: navigator.userAgent,
  isEmulator: false,
  getId: async () => {
    const id = siteStorage.getItem('deviceId') ?? uuid();
    siteStorage.setItem('deviceId', id);
    return id;
  },
  getWebUserAgent: async () => navigator.userAgent,
};
